#include "zqQAudioInputDevice.h"

#include "AudioBlock.h"
#include "zqSoundAnalyzer.h"

#include <QAudioInput>
#include <QDebug>
#include <QDir>

#include <algorithm>
#include <functional>
#include <utility>

static constexpr int MaxReadBytes = 16384;

zqQAudioInputDevice::zqQAudioInputDevice(QObject* parent)
    : zqSoundInterface(parent)
    , m_readBuffer(MaxReadBytes)
{
}

zqQAudioInputDevice::~zqQAudioInputDevice()
{
    stop();
}

static bool hasSoundCard()
{
    return !QDir("/dev/snd").entryList({"pcmC*D*c"}, QDir::System).isEmpty();
}

/// ALSA also names its converters and every wiring of a card.
static bool isRealDevice(const QAudioDeviceInfo& info)
{
    const QString name = info.deviceName();
    return info.realm() == QLatin1String("alsa") && (name == "default" || name.startsWith("sysdefault:"));
}

QList<QAudioDeviceInfo> zqQAudioInputDevice::getDevices()
{
    QList<QAudioDeviceInfo> devices;
    // ALSA takes its time to name them all, and does so on machines without a sound card too.
    if (hasSoundCard())
        devices = QAudioDeviceInfo::availableDevices(QAudio::AudioInput);
    devices.erase(std::remove_if(devices.begin(), devices.end(), std::not_fn(isRealDevice)), devices.end());
    return devices;
}

QAudioDeviceInfo zqQAudioInputDevice::getDefaultDevice()
{
    return hasSoundCard() ? QAudioDeviceInfo::defaultInputDevice() : QAudioDeviceInfo();
}

bool zqQAudioInputDevice::activateInputDevice(const QAudioDeviceInfo& info)
{
    stop();
    qDebug() << "Using sound input device:" << info.deviceName() << "; preferred format" << info.preferredFormat();

    m_format = getDefaultAudioFormat();
    if (!info.isFormatSupported(m_format)) {
        m_format = info.nearestFormat(m_format);
        qWarning() << "Default format not supported - trying to use nearest:" << m_format;
    }

    m_input = new QAudioInput(info, m_format, this);
    m_format = m_input->format();
    if (!zqSoundAnalyzer::isSupported(m_format))
        qWarning() << "warning: audio format not supported:" << m_format.sampleSize() << "bit" << m_format.sampleType();
    m_input->setBufferSize(m_format.bytesForFrames(AudioBlock::HopFrames));

    QIODevice* stream = m_input->start();
    const bool isRefused = stream && m_input->state() == QAudio::StoppedState;
    if (!stream || isRefused) {
        qWarning() << (isRefused ? "Can't access audio input stream" : "Can't open audio input stream")
                   << info.deviceName();
        stop();
        emit error(isRefused ? tr("Failed to access audio input, please check your privacy settings")
                             : tr("Failed to open audio device"));
        return false;
    }

    qDebug() << "Actually used format" << m_format << "buffer size" << m_input->bufferSize();
    m_stream = stream;
    m_torn = 0;
    connect(m_input, &QAudioInput::stateChanged, this, &zqQAudioInputDevice::onAudioInputStateChanged);
    connect(stream, &QIODevice::readyRead, this, &zqQAudioInputDevice::onInputReadyRead);
    return true;
}

/// The input reports its own stop at once, so it is forgotten first; it may be on the call stack, so it is freed later.
void zqQAudioInputDevice::stop()
{
    QAudioInput* input = std::exchange(m_input, nullptr);
    m_stream = nullptr;
    if (!input)
        return;
    input->disconnect(this);
    input->stop();
    input->deleteLater();
}

/// Reads all that waits and passes on whole frames: half a frame would shift every sample after it.
void zqQAudioInputDevice::onInputReadyRead()
{
    const int frameBytes = std::max(1, m_format.bytesPerFrame());
    const int chunk = std::min(MaxReadBytes / frameBytes, zqSoundAnalyzer::MaxDeliveryFrames) * frameBytes;
    while (m_stream) {
        const qint64 read = m_stream->read(m_readBuffer.data() + m_torn, chunk - m_torn);
        if (read <= 0)
            return;
        const int filled = m_torn + int(read);
        m_torn = filled % frameBytes;
        emit soundUpdated(m_readBuffer.data(), filled - m_torn);
        std::copy_n(m_readBuffer.begin() + (filled - m_torn), m_torn, m_readBuffer.begin());
    }
}

void zqQAudioInputDevice::onAudioInputStateChanged(QAudio::State state)
{
    if (state != QAudio::StoppedState)
        return;
    stop();
    emit ended();
}
