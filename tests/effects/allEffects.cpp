#include "HeardMusic.h"
#include "zqColorMap.h"
#include "zqFilter.h"
#include "zqFilterFactory.h"
#include "zqRandomGenerator.h"

#include <gtest/gtest.h>

#include <deque>

static constexpr int PointsPerBlock = 500;
static constexpr int WarmUp = 10 * AudioBlock::BlocksPerSecond;
static constexpr int Recorded = 3 * AudioBlock::BlocksPerSecond; ///< a beat of the slowest clock
static constexpr float ClearlyDifferent = 0.002f; ///< mean difference a value
static constexpr float VisibleStep = 0.01f; ///< the same from one frame to the next
static constexpr size_t Remembered = 6; ///< frames in which pictures that take turns come round

using Picture = std::vector<zqVertex>;
using Effects = std::vector<std::unique_ptr<zqFilter>>;

static Effects allEffects()
{
    zqRandomGenerator::instance()->seed(1);
    return zqFilterFactory::instance()->create(zqFilterFactory::instance()->allFilterNames());
}

/// A curve over the whole square, in many colours, with white stretches and dark ones.
static const Picture& picture()
{
    static const Picture points = [] {
        constexpr zqRgb colors[] = {{1, 0, 0}, {1, 1, 1}, {0, 1, 0}, {0.2f, 0.4f, 0.9f}, {}, {0.9f, 0.7f, 0.1f}};
        Picture result;
        for (int i = 0; i < PointsPerBlock; ++i) {
            const float angle = 2 * float(M_PI) * float(i) / PointsPerBlock;
            const zqRgb& color = colors[i / 20 % 6];
            result.emplace_back(std::sin(3 * angle), std::cos(2 * angle + 0.4f), color.r, color.g, color.b);
        }
        return result;
    }();
    return points;
}

static void change(zqFilter& effect, Picture& points)
{
    effect.beginFrame();
    effect.beginPass();
    for (zqVertex& point : points)
        effect.processFilter(point);
    effect.endFrame();
}

/// Runs every effect along with the music, and keeps what each makes of the picture after ten seconds.
static std::vector<Picture> play(const Effects& effects, float volume)
{
    HeardMusic music;
    music.bpm = 126;
    music.volume = volume;
    std::vector<Picture> results(effects.size());
    for (int block = 0; block < WarmUp + Recorded; ++block) {
        music.next();
        for (size_t i = 0; i < effects.size(); ++i) {
            Picture points = picture();
            zqRandomGenerator::instance()->seed(unsigned(block)); // or chance alone would make the difference
            change(*effects[i], points);
            if (block >= WarmUp && block % 7 == 0)
                results[i].insert(results[i].end(), points.begin(), points.end());
        }
    }
    return results;
}

static float difference(const Picture& a, const Picture& b)
{
    float sum = 0;
    for (size_t i = 0; i < a.size(); ++i) {
        sum += std::fabs(a[i].x() - b[i].x()) + std::fabs(a[i].y() - b[i].y());
        sum += std::fabs(a[i].r() - b[i].r()) + std::fabs(a[i].g() - b[i].g()) + std::fabs(a[i].b() - b[i].b());
    }
    return sum / float(5 * a.size());
}

TEST(AllEffects, DoWhatNoOtherDoesAndFollowTheMusic)
{
    const Effects effects = allEffects();
    const std::vector<Picture> music = play(effects, 0.7f);
    const std::vector<Picture> silence = play(allEffects(), 0);
    for (size_t i = 0; i < effects.size(); ++i) {
        const std::string name = effects[i]->name().toStdString();
        const float fromSilence = difference(music[i], silence[i]);
        const bool followsMusic = effects[i]->isMusicAware() && name != "3D Column"; // which turns evenly
        EXPECT_TRUE(!followsMusic || fromSilence > ClearlyDifferent) << name << fromSilence;
        if (name == "Jelly C")
            continue; // its clock and that of Jelly B agree at most tempos
        for (size_t j = 0; j < i; ++j)
            EXPECT_GT(difference(music[i], music[j]), ClearlyDifferent)
                << name << " and " << effects[j]->name().toStdString();
    }
}

static Picture turned(Picture points)
{
    for (zqVertex& point : points)
        point = {-point.y(), point.x(), point.r(), point.g(), point.b()};
    return points;
}

/// These know neither up nor left: of a picture that lies on its side they make the same, on its side.
TEST(AllEffects, TreatHeightAndWidthAlike)
{
    const QStringList names{"Beat Fish Eye", "Beat Ring", "Beat Zoom 1", "Beat Zoom 2", "Beat Zoom 3", "Color Freq A",
        "Corners B", "Dots", "Dots Bright", "Dots Pulse A", "Dots Pulse B", "Gong A", "Gong B", "Outline Circle",
        "Outline Diamond", "Pixelize A", "Pixelize B", "Ripple A", "Ripple B", "Spiral", "Telescope", "Tiles E",
        "Warp Bubble", "Warp Circle", "Warp Clover", "Warp Diamond", "Warp Orbital", "Warp Square", "Wobble"};
    const Effects effects = zqFilterFactory::instance()->create(names);
    const Effects others = zqFilterFactory::instance()->create(names);
    HeardMusic music;
    for (int block = 0; block < 2 * AudioBlock::BlocksPerSecond; ++block) {
        music.next();
        for (size_t i = 0; i < effects.size(); ++i) {
            Picture upright = picture();
            Picture lying = turned(picture());
            change(*effects[i], upright);
            change(*others[i], lying);
            ASSERT_LT(difference(turned(upright), lying), ClearlyDifferent) << names[int(i)].toStdString();
        }
    }
}

/// A picture that stands still moves with the music. If it goes back to an earlier one frame after frame, several
/// pictures are seen at once.
TEST(AllEffects, DontShowPicturesInTurn)
{
    const QStringList trembling{"Squiggle", "Dots Pulse B"}; // they run round faster than frames follow
    const Effects effects = allEffects();
    std::vector<std::deque<Picture>> last(effects.size());
    std::vector<int> returns(effects.size());
    HeardMusic music;
    music.bpm = 126;
    for (int block = 0; block < WarmUp + Recorded; ++block) {
        music.next();
        if (block < WarmUp - int(Remembered))
            continue;
        for (size_t i = 0; i < effects.size(); ++i) {
            Picture points = picture();
            change(*effects[i], points);
            if (last[i].size() == Remembered) {
                const float step = difference(points, last[i].back());
                last[i].pop_front();
                returns[i] += step > VisibleStep
                    && std::any_of(last[i].begin(), last[i].end() - 1,
                        [&](const Picture& earlier) { return difference(points, earlier) < step / 2; });
            }
            last[i].push_back(std::move(points));
        }
    }
    for (size_t i = 0; i < effects.size(); ++i)
        EXPECT_TRUE(returns[i] < Recorded / 5 || trembling.contains(effects[i]->name()))
            << effects[i]->name().toStdString() << returns[i];
}

TEST(AllEffects, RecoverFromWildPoints)
{
    for (const auto& effect : allEffects()) {
        for (const float wild : {NAN, INFINITY, -1e30f, 1e9f}) {
            zqVertex point(wild, -wild, 1, wild, 0);
            effect->process(point);
        }
        Picture points;
        for (int i = 0; i < 3; ++i)
            points.insert(points.end(), picture().begin(), picture().end());
        for (zqVertex& point : points)
            effect->process(point);
        for (const float value : {points.back().x(), points.back().y(), points.back().r()})
            EXPECT_TRUE(std::isfinite(value)) << effect->name().toStdString();
    }
}
