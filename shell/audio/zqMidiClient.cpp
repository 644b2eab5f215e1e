#include "zqMidiClient.h"

#include "coremidi.h"

#include <QDebug>
#include <RtMidi.h>

namespace {

class RtMidiClient : public zqMidiClient
{
public:
    QStringList portNames() override
    {
        // A machine may get its MIDI system with the first device.
        if (!m_output)
            m_output = open();
        if (!m_output)
            return {};

        std::vector<std::string> systemNames(m_output->getPortCount());
        for (size_t i = 0; i < systemNames.size(); i++)
            systemNames[i] = m_output->getPortName(unsigned(i));
        QStringList names;
        for (const coremidi::Source& port : coremidi::identify(systemNames))
            names.append(port.id == -1 ? QString() : QString::fromStdString(port.name));
        return names;
    }

    bool openPort(int number) override
    {
        if (!m_output)
            return false;
        m_plug = coremidi::Plug(m_output->getPortName(unsigned(number)));
        m_output->openPort(unsigned(number), "RtMidi Output");
        return isPortOpen();
    }
    void closePort() override
    {
        if (m_output)
            m_output->closePort();
    }
    bool isPortOpen() const override { return m_output && m_output->isPortOpen() && !m_plug.wasPulled(); }
    void send(const std::vector<unsigned char>& message) override
    {
        if (m_output && m_output->isPortOpen())
            m_output->sendMessage(&message);
    }

private:
    /// The kernel's sequencer alone, as for inputs: who asks JACK waits for ever for a lock that any of its programs
    /// has left when it was killed.
    static std::unique_ptr<RtMidiOut> open()
    {
        if (!coremidi::isAvailable())
            return nullptr;
        try {
            auto output = std::make_unique<RtMidiOut>(RtMidi::LINUX_ALSA, coremidi::ClientName);
            // From now on errors are told here and not thrown.
            output->setErrorCallback([](RtMidiError::Type type, const std::string& text, void*) {
                qWarning() << "rtMidiErrorCallback" << int(type) << text.c_str();
            });
            return output;
        } catch (const RtMidiError& error) {
            qWarning() << error.what();
            return nullptr;
        }
    }

    std::unique_ptr<RtMidiOut> m_output; ///< null while there is no MIDI system
    coremidi::Plug m_plug; ///< of the open port
};

} // namespace

std::unique_ptr<zqMidiClient> zqMidiClient::create()
{
    return std::make_unique<RtMidiClient>();
}
