#include "zqMidiHandler.h"

#include "zqSettingsWrapper.h"

#include <qqml.h>

static const QString InputNameKey = QStringLiteral("midi/lastInputName");
static const QString OutputNameKey = QStringLiteral("midi/lastOutputName");

static QSettings& settings()
{
    return *zqSettingsWrapper::instance()->settings();
}

static zqMidiInfo deviceAt(const zqSoundDeviceInfoModel& model, int row)
{
    return zqMidiInfo::fromSoundDeviceInfo(model.deviceInfo(row));
}

static void fill(zqSoundDeviceInfoModel& model, const QList<zqMidiInfo>& devices)
{
    model.append({zqSoundDeviceInfo::None, zqMidiHandler::tr("No")});
    for (const zqMidiInfo& device : devices)
        model.append(device.toSoundDeviceInfo());
}

/// The first row of the device that was chosen last, or row 0.
static int storedRow(const zqSoundDeviceInfoModel& model, const QString& key)
{
    const QString name = settings().value(key).toString();
    for (int row = 0; row < model.rowCount(); row++) {
        if (deviceAt(model, row).name() == name)
            return row;
    }
    return 0;
}

/// Where the chosen row stands after another one left; row 0 when it left itself.
static int rowAfterRemoval(int chosen, int removed)
{
    if (removed < 0 || removed > chosen)
        return chosen;
    return removed == chosen ? 0 : chosen - 1;
}

zqMidiHandler::zqMidiHandler(QObject* parent)
    : zqMidiHandler(new zqMidiInput, new zqMidiOutput, parent)
{
}

zqMidiHandler::zqMidiHandler(zqMidiInput* input, zqMidiOutput* output, QObject* parent)
    : zqStoredObject(parent)
    , m_input(input)
    , m_output(output)
    , m_inputs(new zqSoundDeviceInfoModel(this))
    , m_outputs(new zqSoundDeviceInfoModel(this))
{
    qmlRegisterAnonymousType<zqSoundDeviceInfoModel>("Corvane", 1);
    zqMidiInfo::registerMetaType();
    m_input->setParent(this);
    m_output->setParent(this);
    fill(*m_inputs, m_input->getDevices());
    fill(*m_outputs, m_output->getDevices());

    followDevices();
    connect(m_input, &zqMidiInput::noteReceived, this, &zqMidiHandler::onNoteReceived);
    connect(m_input, &zqMidiInput::messageReceived, this, &zqMidiHandler::messageReceived);
    connect(this, &zqMidiHandler::currentMidiInputIndexChanged, this, &zqMidiHandler::onInputChosen);
    connect(this, &zqMidiHandler::currentMidiOutputIndexChanged, this, &zqMidiHandler::onOutputChosen);
    connect(this, &zqMidiHandler::isActiveChanged, this, &zqMidiHandler::onActiveChanged);

    restoreChannels();
    restoreLastOutputDevice();
    restoreLastInputName();
}

void zqMidiHandler::followDevices()
{
    connect(m_input, &zqMidiInput::deviceAdded, this, [this](const zqMidiInfo& info) {
        m_inputs->append(info.toSoundDeviceInfo());
        restoreLastInputName();
    });
    connect(m_input, &zqMidiInput::deviceRemoved, this, [this](const zqMidiInfo& info) {
        const int removed = m_inputs->remove(info.toSoundDeviceInfo());
        update_currentMidiInputIndex(rowAfterRemoval(get_currentMidiInputIndex(), removed));
    });
    connect(m_output, &zqMidiOutput::deviceAdded, this, [this](const zqMidiInfo& info) {
        m_outputs->append(info.toSoundDeviceInfo());
        restoreLastOutputDevice();
    });
    connect(m_output, &zqMidiOutput::deviceRemoved, this, [this](const zqMidiInfo& info) {
        const int removed = m_outputs->remove(info.toSoundDeviceInfo());
        update_currentMidiOutputIndex(rowAfterRemoval(get_currentMidiOutputIndex(), removed));
    });
}

void zqMidiHandler::restoreChannels()
{
    store("currentMidiInputChannelIndex", "midi/currentMidiInputChannelIndex");
    store("currentMidiOutputChannelIndex", "midi/currentMidiOutputChannelIndex");
    restoreStored();
    m_output->setChannel(m_currentMidiOutputChannelIndex);

    connect(this, &zqMidiHandler::currentMidiOutputChannelIndexChanged, this, [this](int channel) {
        // Lights go out on the channel that they came on.
        const bool wasOpened = m_output->isPortOpened();
        m_output->closePort();
        m_output->setChannel(channel);
        if (wasOpened)
            startMidiOutput(get_currentMidiOutputIndex());
    });
}

/// While a device is chosen, a twin of its name that comes later changes nothing.
void zqMidiHandler::restoreLastInputName()
{
    if (get_currentMidiInputIndex() == 0)
        set_currentMidiInputIndex(storedRow(*m_inputs, InputNameKey));
}

void zqMidiHandler::restoreLastOutputDevice()
{
    if (get_currentMidiOutputIndex() == 0)
        set_currentMidiOutputIndex(storedRow(*m_outputs, OutputNameKey));
}

void zqMidiHandler::onActiveChanged(bool isActive)
{
    if (isActive) {
        startMidiInput(get_currentMidiInputIndex());
        startMidiOutput(get_currentMidiOutputIndex());
    } else {
        stopMidiInput();
        m_output->closePort();
    }
}

void zqMidiHandler::onNoteReceived(const zqMidiNote& note)
{
    const int channel = get_currentMidiInputChannelIndex();
    if (channel == -1 || channel == note.channel)
        emit noteReceived(note);
}

/// False for the device that was chosen already: when only its row moved, it stays open.
static bool choose(zqMidiInfo& chosen, const zqMidiInfo& device, const QString& nameKey)
{
    if (device == chosen)
        return false;
    chosen = device;
    settings().setValue(nameKey, device.name());
    return true;
}

void zqMidiHandler::onInputChosen(int row)
{
    if (choose(m_chosenInput, deviceAt(*m_inputs, row), InputNameKey))
        startMidiInput(row);
}

void zqMidiHandler::onOutputChosen(int row)
{
    if (choose(m_chosenOutput, deviceAt(*m_outputs, row), OutputNameKey))
        startMidiOutput(row);
}

void zqMidiHandler::startMidiInput(int row)
{
    stopMidiInput();
    if (row < 0 || row >= m_inputs->rowCount()) {
        qWarning() << "startMidiInput" << row;
        return;
    }
    const zqMidiInfo device = deviceAt(*m_inputs, row);
    qDebug() << "startMidiInput" << device.id() << device.name();
    if (device.isValid())
        m_input->start(device);
    update_isInputActive(m_input->isActive());
}

void zqMidiHandler::startMidiOutput(int row)
{
    m_output->closePort();
    const zqMidiInfo device = deviceAt(*m_outputs, row);
    if (device.isValid())
        m_output->openPort(device.id());
}

void zqMidiHandler::stopMidiInput()
{
    m_input->stop();
    update_isInputActive(false);
}
