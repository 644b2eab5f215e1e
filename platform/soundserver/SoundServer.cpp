#include "SoundServer.h"

#include <pulse/pulseaudio.h>

#include <chrono>
#include <cstdint>
#include <mutex>
#include <utility>

/// While the program starts; without a server there is no wait.
static constexpr std::chrono::milliseconds PatienceToList{500};
/// While the window waits.
static constexpr std::chrono::milliseconds PatienceToRecord{40};

static constexpr pa_sample_spec Format{PA_SAMPLE_S16LE, 44100, 2};
static constexpr unsigned DeliveryBytes = 44100 / 60 * 2 * sizeof(int16_t);
static constexpr pa_sample_spec PlayedFormat{PA_SAMPLE_FLOAT32LE, 44100, 2};
/// 50 ms: a shot is heard with its flash.
static constexpr unsigned PlayedAheadBytes = 44100 / 20 * 2 * sizeof(float);
static constexpr std::size_t LongestSilence = 10 * 44100; ///< frames; then the output rests
static constexpr unsigned AsTheServerLikes = ~0u;

void SoundServer::Lock::lock()
{
    pa_threaded_mainloop_lock(loop);
}

void SoundServer::Lock::unlock()
{
    pa_threaded_mainloop_unlock(loop);
}

SoundServer::SoundServer(Reports reports)
    : m_reports(std::move(reports))
    , m_thread{pa_threaded_mainloop_new()}
{
    pa_threaded_mainloop_start(m_thread.loop);
    connect();
    std::unique_lock lock(m_thread);
    m_news.wait_for(lock, PatienceToList, [this] { return !isAwaited(); });
}

SoundServer::~SoundServer()
{
    {
        const std::lock_guard lock(m_thread);
        disconnect();
    }
    pa_threaded_mainloop_stop(m_thread.loop);
    pa_threaded_mainloop_free(m_thread.loop);
}

void SoundServer::connect()
{
    const std::lock_guard lock(m_thread);
    if (m_server && PA_CONTEXT_IS_GOOD(pa_context_get_state(m_server)))
        return;
    disconnect();
    m_server = pa_context_new(pa_threaded_mainloop_get_api(m_thread.loop), "Ravelin");
    pa_context_set_state_callback(m_server, onStateChanged, this);
    const auto onChange = [](pa_context*, pa_subscription_event_type_t, unsigned, void* self) {
        static_cast<SoundServer*>(self)->listInputs();
    };
    pa_context_set_subscribe_callback(m_server, onChange, this);
    pa_context_connect(m_server, nullptr, PA_CONTEXT_NOAUTOSPAWN, nullptr);
}

void SoundServer::disconnect()
{
    close(m_stream);
    close(m_output);
    if (pa_context* server = std::exchange(m_server, nullptr)) {
        pa_context_set_state_callback(server, nullptr, nullptr);
        pa_context_disconnect(server);
        pa_context_unref(server);
    }
}

static void forget(pa_operation* operation)
{
    if (operation)
        pa_operation_unref(operation);
}

void SoundServer::onStateChanged(pa_context* server, void* self)
{
    auto* that = static_cast<SoundServer*>(self);
    const pa_context_state_t state = pa_context_get_state(server);
    if (state == PA_CONTEXT_READY) {
        const auto events = pa_subscription_mask_t(PA_SUBSCRIPTION_MASK_SOURCE | PA_SUBSCRIPTION_MASK_SERVER);
        forget(pa_context_subscribe(server, events, nullptr, nullptr));
        that->listInputs();
    } else if (!PA_CONTEXT_IS_GOOD(state)) {
        that->m_inputs.clear();
        that->m_news.notify_all();
    }
}

void SoundServer::listInputs()
{
    const auto onServer = [](pa_context*, const pa_server_info* server, void* self) {
        if (server && server->default_source_name)
            static_cast<SoundServer*>(self)->m_defaultInput = server->default_source_name;
    };
    forget(pa_context_get_server_info(m_server, onServer, this));
    forget(pa_context_get_source_info_list(m_server, onInput, this));
}

void SoundServer::onInput(pa_context*, const pa_source_info* input, int isEnd, void* self)
{
    auto* that = static_cast<SoundServer*>(self);
    if (isEnd == 0) {
        that->m_listing[input->name] = {input->description, input->index};
        return;
    }
    that->m_inputs = std::exchange(that->m_listing, {});
    that->m_isListed = true;
    that->m_news.notify_all();
    if (that->m_reports.inputsChanged)
        that->m_reports.inputsChanged();
}

SoundServer::Inputs SoundServer::inputs()
{
    const std::lock_guard lock(m_thread);
    return m_inputs;
}

bool SoundServer::isAwaited()
{
    const std::lock_guard lock(m_thread);
    return !m_isListed && PA_CONTEXT_IS_GOOD(pa_context_get_state(m_server));
}

std::string SoundServer::defaultInput()
{
    const std::lock_guard lock(m_thread);
    return m_defaultInput;
}

bool SoundServer::record(const std::string& input)
{
    std::unique_lock lock(m_thread);
    // Another one would only wait beside it.
    if (m_stream && m_recorded == input && pa_stream_get_state(m_stream) == PA_STREAM_CREATING)
        return true;
    close(m_stream);
    m_recorded = input;
    if (m_inputs.count(input) == 0)
        return false;
    m_stream = pa_stream_new(m_server, "Sound input", &Format, nullptr);
    if (!m_stream)
        return false;
    pa_stream_set_state_callback(m_stream, onStreamStateChanged, this);
    pa_stream_set_moved_callback(m_stream, onStreamMoved, this);
    pa_stream_set_read_callback(m_stream, onRecorded, this);
    const pa_buffer_attr buffer{AsTheServerLikes, 0, 0, 0, DeliveryBytes};
    pa_stream_connect_record(m_stream, input.c_str(), &buffer, PA_STREAM_ADJUST_LATENCY);
    m_news.wait_for(lock, PatienceToRecord, [this] { return pa_stream_get_state(m_stream) != PA_STREAM_CREATING; });
    return PA_STREAM_IS_GOOD(pa_stream_get_state(m_stream));
}

void SoundServer::onStreamStateChanged(pa_stream* stream, void* self)
{
    auto* that = static_cast<SoundServer*>(self);
    that->m_news.notify_all();
    if (!PA_STREAM_IS_GOOD(pa_stream_get_state(stream)))
        that->m_reports.recordingEnded();
}

void SoundServer::onStreamMoved(pa_stream* stream, void* self)
{
    auto* that = static_cast<SoundServer*>(self);
    that->m_recorded = pa_stream_get_device_name(stream);
    that->m_reports.recordingMoved();
}

void SoundServer::onRecorded(pa_stream* stream, std::size_t, void* self)
{
    const void* sound = nullptr;
    std::size_t bytes = 0;
    while (pa_stream_peek(stream, &sound, &bytes) == 0 && bytes > 0) {
        if (sound) // else a gap
            static_cast<SoundServer*>(self)->m_reports.recorded(static_cast<const char*>(sound), bytes);
        pa_stream_drop(stream);
    }
}

void SoundServer::stop()
{
    const std::lock_guard lock(m_thread);
    close(m_stream);
}

std::string SoundServer::recordedInput()
{
    const std::lock_guard lock(m_thread);
    return m_recorded;
}

bool SoundServer::play()
{
    connect();
    const std::lock_guard lock(m_thread);
    if (pa_context_get_state(m_server) != PA_CONTEXT_READY)
        return false;
    m_silence = 0;
    if (m_output && PA_STREAM_IS_GOOD(pa_stream_get_state(m_output)))
        return true;
    close(m_output);
    m_output = pa_stream_new(m_server, "Sounds", &PlayedFormat, nullptr);
    if (!m_output)
        return false;
    pa_stream_set_state_callback(m_output, onOutputStateChanged, this);
    pa_stream_set_write_callback(m_output, onPlayed, this);
    const pa_buffer_attr buffer{AsTheServerLikes, PlayedAheadBytes, AsTheServerLikes, AsTheServerLikes, 0};
    return pa_stream_connect_playback(m_output, nullptr, &buffer, PA_STREAM_ADJUST_LATENCY, nullptr, nullptr) == 0;
}

void SoundServer::onOutputStateChanged(pa_stream* output, void* self)
{
    if (!PA_STREAM_IS_GOOD(pa_stream_get_state(output)))
        static_cast<SoundServer*>(self)->m_reports.playingEnded();
}

void SoundServer::onPlayed(pa_stream* output, std::size_t bytes, void* self)
{
    auto* that = static_cast<SoundServer*>(self);
    void* sound = nullptr;
    if (pa_stream_begin_write(output, &sound, &bytes) < 0 || !sound)
        return;
    const std::size_t frames = bytes / pa_frame_size(&PlayedFormat);
    const bool isSound = that->m_reports.played(static_cast<float*>(sound), frames);
    that->m_silence = isSound ? 0 : that->m_silence + frames;
    pa_stream_write(output, sound, frames * pa_frame_size(&PlayedFormat), nullptr, 0, PA_SEEK_RELATIVE);
    if (that->m_silence > LongestSilence)
        close(that->m_output);
}

/// A stream that the server hasn't answered yet can't be ended: it would go on unheard.
static void endWhenAnswered(pa_stream* stream, void*)
{
    if (pa_stream_get_state(stream) == PA_STREAM_READY)
        pa_stream_disconnect(stream);
}

void SoundServer::close(pa_stream*& stream)
{
    if (pa_stream* former = std::exchange(stream, nullptr)) {
        pa_stream_set_state_callback(former, endWhenAnswered, nullptr);
        pa_stream_set_moved_callback(former, nullptr, nullptr);
        pa_stream_set_read_callback(former, nullptr, nullptr);
        pa_stream_set_write_callback(former, nullptr, nullptr);
        pa_stream_disconnect(former);
        pa_stream_unref(former);
    }
}
