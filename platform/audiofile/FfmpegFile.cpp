#include "AudioDecoder.h"

#include <algorithm>
#include <utility>
#include <vector>

extern "C" {
#include <libavcodec/avcodec.h>
#include <libavformat/avformat.h>
#include <libswresample/swresample.h>
}

static constexpr int SampleRate = AudioDecoder::SampleRate;
static constexpr int Channels = 2;
/// Frames before a jump's target that are decoded too: compressed sound builds on what came before, and without it
/// the first quarter of a second can be mute.
static constexpr int LeadIn = SampleRate / 4;
/// No playlists, whatever a file is called: one that names itself or has no end would hold the window for ever.
static constexpr char SoundFormats[] = "aac,aiff,asf,flac,matroska,mov,mp3,ogg,wav";

namespace {
class FfmpegFile : public AudioDecoder::File
{
public:
    bool open(const char* fileName);

    double duration() const override;
    bool seek(int64_t frame) override;
    int64_t position() const override { return m_position; }
    int read(float* out, int frames) override;

private:
    struct Free
    {
        void operator()(AVFormatContext* format) const { avformat_close_input(&format); }
        void operator()(AVCodecContext* codec) const { avcodec_free_context(&codec); }
        void operator()(AVFrame* frame) const { av_frame_free(&frame); }
        void operator()(AVPacket* packet) const { av_packet_free(&packet); }
        void operator()(SwrContext* resampler) const { swr_free(&resampler); }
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
} // namespace

extern "C" AudioDecoder::File* openMusicFile(const char* fileName)
{
    auto file = std::make_unique<FfmpegFile>();
    return file->open(fileName) ? file.release() : nullptr;
}

bool FfmpegFile::open(const char* fileName)
{
    av_log_set_level(AV_LOG_FATAL); // damaged files would fill the console

    AVFormatContext* format = avformat_alloc_context();
    if (!format)
        return false;
    format->format_whitelist = av_strdup(SoundFormats);
    format->max_probe_packets = 4; // else a WAV file is searched at length for other formats inside it
    if (avformat_open_input(&format, fileName, nullptr, nullptr) < 0)
        return false;
    m_format.reset(format);
    m_frame.reset(av_frame_alloc());
    m_packet.reset(av_packet_alloc());
    return avformat_find_stream_info(format, nullptr) >= 0 && openCodec();
}

bool FfmpegFile::openCodec()
{
    const AVCodec* codec = nullptr;
    m_stream = av_find_best_stream(m_format.get(), AVMEDIA_TYPE_AUDIO, -1, -1, &codec, 0);
    if (m_stream < 0)
        return false;
    for (unsigned i = 0; i < m_format->nb_streams; ++i)
        if (int(i) != m_stream)
            m_format->streams[i]->discard = AVDISCARD_ALL; // cover pictures

    m_codec.reset(avcodec_alloc_context3(codec));
    m_codec->pkt_timebase = m_format->streams[m_stream]->time_base;
    return avcodec_parameters_to_context(m_codec.get(), m_format->streams[m_stream]->codecpar) >= 0
        && avcodec_open2(m_codec.get(), codec, nullptr) >= 0;
}

/// Files may change their format on the way.
bool FfmpegFile::prepareResampler(const AVFrame* frame)
{
    const SoundFormat format{frame->format, frame->sample_rate, frame->ch_layout.nb_channels};
    if (m_resampler && format == m_resampledFormat)
        return true;

    AVChannelLayout stereo = AV_CHANNEL_LAYOUT_STEREO;
    AVChannelLayout layout = frame->ch_layout;
    if (layout.order == AV_CHANNEL_ORDER_UNSPEC)
        av_channel_layout_default(&layout, format.channels);
    SwrContext* resampler = nullptr;
    if (swr_alloc_set_opts2(&resampler, &stereo, AV_SAMPLE_FMT_FLT, SampleRate, &layout, AVSampleFormat(format.samples),
            format.rate, 0, nullptr)
        < 0)
        return false;
    m_resampler.reset(resampler);
    m_resampledFormat = format;

    static constexpr double MonoToBothSides[] = {1, 1};
    if (format.channels == 1)
        swr_set_matrix(resampler, MonoToBothSides, 1);
    return swr_init(resampler) >= 0;
}

double FfmpegFile::duration() const
{
    return m_format && m_format->duration > 0 ? double(m_format->duration) / AV_TIME_BASE : 0;
}

bool FfmpegFile::seek(int64_t frame)
{
    m_position = frame;
    const AVRational timeBase = m_format->streams[m_stream]->time_base;
    const int64_t target = startTime() + av_rescale_q(std::max<int64_t>(0, frame - LeadIn), {1, SampleRate}, timeBase);
    if (av_seek_frame(m_format.get(), m_stream, target, AVSEEK_FLAG_BACKWARD) < 0)
        return false;

    avcodec_flush_buffers(m_codec.get());
    m_resampler.reset();
    m_decoded.clear();
    m_read = 0;
    m_skip = 0;
    m_hasJumped = true;
    m_isAtEnd = false;
    return true;
}

int FfmpegFile::read(float* out, int frames)
{
    float* const begin = out;
    float* const end = out + Channels * frames;
    while (out != end && (m_read < m_decoded.size() || decodeMore())) {
        const size_t count = std::min<size_t>(end - out, m_decoded.size() - m_read);
        out = std::copy_n(m_decoded.begin() + m_read, count, out);
        m_read += count;
    }
    const int done = int(out - begin) / Channels;
    m_position += done;
    return done;
}

/// Refills `m_decoded`; false at the end of the music.
bool FfmpegFile::decodeMore()
{
    do {
        m_decoded.clear();
        m_read = 0;
        if (m_isAtEnd)
            return false;
        m_isAtEnd = !nextFrame();
        if (!m_isAtEnd && std::exchange(m_hasJumped, false))
            m_skip = size_t(std::max<int64_t>(0, m_position - startOf(m_frame.get()))) * Channels;
        convert(m_isAtEnd ? nullptr : m_frame.get());
        m_read = std::min(m_skip, m_decoded.size());
        m_skip -= m_read;
    } while (m_read == m_decoded.size());
    return true;
}

/// Decodes into `m_frame`; false at the end. Damaged packets are passed over.
bool FfmpegFile::nextFrame()
{
    for (;;) {
        const int received = avcodec_receive_frame(m_codec.get(), m_frame.get());
        if (received >= 0)
            return true;
        if (received == AVERROR_EOF)
            return false;

        if (av_read_frame(m_format.get(), m_packet.get()) < 0)
            avcodec_send_packet(m_codec.get(), nullptr);
        else if (m_packet->stream_index == m_stream)
            avcodec_send_packet(m_codec.get(), m_packet.get());
        av_packet_unref(m_packet.get());
    }
}

/// Turns a decoded frame into `m_decoded`; null fetches what the resampler still holds.
void FfmpegFile::convert(const AVFrame* frame)
{
    if (frame ? !prepareResampler(frame) : !m_resampler)
        return;
    const int count = frame ? frame->nb_samples : 0;
    const int room = std::max(0, swr_get_out_samples(m_resampler.get(), count));
    m_decoded.resize(size_t(room) * Channels);
    auto out = reinterpret_cast<uint8_t*>(m_decoded.data());
    const auto in = frame ? const_cast<const uint8_t**>(frame->extended_data) : nullptr;
    const int converted = swr_convert(m_resampler.get(), &out, room, in, count);
    m_decoded.resize(size_t(std::max(0, converted)) * Channels);
}

/// Where a decoded frame begins in the music.
int64_t FfmpegFile::startOf(const AVFrame* frame) const
{
    if (frame->best_effort_timestamp == AV_NOPTS_VALUE)
        return m_position;
    const AVRational timeBase = m_format->streams[m_stream]->time_base;
    return av_rescale_q(frame->best_effort_timestamp - startTime(), timeBase, {1, SampleRate});
}

/// Timestamp of the first sound in the file.
int64_t FfmpegFile::startTime() const
{
    const int64_t start = m_format->streams[m_stream]->start_time;
    return start == AV_NOPTS_VALUE ? 0 : start;
}
