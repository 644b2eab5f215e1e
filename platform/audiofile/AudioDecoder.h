#pragma once

#include <cstdint>
#include <memory>
#include <string>

/// Reads the music of a file, compressed or not, as interleaved stereo floats. Frames count at 44100 a second,
/// whatever the file's own rate is.
class AudioDecoder
{
public:
    static constexpr int SampleRate = 44100;

    /// False when the file holds no music that can be read.
    [[nodiscard]] bool open(const std::string& fileName);
    /// Seconds; an estimate for files that don't tell.
    double duration() const { return m_file ? m_file->duration() : 0; }

    /// Moves to a frame; false when the file can't, then the sound goes on as if nothing had happened.
    bool seek(int64_t frame) { return m_file->seek(frame); }
    int64_t position() const { return m_file ? m_file->position() : 0; }
    /// Writes up to `frames` frames and returns how many; fewer only at the end of the music.
    int read(float* out, int frames) { return m_file->read(out, frames); }

    /// An open file, in the library that knows the formats.
    class File
    {
    public:
        virtual ~File() = default;
        virtual double duration() const = 0;
        virtual bool seek(int64_t frame) = 0;
        virtual int64_t position() const = 0;
        virtual int read(float* out, int frames) = 0;
    };

private:
    std::unique_ptr<File> m_file; ///< null before `open`
};
