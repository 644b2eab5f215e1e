#include "zqSoundAnalyzer.h"

#include "zqSoundInterface.h"

#include <QDebug>
#include <QtEndian>

#include <algorithm>
#include <cmath>
#include <limits>

static constexpr int HopFloats = 2 * AudioBlock::HopFrames;
static constexpr int QueueFloats = 68 * HopFloats;
static constexpr int BlocksPerCut = 8; ///< so that a backlog doesn't hold up the thread
/// A receiver that lags by 0.2 s loses blocks; without this its queue would grow for ever.
static constexpr int MaxBlocksUnderWay = 12;
/// Sources that claim less don't know their rate.
static constexpr int MinSampleRate = 8000;

std::atomic<float> zqSoundAnalyzer::s_volumeCoeff{1};

namespace {
using SampleReader = float (*)(const uchar*);

template <typename Integer, bool IsBigEndian> float readInteger(const uchar* sample)
{
    const Integer value = IsBigEndian ? qFromBigEndian<Integer>(sample) : qFromLittleEndian<Integer>(sample);
    return float(value) / -float(std::numeric_limits<Integer>::min());
}

float readUnsignedByte(const uchar* sample)
{
    return (*sample - 128) / 128.f;
}

template <bool IsBigEndian> float readInteger24(const uchar* sample)
{
    const uchar widened[4] = {IsBigEndian ? sample[0] : uchar(0), IsBigEndian ? sample[1] : sample[0],
        IsBigEndian ? sample[2] : sample[1], IsBigEndian ? uchar(0) : sample[2]};
    return readInteger<qint32, IsBigEndian>(widened);
}

/// One non-number would stay in every average of the analysers.
float readFloat(const uchar* sample)
{
    const float value = qFromLittleEndian<float>(sample);
    return std::isfinite(value) ? value : 0;
}

/// Null for a format that nobody here can read.
SampleReader sampleReader(const QAudioFormat& format)
{
    const bool isBigEndian = format.byteOrder() == QAudioFormat::BigEndian;
    const int bits = format.sampleSize();
    switch (format.sampleType()) {
    case QAudioFormat::SignedInt:
        switch (bits) {
        case 8:
            return readInteger<qint8, false>;
        case 16:
            return isBigEndian ? readInteger<qint16, true> : readInteger<qint16, false>;
        case 24:
            return isBigEndian ? readInteger24<true> : readInteger24<false>;
        case 32:
            return isBigEndian ? readInteger<qint32, true> : readInteger<qint32, false>;
        }
        return nullptr;
    case QAudioFormat::UnSignedInt:
        return bits == 8 ? readUnsignedByte : nullptr;
    case QAudioFormat::Float:
        return bits == 32 && !isBigEndian ? readFloat : nullptr;
    default:
        return nullptr;
    }
}
} // namespace

zqSoundAnalyzer::zqSoundAnalyzer(QObject* parent)
    : QObject(parent)
    , m_converted(2 * MaxDeliveryFrames)
    , m_resampled(2 * MaxDeliveryFrames)
    , m_queue(QueueFloats)
{
    qRegisterMetaType<AudioBlock>("AudioBlock");
    m_block.receipt = std::make_shared<char>();
}

bool zqSoundAnalyzer::isSupported(const QAudioFormat& format)
{
    return sampleReader(format) != nullptr;
}

void zqSoundAnalyzer::convertRawToStereoFloatFrame(
    const char* data, qlonglong frames, const QAudioFormat& format, float* out)
{
    const SampleReader read = sampleReader(format);
    if (!read || !data)
        return;

    const int sampleBytes = format.sampleSize() / 8;
    const int rightOffset = format.channelCount() > 1 ? sampleBytes : 0;
    const int frameBytes = sampleBytes * format.channelCount();
    const float gain = s_volumeCoeff;
    auto frame = reinterpret_cast<const uchar*>(data);
    for (const float* end = out + 2 * frames; out != end; frame += frameBytes) {
        *out++ = std::clamp(read(frame) * gain, -1.f, 1.f);
        *out++ = std::clamp(read(frame + rightOffset) * gain, -1.f, 1.f);
    }
}

void zqSoundAnalyzer::listenTo(const zqSoundInterface* source)
{
    connect(
        source, &zqSoundInterface::soundUpdated, this,
        [this, source](const char* data, qlonglong len) { takeRaw(source, data, len); }, Qt::DirectConnection);
}

void zqSoundAnalyzer::takeRaw(const zqSoundInterface* source, const char* data, qlonglong len)
{
    if (!data || len <= 0)
        return;

    const QAudioFormat format = source->getAudioFormat();
    if (!format.isValid() || format.bytesPerFrame() <= 0) {
        qWarning() << "Sound update: Invalid format" << source << len;
        return;
    }

    qlonglong frames = len / format.bytesPerFrame();
    if (frames > MaxDeliveryFrames) {
        qDebug() << "Warning, recv'd" << frames << "frames which is larger than max of" << MaxDeliveryFrames;
        frames = MaxDeliveryFrames;
    }
    const std::lock_guard lock(m_mutex);
    std::fill(m_converted.begin(), m_converted.end(), 0.f);
    convertRawToStereoFloatFrame(data, frames, format, m_converted.data());
    resample(m_converted.data(), int(frames), format.sampleRate());
}

void zqSoundAnalyzer::processAudioBuffer(const float* buffer, int frames, int sampleRate)
{
    const std::lock_guard lock(m_mutex);
    resample(buffer, frames, sampleRate);
}

void zqSoundAnalyzer::resample(const float* buffer, int frames, int sampleRate)
{
    if (sampleRate < MinSampleRate || sampleRate == AudioBlock::SampleRate) {
        enqueue(buffer, 2 * frames);
        return;
    }

    const double ratio = double(AudioBlock::SampleRate) / sampleRate;
    int resampled = int(frames * ratio);
    if (resampled > MaxDeliveryFrames) {
        qDebug() << "Warning, recv'd" << resampled << "resampled frames which is larger than max of"
                 << MaxDeliveryFrames;
        resampled = MaxDeliveryFrames;
    }
    for (int i = 0; i < resampled; ++i) {
        const float* nearest = buffer + 2 * std::min(int(i / ratio), frames - 1);
        m_resampled[2 * i] = nearest[0];
        m_resampled[2 * i + 1] = nearest[1];
    }
    enqueue(m_resampled.data(), 2 * resampled);
}

/// A delivery that doesn't fit is dropped whole: a torn one would click.
void zqSoundAnalyzer::enqueue(const float* samples, int count)
{
    if (m_queued + count <= QueueFloats) {
        std::copy_n(samples, count, m_queue.begin() + m_queued);
        m_queued += count;
    }
    if (m_queued >= HopFloats)
        scheduleBlocks();
}

void zqSoundAnalyzer::sendBlocks()
{
    int cut = 0;
    for (; cut < BlocksPerCut && cutBlock(); ++cut) {
        const long underWay = m_block.receipt.use_count() - 1;
        if (underWay < MaxBlocksUnderWay)
            emit audioBlockUpdated(m_block);
    }
    if (cut == BlocksPerCut)
        scheduleBlocks();
}

void zqSoundAnalyzer::scheduleBlocks()
{
    QMetaObject::invokeMethod(this, &zqSoundAnalyzer::sendBlocks, Qt::QueuedConnection);
}

/// Moves the block on by one hop; false when too little sound waits.
bool zqSoundAnalyzer::cutBlock()
{
    const std::lock_guard lock(m_mutex);
    if (m_queued < HopFloats)
        return false;

    auto& samples = m_block.samples;
    std::copy(samples.begin() + HopFloats, samples.end(), samples.begin());
    std::copy_n(m_queue.begin(), HopFloats, samples.begin() + HopFloats);
    std::copy(m_queue.begin() + HopFloats, m_queue.begin() + m_queued, m_queue.begin());
    m_queued -= HopFloats;
    return true;
}
