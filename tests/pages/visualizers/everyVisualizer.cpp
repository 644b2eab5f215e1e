#include "../../figures/support/Allocations.h"
#include "clockTable.h"
#include "visualizerTable.h"
#include "zqClockVisualizer.h"
#include "zqRandomGenerator.h"
#include "zqSvgFontManager.h"

#include <gtest/gtest.h>

#include <map>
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
        const bool hasRestingBeams = QStringList{"Dance Floor", "Spectrum 3"}.contains(visualizer.visualizerName());
        const double end = stage.seconds() + Seconds;
        int frames = 0;
        int changes = 0;
        int litFrames = 0;
        zqVertexFrame last;
        for (; stage.seconds() < end; ++frames) {
            const zqVertexFrame& frame = stage.nextFrame();
            litFrames += std::any_of(frame.begin(), frame.end(), [](const zqVertex& v) { return !v.isBlank(); });
            changes += !std::equal(
                frame.begin(), frame.end(), last.begin(), last.end(), [=](const zqVertex& a, const zqVertex& b) {
                    const bool isSameLight = a.r() == b.r() && a.g() == b.g() && a.b() == b.b();
                    return a.x() == b.x() && a.y() == b.y() && (isSameLight || !hasRestingBeams);
                });
            last = frame;
        }
        EXPECT_GE(frames, 25 * Seconds);
        EXPECT_GT(litFrames, frames / 2);
        const bool isClock = dynamic_cast<zqClockVisualizer*>(&visualizer);
        EXPECT_GT(changes, isClock ? Seconds - 1 : frames / 2) << "clocks may tick";
    });
}

/// How far a few lit points of each frame are from the frame before, in the mean. Colours may change meanwhile.
static float motionOn(Stage& stage, double seconds)
{
    constexpr size_t Apart = 100;
    constexpr float Jump = 0.2f; ///< a new figure, or a stroke that was dark
    std::vector<zqVec2> last;
    float sum = 0;
    int count = 0;
    for (const double end = stage.seconds() + seconds; stage.seconds() < end;) {
        std::vector<zqVec2> points;
        for (const zqVertex& vertex : stage.nextFrame())
            if (!vertex.isBlank())
                points.emplace_back(vertex.x(), vertex.y());
        for (size_t i = 0; i < points.size() && !last.empty(); i += Apart) {
            float way = Jump;
            for (const zqVec2& before : last)
                way = std::min(way, before.distance(points[i]));
            sum += way < Jump ? way : 0;
            count += way < Jump;
        }
        last = std::move(points);
    }
    return sum / float(std::max(count, 1));
}

/// At twice the tempo these go nearly twice as far.
TEST_F(EveryVisualizer, KeepsPaceWithTheMusic)
{
    const QStringList dancers{"Black Hole", "Chaos 1", "Chaos 2", "Corners", "Dadev", "Incal", "Pod 1", "Rail",
        "Rosace", "Snake", "Sunshine", "Swirly Sphere", "Synesthesia", "Tunnel", "Wave"};
    std::map<QString, float> slow;
    for (const float bpm : {80.0f, 160.0f}) {
        stage.music.bpm = bpm;
        stage.play(12);
        for (zqVisualizer* visualizer : createVisualizers()) {
            std::unique_ptr<zqVisualizer> shown(visualizer);
            const QString name = visualizer->visualizerName();
            if (!dancers.contains(name))
                continue;
            zqRandomGenerator::instance()->seed(1);
            stage.show(std::move(shown));
            stage.play(0.5);
            const float motion = motionOn(stage, 3);
            if (slow.count(name) == 0)
                slow[name] = motion;
            else
                EXPECT_GT(motion, 1.3f * slow[name]) << name.toStdString();
        }
    }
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
