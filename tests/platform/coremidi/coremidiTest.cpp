#include "coremidi.h"

#include <RtMidi.h>
#include <gtest/gtest.h>

#include <filesystem>
#include <future>

TEST(coremidi, namesPortsWithoutWhatChanges)
{
    const std::pair<const char*, const char*> cases[] = {
        {"Midi Through:Midi Through Port-0 14:0", "Midi Through Port-0"},
        {"PAD 40:PAD 40 MIDI 1 128:12", "PAD 40 MIDI 1"},
        {"Synth:output 20:1", "Synth:output"},
        {"Keys:Port 2", "Keys:Port 2"},
        {"", ""},
    };
    for (const auto& [systemName, name] : cases)
        EXPECT_EQ(coremidi::portName(systemName), name);
}

TEST(coremidi, knowsADeviceAgainAndTellsTwinsApart)
{
    const auto before = coremidi::identify({"Keys:Keys 20:0", "Pad:Pad 24:0", "Pad:Pad 28:0", "Ravelin:Output 130:0"});
    const auto after = coremidi::identify({"Pad:Pad 20:0", "Keys:Keys 28:0"});
    EXPECT_EQ(before[0].id, after[1].id);
    EXPECT_EQ(before[1].id, after[0].id);
    EXPECT_NE(before[1].id, before[2].id);
    EXPECT_EQ(before[3].id, -1);
}

TEST(coremidi, keepsTheIdOfATwinWhenTheOtherLeavesAndComesBack)
{
    const std::string first = "Pad:Pad 24:0";
    const std::string second = "Pad:Pad 28:0";
    const auto both = coremidi::identify({first, second});
    const auto alone = coremidi::identify({second}, {{first, both[0].id}, {second, both[1].id}});
    EXPECT_EQ(alone[0].id, both[1].id);
    const auto again = coremidi::identify({first, second}, {{second, alone[0].id}});
    EXPECT_EQ(again[0].id, both[0].id);
    EXPECT_EQ(again[1].id, both[1].id);
}

TEST(coremidi, deliversWhatAnotherProgramPlays)
{
    if (!std::filesystem::exists("/dev/snd/seq")) {
        EXPECT_TRUE(coremidi::system().sources().empty());
        EXPECT_EQ(coremidi::system().connect(1, [](auto...) {}), nullptr);
        GTEST_SKIP() << "no MIDI on this machine";
    }

    auto player = std::make_unique<RtMidiOut>(RtMidi::LINUX_ALSA, "Test player");
    player->openVirtualPort("keys");
    int id = -1;
    for (const coremidi::Source& source : coremidi::system().sources())
        if (source.name == "Test player:keys")
            id = source.id;
    ASSERT_NE(id, -1);

    std::promise<std::vector<unsigned char>> received;
    const auto connection = coremidi::system().connect(id, [&received](const unsigned char* bytes, size_t length) {
        received.set_value({bytes, bytes + length});
    });
    ASSERT_NE(connection, nullptr);
    const std::vector<unsigned char> note{0x90, 60, 100};
    player->sendMessage(&note);
    auto result = received.get_future();
    ASSERT_EQ(result.wait_for(std::chrono::seconds(5)), std::future_status::ready);
    EXPECT_EQ(result.get(), note);

    EXPECT_FALSE(connection->isLost());
    player.reset();
    EXPECT_TRUE(connection->isLost());
}
