#include "zqSoundDeviceManager.h"

#include "zqMidiDevice.h"
#include "zqQAudioInputDevice.h"
#include "zqServerInputDevice.h"
#include "zqSoundAnalyzer.h"

#include <QDebug>

#include <algorithm>

/// An input that is suspended or pulled may just deliver no more, without a word. After this time silence stands in.
static constexpr int StallMs = 500;
/// How often a lost input is looked for. One that starts slowly must get as far as its first block.
static constexpr int ReopenMs = 3000;

zqSoundDeviceManager::zqSoundDeviceManager(QObject* parent)
    : QObject(parent)
    , m_serverInput(new zqServerInputDevice(this))
    , m_audioInput(new zqQAudioInputDevice(this))
    , m_midi(new zqMidiDevice(this))
    , m_stub(new zqSoundStubDevice(this))
    , m_analyzer(std::make_unique<zqSoundAnalyzer>())
{
    registerMetaType();

    for (const zqSoundInterface* source :
        std::initializer_list<zqSoundInterface*>{m_serverInput, m_audioInput, m_midi, m_stub})
        m_analyzer->listenTo(source);
    connect(m_audioInput, &zqQAudioInputDevice::error, this, [this](const QString& text) { m_reason = '\n' + text; });
    watchAudioInput();
    // A sound card's inputs come one after the other.
    connect(m_serverInput, &zqServerInputDevice::inputsChanged, this,
        [this] { QTimer::singleShot(StallMs, this, &zqSoundDeviceManager::takeNewInputs); });
    connect(m_serverInput, &zqServerInputDevice::inputTaken, this, [this](const QString& name) {
        emit inputTaken({zqSoundDeviceInfo::AudioInput, name});
    });
    connect(&m_lookTimer, &QTimer::timeout, this, [this] {
        takeNewInputs();
        m_serverInput->look();
    });

    refreshAvailableDevices();
    logDevices();
    m_stub->start();
    if (m_descriptions.isEmpty())
        m_lookTimer.start(ReopenMs);
}

/// Who starts with the computer may be there before the sound server, or before its first input. The server's inputs
/// take the place of the system's own, and of the dummy that stands in for a sound card until the server has found it.
void zqSoundDeviceManager::takeNewInputs()
{
    const QHash<QString, QString> inputs = m_serverInput->inputs();
    const bool isServerNew = !inputs.isEmpty()
        && std::none_of(m_descriptions.keyBegin(), m_descriptions.keyEnd(),
            [&](const QString& name) { return inputs.contains(name); });
    if (!isServerNew && !getAvailableDevices(zqSoundDeviceInfo::AudioInput).isEmpty())
        return;
    refreshAvailableDevices();
    if (isServerNew)
        m_lookTimer.stop();
    if (!getAvailableDevices(zqSoundDeviceInfo::AudioInput).isEmpty())
        emit inputsFound();
}

/// Without blocks the figures would freeze and the last level would stand for ever, with the laser on.
void zqSoundDeviceManager::watchAudioInput()
{
    m_stallTimer.setSingleShot(true);
    m_stallTimer.setInterval(StallMs);
    m_reopenTimer.setInterval(ReopenMs);
    connect(&m_stallTimer, &QTimer::timeout, this, &zqSoundDeviceManager::awaitAudioInput);
    connect(m_audioInput, &zqQAudioInputDevice::ended, this, &zqSoundDeviceManager::awaitAudioInput);
    connect(m_serverInput, &zqServerInputDevice::ended, this, &zqSoundDeviceManager::awaitAudioInput);
    connect(&m_reopenTimer, &QTimer::timeout, this, [this] { startAudioInput(m_current.name()); });
    const auto onSound = [this] {
        m_stub->stop();
        m_reopenTimer.stop();
        m_stallTimer.start();
    };
    connect(m_serverInput, &zqServerInputDevice::heard, this, onSound);
    connect(m_audioInput, &zqSoundInterface::soundUpdated, this, onSound);
}

void zqSoundDeviceManager::awaitAudioInput()
{
    m_stub->start();
    m_reopenTimer.start();
}

zqSoundDeviceManager::~zqSoundDeviceManager()
{
    deleteAudioInput();
}

void zqSoundDeviceManager::registerMetaType()
{
    zqSoundDeviceInfo::registerMetaType();
    zqMidiDevice::registerMetaType();
}

void zqSoundDeviceManager::refreshAvailableDevices()
{
    m_devices.clear();
    m_descriptions = m_serverInput->inputs();
    QStringList served = m_descriptions.keys();
    served.sort();
    for (const QString& name : served)
        m_devices << zqSoundDeviceInfo(zqSoundDeviceInfo::AudioInput, name);
    // A sound server lists the same cards under better names, and keeps them busy.
    m_isServed = !served.isEmpty() || m_serverInput->isAwaited();
    if (!m_isServed)
        for (const QAudioDeviceInfo& device : zqQAudioInputDevice::getDevices())
            m_devices << zqSoundDeviceInfo(zqSoundDeviceInfo::AudioInput, device.deviceName());
    for (const zqMidiInfo& device : m_midi->getDevices())
        m_devices << device.toSoundDeviceInfo();
    m_devices << zqSoundDeviceInfo(zqSoundDeviceInfo::Stub, tr("Stub"));
}

void zqSoundDeviceManager::logDevices() const
{
    QDebug log = qDebug();
    log << "Sound input devices:";
    for (const zqSoundDeviceInfo& device : m_devices)
        log << device.type() << device.name() << ";";
}

QList<zqSoundDeviceInfo> zqSoundDeviceManager::getAvailableDevices(int mask) const
{
    if (mask == 0)
        return m_devices;
    QList<zqSoundDeviceInfo> found;
    std::copy_if(m_devices.begin(), m_devices.end(), std::back_inserter(found),
        [mask](const zqSoundDeviceInfo& device) { return device.type() & mask; });
    return found;
}

zqSoundDeviceInfo zqSoundDeviceManager::getDefaultDevice(int type) const
{
    if (type != zqSoundDeviceInfo::AudioInput)
        return getAvailableDevices(type).value(0);
    return {zqSoundDeviceInfo::AudioInput,
        m_isServed ? m_serverInput->defaultInput() : zqQAudioInputDevice::getDefaultDevice().deviceName()};
}

void zqSoundDeviceManager::setDeviceInfo(const zqSoundDeviceInfo& info)
{
    // A sound server may have moved the open stream to another input: choosing the same one again brings it back.
    if (info == m_current && info.type() != zqSoundDeviceInfo::AudioInput)
        return;
    m_reason.clear();
    if (activate(info)) {
        m_current = info;
        return;
    }

    qWarning() << "show error - nothing found";
    const QString name = m_descriptions.value(info.name(), info.name());
    const QString text = tr("Error, can't open: %1").arg(name) + m_reason;
    if (!activate(m_current))
        awaitAudioInput();
    emit error(text);
}

void zqSoundDeviceManager::deleteAudioInput()
{
    m_stallTimer.stop();
    m_reopenTimer.stop();
    m_serverInput->stop();
    m_audioInput->stop();
    m_midi->stop();
    m_stub->stop();
}

bool zqSoundDeviceManager::activate(const zqSoundDeviceInfo& info)
{
    deleteAudioInput();
    if (!startSource(info))
        return false;

    qDebug() << "initializeAudio" << info.name() << info.type();
    return true;
}

bool zqSoundDeviceManager::startSource(const zqSoundDeviceInfo& info)
{
    switch (info.type()) {
    case zqSoundDeviceInfo::None:
    case zqSoundDeviceInfo::Stub:
        m_stub->start();
        return true;
    case zqSoundDeviceInfo::AudioInput:
        m_stallTimer.start();
        return startAudioInput(info.name());
    case zqSoundDeviceInfo::Midi:
        m_midi->start(zqMidiInfo::fromSoundDeviceInfo(info));
        return true;
    default:
        return false;
    }
}

bool zqSoundDeviceManager::startAudioInput(const QString& name)
{
    if (m_isServed)
        return m_serverInput->start(name);
    m_audioInput->stop();
    for (const QAudioDeviceInfo& device : zqQAudioInputDevice::getDevices())
        if (device.deviceName() == name)
            return m_audioInput->activateInputDevice(device);
    return false;
}
