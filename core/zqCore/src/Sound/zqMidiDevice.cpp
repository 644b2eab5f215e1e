#include "zqMidiDevice.h"

#include "zqMidiInput.h"

zqMidiDevice::zqMidiDevice(QObject* parent)
    : zqSoundStubDevice(parent)
    , m_input(new zqMidiInput(this))
{
}

void zqMidiDevice::registerMetaType()
{
    zqMidiInfo::registerMetaType();
}

void zqMidiDevice::start(const zqMidiInfo& info)
{
    zqSoundStubDevice::start();
    m_input->start(info);
}

void zqMidiDevice::stop()
{
    zqSoundStubDevice::stop();
    m_input->stop();
}

QList<zqMidiInfo> zqMidiDevice::getDevices() const
{
    return m_input->getDevices();
}
