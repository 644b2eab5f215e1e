#include "zqAudioDecoder.h"

#include "AudioBlock.h"
#include "AudioDecoder.h"
#include "zqSoundAnalyzer.h"

#include <QDebug>
#include <QFile>

#include <algorithm>
#include <cstdlib>

/// Reading on is cheap and exact, jumping is neither: small differences to the player are left to even out.
static constexpr qint64 MaxDriftFrames = AudioDecoder::SampleRate / 20;

zqAudioDecoder::zqAudioDecoder(QObject* parent)
    : zqSoundInterface(parent)
    , m_buffer(2 * AudioBlock::HopFrames)
    , m_analyzer(new zqSoundAnalyzer(this))
{
    m_timer.setTimerType(Qt::PreciseTimer);
    m_timer.setInterval(AudioBlock::IntervalMs);
    connect(&m_timer, &QTimer::timeout, this, [this] { decodeUntil(m_startOffset + m_clock.elapsed()); });
    connect(this, &zqAudioDecoder::bufferUpdated, m_analyzer, &zqSoundAnalyzer::processAudioBuffer);
}

zqAudioDecoder::~zqAudioDecoder() = default;

void zqAudioDecoder::start(const QString& filePath, qlonglong elapsedTime)
{
    if (filePath.isEmpty())
        return;
    if (filePath != m_filePath && !open(filePath)) {
        qDebug() << "Error open" << filePath;
        stop();
        return;
    }
    setElapsedTime(elapsedTime);
    m_timer.start();
    setActive(true);
}

void zqAudioDecoder::pause()
{
    m_timer.stop();
    setActive(false);
}

void zqAudioDecoder::stop()
{
    m_filePath.clear();
    m_reader.reset();
    pause();
}

void zqAudioDecoder::setElapsedTime(qlonglong time)
{
    m_startOffset = std::max<qint64>(0, time);
    m_clock.start();
    m_hasEnded = false;
}

void zqAudioDecoder::decodeUntil(qint64 time)
{
    if (!m_reader || m_hasEnded)
        return;
    const qint64 wanted = time * AudioDecoder::SampleRate / 1000;
    if (std::abs(m_reader->position() - wanted) > MaxDriftFrames)
        m_reader->seek(wanted);

    while (m_reader->position() <= wanted && !m_hasEnded) {
        const int frames = m_reader->read(m_buffer.data(), AudioBlock::HopFrames);
        m_hasEnded = frames == 0;
        if (frames > 0)
            emit bufferUpdated(m_buffer.data(), frames, AudioDecoder::SampleRate);
    }
}

bool zqAudioDecoder::open(const QString& filePath)
{
    m_reader = std::make_unique<AudioDecoder>();
    m_filePath = filePath;
    emit fileChanged(filePath);
    return m_reader->open(QFile::encodeName(filePath).toStdString());
}

void zqAudioDecoder::setActive(bool active)
{
    if (m_isActive == active)
        return;
    m_isActive = active;
    emit isActiveChanged(active);
}
