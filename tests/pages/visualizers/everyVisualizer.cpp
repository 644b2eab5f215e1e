#include "../../figures/support/Allocations.h"
#include "clockTable.h"
#include "visualizerTable.h"
#include "zqClockVisualizer.h"
#include "zqSvgFontManager.h"

#include <gtest/gtest.h>

#include <set>

/// What holds for each visualizer and each clock, while a dance track plays.
class EveryVisualizer : public testing::Test
{
protected:
    EveryVisualizer()
    {
        zqTimeSource::replace([this] { return qint64(1000 * stage.seconds()); });
    }
    ~EveryVisualizer() override { zqTimeSource::replace({}); }

    template <class Check> void forEach(Check check)
    {
        std::vector<zqVisualizer*> all = createVisualizers();
        for (zqClockVisualizer* clock : createClocks())
            all.push_back(clock);
        for (zqVisualizer* visualizer : all) {
            SCOPED_TRACE(visualizer->visualizerName().toStdString());
            stage.show(std::unique_ptr<zqVisualizer>(visualizer));
            stage.play(2);
            check(*visualizer);
        }
    }

    zqSvgFontManager fonts{RESOURCES_DIR};
    Stage stage;
};

TEST_F(EveryVisualizer, MovesWithoutFlicker)
{
    forEach([this](zqVisualizer& visualizer) {
        constexpr int Seconds = 2;
        const double end = stage.seconds() + Seconds;
        int frames = 0;
        int changes = 0;
        int litFrames = 0;
        zqVertexFrame last;
        for (; stage.seconds() < end; ++frames) {
            const zqVertexFrame& frame = stage.nextFrame();
            litFrames += std::any_of(frame.begin(), frame.end(), [](const zqVertex& v) { return !v.isBlank(); });
            changes += !std::equal(
                frame.begin(), frame.end(), last.begin(), last.end(), [](const zqVertex& a, const zqVertex& b) {
                    return a.x() == b.x() && a.y() == b.y() && a.r() == b.r() && a.g() == b.g() && a.b() == b.b();
                });
            last = frame;
        }
        EXPECT_GE(frames, 25 * Seconds);
        EXPECT_GT(litFrames, frames / 2);
        const bool isClock = dynamic_cast<zqClockVisualizer*>(&visualizer);
        EXPECT_GT(changes, isClock ? Seconds - 1 : frames / 2) << "clocks may tick";
    });
}

TEST_F(EveryVisualizer, AllocatesNothingWhileItPlays)
{
    forEach([this](zqVisualizer& visualizer) { EXPECT_EQ(allocationsInAFrame(stage, visualizer), 0); });
}

TEST_F(EveryVisualizer, MovesBeforeTheFirstMusicAndRestsInSilenceLater)
{
    const auto findMoving = [this] {
        std::set<QString> moving;
        for (zqVisualizer* visualizer : createVisualizers()) {
            stage.show(std::unique_ptr<zqVisualizer>(visualizer));
            stage.play(0.5);
            const zqVertexFrame before = stage.nextFrame();
            const zqVertexFrame& after = stage.play(0.3);
            const auto isSame = [](const zqVertex& a, const zqVertex& b) {
                constexpr float Seen = 0.002f;
                return std::abs(a.x() - b.x()) < Seen && std::abs(a.y() - b.y()) < Seen;
            };
            if (!std::equal(before.begin(), before.end(), after.begin(), after.end(), isSame))
                moving.insert(visualizer->visualizerName());
        }
        return moving;
    };
    stage.hasSound = false;
    const std::set<QString> atFirst = findMoving();
    stage.hasSound = true;
    stage.play(4);
    stage.music.volume = 0;
    stage.play(10);
    const std::set<QString> later = findMoving();
    for (const char* name : {"Disc", "Fractal", "Grid 1", "Lattice", "Polygon 1", "Spectrum Wave 1"}) {
        EXPECT_TRUE(atFirst.count(name)) << name;
        EXPECT_FALSE(later.count(name)) << name;
    }
}
