#include "SoundServer.h"

#include <pulse/pulseaudio.h>

#include <chrono>
#include <memory>

using Clock = std::chrono::steady_clock;
using Inputs = std::map<std::string, SoundServerInput>;

static constexpr auto Patience = std::chrono::milliseconds(300);

/// Lets the server speak until something is done; false when it takes too long.
template <typename IsDone> static bool runUntil(pa_mainloop* loop, Clock::time_point deadline, IsDone isDone)
{
    while (!isDone()) {
        const auto left = std::chrono::duration_cast<std::chrono::microseconds>(deadline - Clock::now());
        const bool isAlive = left.count() > 0 && pa_mainloop_prepare(loop, int(left.count())) >= 0
            && pa_mainloop_poll(loop) >= 0 && pa_mainloop_dispatch(loop) >= 0;
        if (!isAlive)
            return false;
    }
    return true;
}

static void remember(pa_context*, const pa_source_info* input, int isEnd, void* inputs)
{
    if (isEnd == 0 && input->name && input->description)
        (*static_cast<Inputs*>(inputs))[input->name] = {input->description, input->index};
}

Inputs soundServerInputs()
{
    const std::unique_ptr<pa_mainloop, decltype(&pa_mainloop_free)> loop(pa_mainloop_new(), pa_mainloop_free);
    const auto disconnect = [](pa_context* context) {
        pa_context_disconnect(context);
        pa_context_unref(context);
    };
    const std::unique_ptr<pa_context, decltype(disconnect)> server(
        pa_context_new(pa_mainloop_get_api(loop.get()), "Ravelin"), disconnect);
    if (pa_context_connect(server.get(), nullptr, PA_CONTEXT_NOAUTOSPAWN, nullptr) < 0)
        return {};

    const Clock::time_point deadline = Clock::now() + Patience;
    const auto isSettled = [&] {
        const pa_context_state_t state = pa_context_get_state(server.get());
        return state == PA_CONTEXT_READY || !PA_CONTEXT_IS_GOOD(state);
    };
    if (!runUntil(loop.get(), deadline, isSettled) || pa_context_get_state(server.get()) != PA_CONTEXT_READY)
        return {};

    Inputs inputs;
    const std::unique_ptr<pa_operation, decltype(&pa_operation_unref)> listing(
        pa_context_get_source_info_list(server.get(), remember, &inputs), pa_operation_unref);
    if (listing)
        runUntil(loop.get(), deadline, [&] { return pa_operation_get_state(listing.get()) != PA_OPERATION_RUNNING; });
    return inputs;
}
