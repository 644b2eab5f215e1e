#pragma once

#include <condition_variable>
#include <cstddef>
#include <functional>
#include <map>
#include <string>

struct pa_context;
struct pa_source_info;
struct pa_stream;
struct pa_threaded_mainloop;

/// The sound server, PulseAudio or PipeWire in its place: which inputs it has, the sound of one of them, and a way to
/// be heard. One connection lasts until the server goes.
class SoundServer
{
public:
    struct Input
    {
        std::string description; ///< in words for people
        unsigned number = 0; ///< another one each time the input is plugged in
    };
    using Inputs = std::map<std::string, Input>; ///< by their technical names

    /// Called on the server's thread, and in haste. Who doesn't record or play needs no answers for that.
    struct Reports
    {
        std::function<void()> inputsChanged;
        /// 44100 Hz, stereo, signed 16 bits; 60 times a second.
        std::function<void(const char* sound, std::size_t bytes)> recorded;
        /// The server takes the sound from another input now.
        std::function<void()> recordingMoved;
        /// The input or the server has gone.
        std::function<void()> recordingEnded;
        /// Writes what to play next, stereo at 44100 Hz; false for silence.
        std::function<bool(float* sound, std::size_t frames)> played;
        /// The output or the server has gone.
        std::function<void()> playingEnded;
    };

    /// Waits a moment for the list of inputs. A slow server tells it later.
    explicit SoundServer(Reports reports);
    ~SoundServer();
    SoundServer(const SoundServer&) = delete;
    SoundServer& operator=(const SoundServer&) = delete;

    /// Looks for a server that was away; `inputsChanged` tells when it is there.
    void connect();
    /// Empty without a server.
    Inputs inputs();
    /// Whether there is a server that hasn't told its inputs yet.
    bool isAwaited();
    std::string defaultInput();

    /// Listens to this input in place of the one before; false when there is none of that name or the server refuses.
    [[nodiscard]] bool record(const std::string& input);
    void stop();
    /// The input that was recorded last.
    std::string recordedInput();

    /// Plays sound until there has been silence for a while. False while the server is away: it is looked for.
    [[nodiscard]] bool play();

private:
    /// Keeps the server's thread out while it is locked.
    struct Lock
    {
        void lock();
        void unlock();
        pa_threaded_mainloop* loop;
    };

    void disconnect();
    static void close(pa_stream*& stream);
    void listInputs();
    static void onStateChanged(pa_context* server, void* self);
    static void onInput(pa_context* server, const pa_source_info* input, int isEnd, void* self);
    static void onStreamStateChanged(pa_stream* stream, void* self);
    static void onStreamMoved(pa_stream* stream, void* self);
    static void onRecorded(pa_stream* stream, std::size_t bytes, void* self);
    static void onOutputStateChanged(pa_stream* output, void* self);
    static void onPlayed(pa_stream* output, std::size_t bytes, void* self);

    Reports m_reports;
    Lock m_thread; ///< of all that follows
    std::condition_variable_any m_news;
    pa_context* m_server = nullptr;
    pa_stream* m_stream = nullptr;
    std::string m_recorded; ///< the input of `m_stream`
    pa_stream* m_output = nullptr;
    std::size_t m_silence = 0; ///< frames, up to now
    Inputs m_inputs;
    Inputs m_listing; ///< as far as the server has told them
    std::string m_defaultInput;
    bool m_isListed = false;
};
