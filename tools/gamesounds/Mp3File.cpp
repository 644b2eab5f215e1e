#include "Mp3File.h"

#include "SoundScore.h"

extern "C" {
#include <libavcodec/avcodec.h>
#include <libavformat/avformat.h>
}

#include <algorithm>
#include <memory>

static constexpr int BitsPerSecond = 160000;

namespace {

struct Free
{
    void operator()(AVFormatContext* format) const
    {
        avio_closep(&format->pb);
        avformat_free_context(format);
    }
    void operator()(AVCodecContext* codec) const { avcodec_free_context(&codec); }
    void operator()(AVFrame* frame) const { av_frame_free(&frame); }
    void operator()(AVPacket* packet) const { av_packet_free(&packet); }
};

class Writer
{
public:
    bool open(const std::string& path)
    {
        AVFormatContext* format = nullptr;
        if (avformat_alloc_output_context2(&format, nullptr, "mp3", path.c_str()) < 0)
            return false;
        m_format.reset(format);
        const AVCodec* encoder = avcodec_find_encoder(AV_CODEC_ID_MP3);
        m_stream = avformat_new_stream(format, nullptr);
        if (!encoder || !m_stream)
            return false;
        m_codec.reset(avcodec_alloc_context3(encoder));
        m_codec->sample_fmt = AV_SAMPLE_FMT_FLTP;
        m_codec->sample_rate = GameSound::SampleRate;
        m_codec->bit_rate = BitsPerSecond;
        m_codec->time_base = {1, GameSound::SampleRate};
        av_channel_layout_default(&m_codec->ch_layout, 2);
        m_stream->time_base = m_codec->time_base;
        return avcodec_open2(m_codec.get(), encoder, nullptr) >= 0
            && avcodec_parameters_from_context(m_stream->codecpar, m_codec.get()) >= 0
            && avio_open(&format->pb, path.c_str(), AVIO_FLAG_WRITE) >= 0
            && avformat_write_header(format, nullptr) >= 0;
    }

    bool write(const Stereo& sound)
    {
        const auto frameSize = size_t(m_codec->frame_size);
        for (size_t start = 0; start < sound.size(); start += frameSize)
            if (!writeFrame(sound, start, std::min(frameSize, sound.size() - start)))
                return false;
        return send(nullptr) && av_write_trailer(m_format.get()) >= 0;
    }

private:
    bool writeFrame(const Stereo& sound, size_t start, size_t samples)
    {
        m_frame->nb_samples = int(samples);
        m_frame->format = m_codec->sample_fmt;
        m_frame->pts = int64_t(start);
        if (av_channel_layout_copy(&m_frame->ch_layout, &m_codec->ch_layout) < 0
            || av_frame_get_buffer(m_frame.get(), 0) < 0)
            return false;
        std::copy_n(&sound.left[start], samples, reinterpret_cast<float*>(m_frame->data[0]));
        std::copy_n(&sound.right[start], samples, reinterpret_cast<float*>(m_frame->data[1]));
        const bool isSent = send(m_frame.get());
        av_frame_unref(m_frame.get());
        return isSent;
    }

    /// Null ends the sound.
    bool send(const AVFrame* frame)
    {
        if (avcodec_send_frame(m_codec.get(), frame) < 0)
            return false;
        int result = 0;
        while ((result = avcodec_receive_packet(m_codec.get(), m_packet.get())) >= 0) {
            av_packet_rescale_ts(m_packet.get(), m_codec->time_base, m_stream->time_base);
            if (av_interleaved_write_frame(m_format.get(), m_packet.get()) < 0)
                return false;
        }
        return result == AVERROR(EAGAIN) || result == AVERROR_EOF;
    }

    std::unique_ptr<AVFormatContext, Free> m_format;
    std::unique_ptr<AVCodecContext, Free> m_codec;
    std::unique_ptr<AVFrame, Free> m_frame{av_frame_alloc()};
    std::unique_ptr<AVPacket, Free> m_packet{av_packet_alloc()};
    AVStream* m_stream = nullptr;
};

} // namespace

bool writeMp3(const std::string& path, const Stereo& sound)
{
    Writer writer;
    return writer.open(path) && writer.write(sound);
}
