#include "zqMidiHandler.h"

zqMidiHandler::zqMidiHandler(QObject* parent)
    : zqMidiHandler(new zqMidiInput, new zqMidiOutput, parent)
{
}

zqMidiHandler::zqMidiHandler(zqMidiInput* input, zqMidiOutput* output, QObject* parent)
    : zqStoredObject(parent)
    , m_input(input)
    , m_output(output)
    , m_inputs(new zqDeviceChoice(this, "midi/lastInputName"))
    , m_outputs(new zqDeviceChoice(this, "midi/lastOutputName"))
{
    m_input->setParent(this);
    m_output->setParent(this);
    connect(m_input, &zqMidiInput::noteReceived, this, &zqMidiHandler::onNoteReceived);
    connect(m_input, &zqMidiInput::messageReceived, this, &zqMidiHandler::messageReceived);
    connect(this, &zqMidiHandler::isActiveChanged, this, &zqMidiHandler::onActiveChanged);
    restoreChannels();

    connect(m_inputs, &zqDeviceChoice::chosenChanged, this, &zqMidiHandler::startMidiInput);
    connect(m_outputs, &zqDeviceChoice::chosenChanged, this, &zqMidiHandler::startMidiOutput);
    connect(m_inputs, &zqDeviceChoice::rowChanged, this, &zqMidiHandler::set_currentMidiInputIndex);
    connect(m_outputs, &zqDeviceChoice::rowChanged, this, &zqMidiHandler::set_currentMidiOutputIndex);
    connect(this, &zqMidiHandler::currentMidiInputIndexChanged, m_inputs, &zqDeviceChoice::set_row);
    connect(this, &zqMidiHandler::currentMidiOutputIndexChanged, m_outputs, &zqDeviceChoice::set_row);
    for (zqDeviceChoice* devices : {m_inputs, m_outputs})
        devices->add({zqSoundDeviceInfo::None, tr("No")});
    m_inputs->follow(m_input);
    m_outputs->follow(m_output);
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
            startMidiOutput();
    });
}

void zqMidiHandler::onActiveChanged(bool isActive)
{
    if (isActive) {
        startMidiInput();
        startMidiOutput();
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

void zqMidiHandler::startMidiInput()
{
    stopMidiInput();
    const zqMidiInfo device = m_inputs->chosenMidi();
    qDebug() << "startMidiInput" << device.id() << device.name();
    if (device.isValid())
        m_input->start(device);
    update_isInputActive(m_input->isActive());
}

void zqMidiHandler::startMidiOutput()
{
    m_output->closePort();
    const zqMidiInfo device = m_outputs->chosenMidi();
    if (device.isValid())
        m_output->openPort(device.id());
}

void zqMidiHandler::stopMidiInput()
{
    m_input->stop();
    update_isInputActive(false);
}
