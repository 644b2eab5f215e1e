#include "zqMidiInput.h"

#include "FakeMidiSystem.h"
#include "zqMidiManager.h"
#include "zqMidiPorts.h"
#include "zqSoundDeviceInfo.h"

#include <QSignalSpy>
#include <gtest/gtest.h>

namespace {
class MidiInput : public testing::Test
{
protected:
    FakeMidiSystem system;
    std::shared_ptr<zqMidiPorts> ports = std::make_shared<zqMidiPorts>(system);
    zqMidiInput input{ports, nullptr};
};
} // namespace

TEST_F(MidiInput, opensTheChosenDeviceWhereverItStandsInTheList)
{
    system.plugged = {{3, "New"}, {2, "Pad"}};
    ports->check();
    input.start(zqMidiInfo(2, "Pad"));
    EXPECT_TRUE(input.isActive());
    EXPECT_EQ(system.openId, 2);
    input.stop();
    EXPECT_EQ(system.openId, -1);
}

TEST_F(MidiInput, staysClosedWhenTheDeviceIsGoneOrBusy)
{
    input.start(zqMidiInfo(7, "Gone"));
    EXPECT_FALSE(input.isActive());
    system.isBusy = true;
    input.start(zqMidiInfo(1, "Keys"));
    EXPECT_FALSE(input.isActive());
    system.isBusy = false;
    input.start(zqMidiInfo(1, "Keys"));
    EXPECT_TRUE(input.isActive());
}

TEST_F(MidiInput, announcesNotesAndRecordsThem)
{
    zqMidiManager::getSharedManager()->reset();
    QSignalSpy notes(&input, &zqMidiInput::noteReceived);
    QSignalSpy controls(&input, &zqMidiInput::messageReceived);
    input.start(zqMidiInfo(1, "Keys"));
    const unsigned char packet[] = {0x95, 60, 127, 0xB0, 7, 1};
    system.play(packet, sizeof packet);

    ASSERT_EQ(notes.size(), 1);
    EXPECT_EQ(notes[0][0].value<zqMidiNote>().channel, 5);
    EXPECT_EQ(controls.size(), 1);
    std::vector<zqMidiNoteRecord> played;
    zqMidiManager::getSharedManager()->getNotesPlayed(played);
    ASSERT_EQ(played.size(), 1u);
    EXPECT_EQ(played[0].note, 60);
}

TEST_F(MidiInput, releasesTheKeysThatAreDownWhenItCloses)
{
    input.start(zqMidiInfo(1, "Keys"));
    const unsigned char packet[] = {0x90, 60, 127, 0x90, 62, 127, 0x90, 60, 0};
    system.play(packet, sizeof packet);
    QSignalSpy notes(&input, &zqMidiInput::noteReceived);
    system.plugged.clear();
    ports->check();
    ASSERT_EQ(notes.size(), 1);
    EXPECT_EQ(notes[0][0].value<zqMidiNote>().note, 62);
    EXPECT_FALSE(notes[0][0].value<zqMidiNote>().on);
}

TEST_F(MidiInput, hearsADeviceThatWasOutBetweenTwoLooksAtThePorts)
{
    input.start(zqMidiInfo(1, "Keys"));
    const unsigned char packet[] = {0x90, 60, 127};
    system.play(packet, sizeof packet);
    system.play = nullptr;
    ports->check();
    EXPECT_FALSE(system.play) << "a connection that stands stays as it is";

    QSignalSpy notes(&input, &zqMidiInput::noteReceived);
    system.plugs++;
    ports->check();
    ASSERT_TRUE(system.play);
    EXPECT_EQ(system.openId, 1);
    ASSERT_EQ(notes.size(), 1);
    EXPECT_FALSE(notes[0][0].value<zqMidiNote>().on) << "the key that was down can't be released any more";
}

TEST_F(MidiInput, closesADeviceBeforeItTellsThatItWasUnplugged)
{
    input.start(zqMidiInfo(1, "Keys"));
    bool wasActive = true;
    QObject::connect(&input, &zqMidiInput::deviceRemoved, [&] { wasActive = input.isActive(); });
    QSignalSpy added(&input, &zqMidiInput::deviceAdded);
    system.plugged = {{2, "Pad"}, {3, "New"}};
    ports->check();

    EXPECT_FALSE(wasActive);
    ASSERT_EQ(added.size(), 1);
    EXPECT_EQ(added[0][0].value<zqMidiInfo>(), zqMidiInfo(3, "New"));
    EXPECT_EQ(input.getDevices().size(), 2);
}

TEST(zqMidiInfo, travelsInsideASoundDescription)
{
    const zqMidiInfo keys(5, "Keys");
    EXPECT_EQ(zqMidiInfo::fromSoundDeviceInfo(keys.toSoundDeviceInfo()), keys);
    EXPECT_FALSE(
        zqMidiInfo::fromSoundDeviceInfo({zqSoundDeviceInfo::AudioInput, "Mic", QVariant::fromValue(keys)}).isValid());
}
