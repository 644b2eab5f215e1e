#pragma once

#include <memory>

/// Plays notes on one instrument of a soundfont.
class Synthesizer
{
public:
    /// What the library complains of, a line each; on any thread.
    using Log = void (*)(const char* line);

    /// Null without its library.
    static std::unique_ptr<Synthesizer> create(double gain, Log log);

    virtual ~Synthesizer() = default;

    /// "pulseaudio", "alsa", or "file", which plays to nobody, but in real time. False when it can't be opened.
    [[nodiscard]] virtual bool openOutput(const char* driver) = 0;
    virtual void closeOutput() = 0;
    virtual bool isOutputOpen() const = 0;

    /// Takes the place of the one before; false when the file or its program can't be read.
    [[nodiscard]] virtual bool loadInstrument(const char* soundFont, int program) = 0;
    virtual void unloadInstrument() = 0;

    /// False when the note can't be played.
    virtual bool startNote(int note) = 0;
    virtual void releaseNote(int note) = 0;
};
