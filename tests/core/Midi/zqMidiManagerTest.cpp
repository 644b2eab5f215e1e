#include "zqMidiManager.h"

#include <gtest/gtest.h>

namespace {
constexpr zqMidiNote press(unsigned char note)
{
    return {note, 127, true, -1};
}
constexpr zqMidiNote release(unsigned char note)
{
    return {note, 0, false, -1};
}

void play(zqMidiManager& manager, std::initializer_list<zqMidiNote> notes)
{
    for (const zqMidiNote& note : notes)
        manager.addEvent(note);
}

std::vector<zqMidiNoteRecord> playedOn(zqMidiManager& manager)
{
    std::vector<zqMidiNoteRecord> notes;
    manager.getNotesPlayed(notes);
    return notes;
}
} // namespace

TEST(zqMidiManager, recordsWhatIsHeldAndWhatWasReleased)
{
    zqMidiManager manager;
    play(manager, {press(60), press(64), release(60), release(99)});

    const auto notes = playedOn(manager);
    ASSERT_EQ(notes.size(), 2u);
    EXPECT_EQ(notes[0].note, 64);
    EXPECT_TRUE(notes[0].held);
    EXPECT_EQ(notes[0].velocity, 1);
    EXPECT_EQ(notes[0].releaseAge, -1);
    EXPECT_EQ(notes[1].note, 60);
    EXPECT_FALSE(notes[1].held);
    EXPECT_GE(notes[1].releaseTime, notes[1].pressTime);
    EXPECT_GE(notes[1].releaseAge, 0);
}

TEST(zqMidiManager, aSecondPressEndsTheFirst)
{
    zqMidiManager manager;
    play(manager, {press(60), press(60)});
    const auto notes = playedOn(manager);
    ASSERT_EQ(notes.size(), 2u);
    EXPECT_TRUE(notes[0].held);
    EXPECT_FALSE(notes[1].held);
}

TEST(zqMidiManager, forgetsTheOldestNotes)
{
    zqMidiManager manager;
    for (unsigned char note = 0; note <= zqMidiManager::MaxRecords; ++note)
        manager.addEvent(press(note));
    const auto notes = playedOn(manager);
    ASSERT_EQ(notes.size(), size_t(zqMidiManager::MaxRecords));
    EXPECT_EQ(notes.back().note, 1);

    manager.reset();
    EXPECT_TRUE(playedOn(manager).empty());
}

TEST(zqMidiManager, aListenerMayReadTheNotesAtOnce)
{
    zqMidiManager manager;
    size_t seen = 0;
    QObject::connect(&manager, &zqMidiManager::eventAdded, [&] { seen = playedOn(manager).size(); });
    manager.addEvent(press(60));
    EXPECT_EQ(seen, 1u);
}
