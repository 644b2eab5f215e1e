#include "zqSoundStubDevice.h"

#include "AudioBlock.h"

/// One block's worth of 16-bit stereo silence.
static constexpr char Silence[AudioBlock::HopFrames * 2 * sizeof(qint16)] = {};

zqSoundStubDevice::zqSoundStubDevice(QObject* parent)
    : zqSoundInterface(parent)
{
    m_timer.setTimerType(Qt::PreciseTimer);
    m_timer.setInterval(AudioBlock::IntervalMs);
    connect(&m_timer, &QTimer::timeout, this, [this] { emit soundUpdated(Silence, sizeof Silence); });
}

void zqSoundStubDevice::start()
{
    m_timer.start();
}

void zqSoundStubDevice::stop()
{
    m_timer.stop();
}
