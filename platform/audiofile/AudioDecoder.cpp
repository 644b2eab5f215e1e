#include "AudioDecoder.h"

#include "LateLibrary.h"

#include <algorithm>
#include <utility>

extern "C" {
#include <libavcodec/avcodec.h>
#include <libavformat/avformat.h>
#include <libswresample/swresample.h>
}

namespace {
/// What is used of the libraries that know the files' formats.
struct Ffmpeg : LateLibrary
{
    Ffmpeg()
        : LateLibrary("libffmpeg-late.so")
    {
    }

    LATE_FUNCTION(avformat_close_input);
    LATE_FUNCTION(avcodec_free_context);
    LATE_FUNCTION(av_frame_free);
    LATE_FUNCTION(av_packet_free);
    LATE_FUNCTION(swr_free);
    LATE_FUNCTION(av_log_set_level);
    LATE_FUNCTION(avformat_alloc_context);
    LATE_FUNCTION(avformat_open_input);
    LATE_FUNCTION(av_frame_alloc);
    LATE_FUNCTION(av_packet_alloc);
    LATE_FUNCTION(avformat_find_stream_info);
    LATE_FUNCTION(av_find_best_stream);
    LATE_FUNCTION(avcodec_alloc_context3);
    LATE_FUNCTION(avcodec_parameters_to_context);
    LATE_FUNCTION(avcodec_open2);
    LATE_FUNCTION(av_channel_layout_default);
    LATE_FUNCTION(swr_alloc_set_opts2);
    LATE_FUNCTION(swr_set_matrix);
    LATE_FUNCTION(swr_init);
    LATE_FUNCTION(av_rescale_q);
    LATE_FUNCTION(av_seek_frame);
    LATE_FUNCTION(avcodec_flush_buffers);
    LATE_FUNCTION(avcodec_receive_frame);
    LATE_FUNCTION(av_read_frame);
    LATE_FUNCTION(avcodec_send_packet);
    LATE_FUNCTION(av_packet_unref);
    LATE_FUNCTION(swr_get_out_samples);
    LATE_FUNCTION(swr_convert);
};
} // namespace

/// Loads them with the first call.
static const Ffmpeg& ffmpeg()
{
    static const Ffmpeg library;
    return library;
}

static constexpr int Channels = 2;
/// Frames before a jump's target that are decoded too: compressed sound builds on what came before, and without it
/// the first quarter of a second can be mute.
static constexpr int LeadIn = AudioDecoder::SampleRate / 4;

void AudioDecoder::Free::operator()(AVFormatContext* format) const
{
    ffmpeg().avformat_close_input(&format);
}
void AudioDecoder::Free::operator()(AVCodecContext* codec) const
{
    ffmpeg().avcodec_free_context(&codec);
}
void AudioDecoder::Free::operator()(AVFrame* frame) const
{
    ffmpeg().av_frame_free(&frame);
}
void AudioDecoder::Free::operator()(AVPacket* packet) const
{
    ffmpeg().av_packet_free(&packet);
}
void AudioDecoder::Free::operator()(SwrContext* resampler) const
{
    ffmpeg().swr_free(&resampler);
}

AudioDecoder::AudioDecoder() = default;
AudioDecoder::~AudioDecoder() = default;

bool AudioDecoder::open(const std::string& fileName)
{
    if (!ffmpeg().isUsable())
        return false;
    ffmpeg().av_log_set_level(AV_LOG_FATAL); // damaged files would fill the console

    AVFormatContext* format = ffmpeg().avformat_alloc_context();
    if (!format)
        return false;
    format->max_probe_packets = 4; // else a WAV file is searched at length for other formats inside it
    if (ffmpeg().avformat_open_input(&format, fileName.c_str(), nullptr, nullptr) < 0)
        return false;
    m_format.reset(format);
    m_frame.reset(ffmpeg().av_frame_alloc());
    m_packet.reset(ffmpeg().av_packet_alloc());
    return ffmpeg().avformat_find_stream_info(format, nullptr) >= 0 && openCodec();
}

bool AudioDecoder::openCodec()
{
    const AVCodec* codec = nullptr;
    m_stream = ffmpeg().av_find_best_stream(m_format.get(), AVMEDIA_TYPE_AUDIO, -1, -1, &codec, 0);
    if (m_stream < 0)
        return false;
    for (unsigned i = 0; i < m_format->nb_streams; ++i)
        if (int(i) != m_stream)
            m_format->streams[i]->discard = AVDISCARD_ALL; // cover pictures

    m_codec.reset(ffmpeg().avcodec_alloc_context3(codec));
    m_codec->pkt_timebase = m_format->streams[m_stream]->time_base;
    return ffmpeg().avcodec_parameters_to_context(m_codec.get(), m_format->streams[m_stream]->codecpar) >= 0
        && ffmpeg().avcodec_open2(m_codec.get(), codec, nullptr) >= 0;
}

/// Files may change their format on the way.
bool AudioDecoder::prepareResampler(const AVFrame* frame)
{
    const SoundFormat format{frame->format, frame->sample_rate, frame->ch_layout.nb_channels};
    if (m_resampler && format == m_resampledFormat)
        return true;

    AVChannelLayout stereo = AV_CHANNEL_LAYOUT_STEREO;
    AVChannelLayout layout = frame->ch_layout;
    if (layout.order == AV_CHANNEL_ORDER_UNSPEC)
        ffmpeg().av_channel_layout_default(&layout, format.channels);
    SwrContext* resampler = nullptr;
    if (ffmpeg().swr_alloc_set_opts2(&resampler, &stereo, AV_SAMPLE_FMT_FLT, SampleRate, &layout,
            AVSampleFormat(format.samples), format.rate, 0, nullptr)
        < 0)
        return false;
    m_resampler.reset(resampler);
    m_resampledFormat = format;

    static constexpr double MonoToBothSides[] = {1, 1};
    if (format.channels == 1)
        ffmpeg().swr_set_matrix(resampler, MonoToBothSides, 1);
    return ffmpeg().swr_init(resampler) >= 0;
}

double AudioDecoder::duration() const
{
    return m_format && m_format->duration > 0 ? double(m_format->duration) / AV_TIME_BASE : 0;
}

bool AudioDecoder::seek(int64_t frame)
{
    m_position = frame;
    const AVRational timeBase = m_format->streams[m_stream]->time_base;
    const int64_t target
        = startTime() + ffmpeg().av_rescale_q(std::max<int64_t>(0, frame - LeadIn), {1, SampleRate}, timeBase);
    if (ffmpeg().av_seek_frame(m_format.get(), m_stream, target, AVSEEK_FLAG_BACKWARD) < 0)
        return false;

    ffmpeg().avcodec_flush_buffers(m_codec.get());
    m_resampler.reset();
    m_decoded.clear();
    m_read = 0;
    m_skip = 0;
    m_hasJumped = true;
    m_isAtEnd = false;
    return true;
}

int AudioDecoder::read(float* out, int frames)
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
bool AudioDecoder::decodeMore()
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
bool AudioDecoder::nextFrame()
{
    for (;;) {
        const int received = ffmpeg().avcodec_receive_frame(m_codec.get(), m_frame.get());
        if (received >= 0)
            return true;
        if (received == AVERROR_EOF)
            return false;

        if (ffmpeg().av_read_frame(m_format.get(), m_packet.get()) < 0)
            ffmpeg().avcodec_send_packet(m_codec.get(), nullptr);
        else if (m_packet->stream_index == m_stream)
            ffmpeg().avcodec_send_packet(m_codec.get(), m_packet.get());
        ffmpeg().av_packet_unref(m_packet.get());
    }
}

/// Turns a decoded frame into `m_decoded`; null fetches what the resampler still holds.
void AudioDecoder::convert(const AVFrame* frame)
{
    if (frame ? !prepareResampler(frame) : !m_resampler)
        return;
    const int count = frame ? frame->nb_samples : 0;
    const int room = std::max(0, ffmpeg().swr_get_out_samples(m_resampler.get(), count));
    m_decoded.resize(size_t(room) * Channels);
    auto out = reinterpret_cast<uint8_t*>(m_decoded.data());
    const auto in = frame ? const_cast<const uint8_t**>(frame->extended_data) : nullptr;
    const int converted = ffmpeg().swr_convert(m_resampler.get(), &out, room, in, count);
    m_decoded.resize(size_t(std::max(0, converted)) * Channels);
}

/// Where a decoded frame begins in the music.
int64_t AudioDecoder::startOf(const AVFrame* frame) const
{
    if (frame->best_effort_timestamp == AV_NOPTS_VALUE)
        return m_position;
    const AVRational timeBase = m_format->streams[m_stream]->time_base;
    return ffmpeg().av_rescale_q(frame->best_effort_timestamp - startTime(), timeBase, {1, SampleRate});
}

/// Timestamp of the first sound in the file.
int64_t AudioDecoder::startTime() const
{
    const int64_t start = m_format->streams[m_stream]->start_time;
    return start == AV_NOPTS_VALUE ? 0 : start;
}
