#include "RecordingMidi.h"
#include "zqApcMini.h"
#include "zqMidiOutput.h"

#include <QSignalSpy>
#include <gmock/gmock.h>

using testing::Contains;
using testing::ElementsAre;
using testing::Not;
using Message = RecordingMidi::Message;

namespace {
struct MidiOutput : testing::Test
{
    RecordingMidi midi;
    zqMidiOutput output{std::make_unique<RecordingClient>(midi), nullptr};
};

struct Pads : MidiOutput
{
    Pads()
    {
        output.openPort(1);
        output.setChannel(2);
    }

    std::unique_ptr<zqApcMini> pads = std::make_unique<zqApcMini>(&output);
};
} // namespace

TEST_F(MidiOutput, OpensADeviceByItsNameAndSaysWhenItCloses)
{
    midi.ports = QStringList{"", "Pad", "Keys"};
    EXPECT_TRUE(output.openPort(0));
    EXPECT_EQ(midi.openPort, 2);

    int openWhenTold = -1;
    QObject::connect(&output, &zqMidiOutput::portAboutToClose, [&] { openWhenTold = midi.openPort; });
    EXPECT_TRUE(output.openPort(1));
    EXPECT_EQ(openWhenTold, 2);
    EXPECT_EQ(midi.openPort, 1);

    midi.isBusy = true;
    EXPECT_FALSE(output.openPort(0));
    EXPECT_FALSE(output.openPort(7));
    EXPECT_FALSE(output.isPortOpened());
}

TEST_F(MidiOutput, FollowsWhatIsPluggedIn)
{
    QSignalSpy added(&output, &zqMidiOutput::deviceAdded);
    output.openPort(1);
    bool wasOpen = true;
    QObject::connect(&output, &zqMidiOutput::deviceRemoved, [&] { wasOpen = output.isPortOpened(); });
    midi.ports = QStringList{"", "Keys", "New", "New"};
    output.checkDevices();
    EXPECT_FALSE(wasOpen);
    midi.ports.append("Pad");
    output.checkDevices();

    EXPECT_EQ(added.count(), 2) << "twins count as one, the program's own port as none";
    EXPECT_EQ(
        output.getDevices(), (QList<zqMidiInfo>{zqMidiInfo(0, "Keys"), zqMidiInfo(2, "New"), zqMidiInfo(3, "Pad")}));
}

TEST_F(MidiOutput, ReopensADeviceThatWasOutBetweenTwoLooksAtThePorts)
{
    QSignalSpy reopened(&output, &zqMidiOutput::portReopened);
    output.openPort(1);
    output.checkDevices();
    EXPECT_EQ(reopened.count(), 0);
    midi.openPort = -1;
    output.checkDevices();
    EXPECT_EQ(midi.openPort, 1);
    EXPECT_EQ(reopened.count(), 1);

    output.closePort();
    output.checkDevices();
    EXPECT_FALSE(output.isPortOpened());
}

TEST_F(MidiOutput, PutsMessagesOnItsChannel)
{
    output.openPort(0);
    output.sendMessage({0x90, 60, 100});
    output.setChannel(3);
    for (const Message& message : {Message{0x90, 60, 100}, {60, 100}, {0xF8}, {}})
        output.sendMessage(message);
    EXPECT_THAT(midi.sent(5),
        ElementsAre(Message{0x90, 60, 100}, Message{0x93, 60, 100}, Message{60, 100}, Message{0xF8}, Message{}));
}

TEST_F(Pads, GetOnlyTheNewestColour)
{
    // A queue that keeps the sender busy meanwhile.
    for (uint8_t pad = 0; pad < 30; pad++)
        pads->setKeyColor(pad, zqApcMini::Green);
    pads->setKeyColor(60, zqApcMini::Green);
    pads->setKeyColor(60, zqApcMini::Red);
    const auto sent = midi.sent(31);
    EXPECT_THAT(sent, Contains(Message{0x92, 60, 3}));
    EXPECT_THAT(sent, Not(Contains(Message{0x92, 60, 1})));
}

TEST_F(Pads, StayDarkAfterAStopWhateverWaited)
{
    for (uint8_t pad = 0; pad < 30; pad++)
        pads->setKeyColor(pad, zqApcMini::Green);
    midi.sent(1);
    pads->stop();
    midi.forget();
    pads->setKeyColor(60, zqApcMini::Red);
    EXPECT_THAT(midi.sent(1), ElementsAre(Message{0x92, 60, 3}));
}

TEST_F(Pads, GoDarkBeforeTheirPortClosesAndWhenTheProgramEnds)
{
    pads->setKeyColor(1, zqApcMini::Green);
    pads->setKeyColor(2, zqApcMini::Red);
    midi.sent(2);
    pads->setKeyColor(1, zqApcMini::Off);
    midi.sent(3);
    midi.forget();
    output.openPort(1);
    EXPECT_THAT(midi.sent(1), ElementsAre(Message{0x92, 2, 0}));

    pads->setKeyColor(3, zqApcMini::Yellow);
    midi.sent(2);
    pads.reset();
    EXPECT_THAT(midi.sent(3).back(), ElementsAre(0x92, 3, 0));
}
