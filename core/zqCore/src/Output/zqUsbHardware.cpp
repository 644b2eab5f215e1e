#include "zqUsbHardware.h"

#include "zqMainThread.h"
#include "zqPointRate.h"
#include "zqVertex.h"

#include <QDebug>

#include <algorithm>

zqUsbHardware::zqUsbHardware(std::shared_ptr<quarrix::Device> device, QObject* parent)
    : zqHardware(parent)
    , m_device(std::move(device))
    , m_last(zqVertex())
{
    m_dark.reserve(LargestRing);
}

bool zqUsbHardware::setUp()
{
    quarrix::Setup setup;
    if (!m_device->readSetup(setup))
        return false;
    m_id = QString::fromStdString(setup.serialNumber);
    if (setup.ringBufferEmptySampleCount > 0)
        m_ringSize = std::min(setup.ringBufferEmptySampleCount, LargestRing);
    if (setup.bulkPacketSampleCount > 0)
        m_packetSize = std::clamp(setup.bulkPacketSampleCount, SmallestPacket, LargestPacket);

    leaveToMainThread([setup] {
        qDebug() << "Laser controller" << setup.serialNumber.c_str() << "firmware" << setup.firmwareVersion.c_str()
                 << "packet" << setup.bulkPacketSampleCount << "rate" << setup.maximumIldaRate << "DAC"
                 << setup.dacMinimum << setup.dacMaximum << "ring" << setup.ringBufferEmptySampleCount;
    });
    return m_device->setOutputEnabled(false) && m_device->clearRingBuffer() && m_device->setIldaRate(zqPointRate);
}

bool zqUsbHardware::send(zqCompressedSample* samples, unsigned count)
{
    if (count == 0)
        return true;
    // Gaps of 1 / 30000 s: nobody sees them.
    for (unsigned end = m_packetSize; end < count; end += m_packetSize)
        samples[end - 1] = samples[end - 1].dark();
    samples[count - 1] = samples[count - 1].dark();
    if (!m_device->sendSamples(samples, count))
        return false;
    m_fill += count;
    m_last = samples[count - 1];
    if (m_output != Output::On)
        m_output = m_device->setOutputEnabled(true) ? Output::On : Output::Unknown;
    return m_output == Output::On;
}

bool zqUsbHardware::sendDark(unsigned count, const zqCompressedSample& place)
{
    m_dark.assign(std::min(count, room()), place.dark());
    return send(m_dark.data(), unsigned(m_dark.size()));
}

void zqUsbHardware::goDark()
{
    if (m_output == Output::Off)
        return;
    // First of all: a program that is killed once the buffer is empty would leave the sample that was shown last.
    const bool isOff = m_device->setOutputEnabled(false);
    // What is left there would shine when the output is on again.
    const bool isCleared = m_device->clearRingBuffer();
    const zqCompressedSample dark = m_last.dark();
    const bool endsDark = m_device->sendSamples(&dark, 1);
    m_output = isOff && isCleared && endsDark ? Output::Off : Output::Unknown;
}
