#include "zqCore.h"
#include "zqLaserbeatsTrack.h"

#include <QFile>
#include <gtest/gtest.h>

#include <algorithm>
#include <memory>

/// Every song of the list can be played to its end.
TEST(LaserbeatsSongs, HaveMusicAndNotesInTheOrderOfTime)
{
    const std::unique_ptr<zqCore> core(zqCore::create(nullptr));
    core->setResourceDir(RESOURCES_DIR);
    for (const zqLaserbeatsSong& song : LaserbeatsSongs) {
        SCOPED_TRACE(song.title);
        EXPECT_TRUE(QFile::exists(laserbeatsMusicFile(song)));
        const zqLaserbeatsNotes notes = zqLaserbeatsNotes::load(song);
        ASSERT_GE(notes.beats.size() + notes.holds.size(), 190u);
        EXPECT_LE(notes.beats.size() + notes.holds.size(), 1000u);
        EXPECT_FALSE(notes.offsets.empty());
        EXPECT_FALSE(notes.moments.empty());
        EXPECT_TRUE(std::is_sorted(
            notes.beats.begin(), notes.beats.end(), [](const auto& a, const auto& b) { return a.second < b.second; }));
        EXPECT_LT(notes.beats.back().second * song.timePerBeat(), song.timeToEnd);

        // Nothing has to be tapped while a bar is held.
        for (const auto& [start, end] : notes.holds) {
            EXPECT_LT(start, end);
            for (const auto& [type, beat] : notes.beats)
                EXPECT_TRUE(beat < start || beat > end) << beat;
        }
    }
}

TEST(LaserbeatsSongs, LastAsLongAsTheirSheetSays)
{
    EXPECT_NEAR(LaserbeatsSongs[0].timePerBeat(), 0.801747, 1e-6);
    EXPECT_TRUE(zqLaserbeatsNotes::load({"No such song", 100, 0, 60, 1}).beats.empty());
}
