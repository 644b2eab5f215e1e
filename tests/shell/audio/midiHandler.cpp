#include "FakeMidiSystem.h"
#include "RecordingMidi.h"
#include "Settings.h"
#include "zqMidiHandler.h"
#include "zqMidiPorts.h"

#include <QSignalSpy>
#include <gtest/gtest.h>

namespace {
struct MidiChoice : testing::Test
{
    /// The program starts.
    void start()
    {
        input = new zqMidiInput(ports, nullptr);
        output = new zqMidiOutput(std::make_unique<RecordingClient>(outputs), nullptr);
        handler = std::make_unique<zqMidiHandler>(input, output, nullptr);
    }
    static QString stored(const char* key) { return settings().value(key).toString(); }

    FreshSettings fresh;
    FakeMidiSystem inputs;
    RecordingMidi outputs;
    std::shared_ptr<zqMidiPorts> ports = std::make_shared<zqMidiPorts>(inputs);
    zqMidiInput* input = nullptr;
    zqMidiOutput* output = nullptr;
    std::unique_ptr<zqMidiHandler> handler;
};
} // namespace

TEST_F(MidiChoice, IsRememberedByName)
{
    start();
    EXPECT_EQ(handler->midiInputModel()->rowCount(), 3);
    EXPECT_FALSE(handler->get_isInputActive());
    handler->set_currentMidiInputIndex(2);
    handler->set_currentMidiOutputIndex(1);
    EXPECT_EQ(inputs.openId, 2);
    EXPECT_EQ(outputs.openPort, 0);

    // The devices come later, at other places.
    handler.reset();
    inputs.plugged.clear();
    outputs.ports.clear();
    ports->check();
    start();
    EXPECT_FALSE(handler->get_isInputActive());
    inputs.plugged = {{5, "New"}, {2, "Pad"}};
    outputs.ports = QStringList{"New", "Keys"};
    ports->check();
    output->checkDevices();
    EXPECT_EQ(handler->get_currentMidiInputIndex(), 2);
    EXPECT_TRUE(handler->get_isInputActive());
    EXPECT_EQ(outputs.openPort, 1);
}

TEST_F(MidiChoice, FollowsItsDeviceWhenAnotherOneIsUnplugged)
{
    start();
    handler->set_currentMidiInputIndex(2);
    handler->set_currentMidiOutputIndex(2);
    QSignalSpy closed(output, &zqMidiOutput::portAboutToClose);
    inputs.plugged = {{2, "Pad"}};
    outputs.ports = QStringList{"Pad"};
    ports->check();
    output->checkDevices();
    EXPECT_EQ(handler->get_currentMidiInputIndex(), 1);
    EXPECT_EQ(handler->get_currentMidiOutputIndex(), 1);
    EXPECT_EQ(inputs.openId, 2);
    EXPECT_EQ(closed.count(), 0);

    inputs.plugged.clear();
    outputs.ports.clear();
    ports->check();
    output->checkDevices();
    EXPECT_EQ(handler->get_currentMidiInputIndex(), 0);
    EXPECT_EQ(handler->get_currentMidiOutputIndex(), 0);
    EXPECT_FALSE(handler->get_isInputActive());

    inputs.plugged = {{7, "Pad"}};
    outputs.ports = QStringList{"Pad"};
    ports->check();
    output->checkDevices();
    EXPECT_EQ(inputs.openId, 7) << "nobody has chosen anything else";
    EXPECT_EQ(outputs.openPort, 0);

    handler->set_currentMidiInputIndex(0);
    handler->set_currentMidiOutputIndex(0);
    EXPECT_EQ(stored("midi/lastInputName") + stored("midi/lastOutputName"), "");
}

TEST_F(MidiChoice, TellsTwinsApart)
{
    inputs.plugged = {{2, "Pad"}, {3, "Pad"}};
    ports->check();
    start();
    handler->set_currentMidiInputIndex(2);
    inputs.plugged = {{3, "Pad"}, {4, "New"}};
    ports->check();
    EXPECT_EQ(handler->get_currentMidiInputIndex(), 1);
    EXPECT_EQ(inputs.openId, 3);
}

TEST_F(MidiChoice, RestsWhileAPageHasItsInput)
{
    start();
    handler->set_currentMidiInputIndex(1);
    handler->set_currentMidiOutputIndex(1);
    handler->set_isActive(false);
    EXPECT_EQ(inputs.openId, -1);
    EXPECT_EQ(outputs.openPort, -1) << "pads that do nothing are dark";
    EXPECT_FALSE(handler->get_isInputActive());
    handler->set_isActive(true);
    EXPECT_EQ(inputs.openId, 1);
    EXPECT_EQ(outputs.openPort, 0);

    handler->set_isActive(false);
    handler->set_currentMidiInputIndex(2);
    EXPECT_EQ(inputs.openId, 2) << "what the user chooses meanwhile is heard";
}

TEST_F(MidiChoice, HearsNotesOfItsChannelAndAllControls)
{
    settings().setValue("midi/currentMidiInputChannelIndex", 16);
    settings().setValue("midi/currentMidiOutputChannelIndex", 16);
    start();
    EXPECT_EQ(handler->get_currentMidiInputChannelIndex(), -1);
    EXPECT_EQ(handler->get_currentMidiOutputChannelIndex(), 0);

    handler->set_currentMidiInputIndex(1);
    QSignalSpy notes(handler.get(), &zqMidiHandler::noteReceived);
    QSignalSpy controls(handler.get(), &zqMidiHandler::messageReceived);
    const unsigned char packet[] = {0x94, 60, 100, 0x90, 61, 100, 0xB0, 7, 1};
    inputs.play(packet, sizeof packet);
    handler->set_currentMidiInputChannelIndex(4);
    inputs.play(packet, sizeof packet);
    EXPECT_EQ(notes.count(), 3);
    EXPECT_EQ(notes.last()[0].value<zqMidiNote>().note, 60);
    EXPECT_EQ(controls.count(), 2);
}
