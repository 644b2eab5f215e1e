#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

struct AVCodecContext;
struct AVFormatContext;
struct AVFrame;
struct AVPacket;
struct SwrContext;

/// Reads the music of a file, compressed or not, as interleaved stereo floats. Frames count at 44100 a second,
/// whatever the file's own rate is.
class AudioDecoder
{
public:
    static constexpr int SampleRate = 44100;

    AudioDecoder();
    ~AudioDecoder();

    /// False when the file holds no music that can be read.
    bool open(const std::string& fileName);
    /// Seconds; an estimate for files that don't tell.
    double duration() const;

    /// Moves to a frame; false when the file can't, then the sound goes on as if nothing had happened.
    bool seek(int64_t frame);
    int64_t position() const { return m_position; }
    /// Writes up to `frames` frames and returns how many; fewer only at the end of the music.
    int read(float* out, int frames);

private:
    struct Free
    {
        void operator()(AVFormatContext* format) const;
        void operator()(AVCodecContext* codec) const;
        void operator()(AVFrame* frame) const;
        void operator()(AVPacket* packet) const;
        void operator()(SwrContext* resampler) const;
    };

    struct SoundFormat
    {
        int samples = 0; ///< AVSampleFormat
        int rate = 0;
        int channels = 0;
        bool operator==(const SoundFormat& o) const
        {
            return samples == o.samples && rate == o.rate && channels == o.channels;
        }
    };

    bool openCodec();
    bool prepareResampler(const AVFrame* frame);
    bool decodeMore();
    bool nextFrame();
    void convert(const AVFrame* frame);
    int64_t startOf(const AVFrame* frame) const;
    int64_t startTime() const;

    std::unique_ptr<AVFormatContext, Free> m_format;
    std::unique_ptr<AVCodecContext, Free> m_codec;
    std::unique_ptr<SwrContext, Free> m_resampler; ///< null before the first frame and after a jump
    SoundFormat m_resampledFormat;
    std::unique_ptr<AVFrame, Free> m_frame;
    std::unique_ptr<AVPacket, Free> m_packet;
    int m_stream = -1;

    int64_t m_position = 0; ///< frame that the next read delivers first
    bool m_hasJumped = false; ///< the next decoded frame tells how much to skip
    size_t m_skip = 0; ///< floats between that frame's start and `m_position`
    std::vector<float> m_decoded; ///< decoded and converted, partly read
    size_t m_read = 0; ///< floats of `m_decoded` that were read
    bool m_isAtEnd = false;
};
