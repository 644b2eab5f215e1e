#include "ColorFilters.h"
#include "HeardMusic.h"

#include "zqColorUtil.h"
#include "zqFilterMath.h"

#include <gtest/gtest.h>

static constexpr int PointsPerBlock = 500;
static constexpr int Side = 12; ///< points a row of the test picture
static constexpr float ClearlyDifferent = 0.05f; ///< mean difference a channel

using Picture = std::vector<zqVertex>;

/// A grid of points in many colours, white ones among them.
static const Picture& picture()
{
    static const Picture points = [] {
        Picture result;
        for (int i = 0; i < Side * Side; ++i) {
            const float x = 2 * float(i % Side) / (Side - 1) - 1;
            const float y = 2 * float(i / Side) / (Side - 1) - 1;
            result.emplace_back(x, y, 1, i % 3 ? 0.3f : 1, i % 3 == 1 ? 0.8f : 1);
        }
        return result;
    }();
    return points;
}

static Picture coloured(zqFilter& filter)
{
    Picture points = picture();
    for (zqVertex& point : points)
        filter.process(point);
    return points;
}

static float difference(const Picture& a, const Picture& b)
{
    float sum = 0;
    for (size_t i = 0; i < a.size(); ++i)
        sum += std::fabs(a[i].r() - b[i].r()) + std::fabs(a[i].g() - b[i].g()) + std::fabs(a[i].b() - b[i].b());
    return sum / float(3 * a.size());
}

/// Runs every filter along with the music for some seconds and colours the picture with each, at eight moments.
static std::vector<Picture> play(float volume, float seconds)
{
    HeardMusic music;
    music.bpm = 126;
    music.volume = volume;
    const Filters filters = allColorFilters();
    std::vector<Picture> results(filters.size());
    const int blocks = int(seconds * 60);
    for (int block = 0; block < blocks; ++block) {
        music.next();
        for (size_t i = 0; i < filters.size(); ++i) {
            for (int p = 0; p < PointsPerBlock; ++p) {
                zqVertex dark;
                filters[i]->process(dark);
                EXPECT_TRUE(dark.isBlank());
            }
            if (block >= blocks - 40 && block % 5 == 0) {
                const Picture now = coloured(*filters[i]);
                results[i].insert(results[i].end(), now.begin(), now.end());
            }
        }
    }
    return results;
}

TEST(ColorFilters, LookDifferentFromEachOtherAndFromSilence)
{
    const Filters filters = allColorFilters();
    const std::vector<Picture> music = play(0.7f, 10);
    const std::vector<Picture> silence = play(0, 10);
    for (size_t i = 0; i < filters.size(); ++i) {
        const std::string name = filters[i]->name().toStdString();
        const float fromSilence = difference(music[i], silence[i]);
        EXPECT_TRUE(!filters[i]->isMusicAware() || fromSilence > 0.01f) << name << fromSilence;
        for (size_t j = 0; j < i; ++j)
            EXPECT_GT(difference(music[i], music[j]), ClearlyDifferent)
                << name << " and " << filters[j]->name().toStdString();
    }
}

TEST(ColorFilters, KeepPlaceAndRange)
{
    for (const auto& filter : allColorFilters()) {
        const Picture result = coloured(*filter);
        for (size_t i = 0; i < result.size(); ++i) {
            const zqVertex& point = result[i];
            EXPECT_EQ(point.x(), picture()[i].x());
            EXPECT_EQ(point.y(), picture()[i].y());
            for (const float channel : {point.r(), point.g(), point.b()})
                EXPECT_TRUE(channel >= 0 && channel <= 1) << filter->name().toStdString();
        }
        zqVertex outside(NAN, 1e9f, 1, 1, 1); // wild content must not read beyond a table
        filter->process(outside);
    }
}

static float hueOf(const zqVertex& point)
{
    float r = point.r(), g = point.g(), b = point.b(), h, s, v;
    zqColorUtil::rgb2hsv(r, g, b, h, s, v);
    return h;
}

TEST(ColorFade, SwingsBetweenTwoHues)
{
    zqFilterColorFade fade(false);
    fade.phase = 0.33f; // with the fixed offset, the swing is at its top in the middle
    fade.hueBase = 0.1f;
    fade.hueRange = 0.4f;
    fade.symmetricX = true;
    const struct
    {
        float x, hue;
    } cases[] = {{0, 0.5f}, {1, 0.1f}, {-1, 0.1f}, {0.5f, 0.3f}};
    for (const auto& c : cases) {
        zqVertex point(c.x, 0.7f, 0.2f, 0.8f, 0);
        fade.process(point);
        EXPECT_NEAR(hueOf(point), c.hue, 0.01f) << c.x;
        EXPECT_NEAR(zqFilterMath::vertColorMax(point), 0.8f, 1e-4f);
    }
}

TEST(ColorVolt, ShowsBrightnessAsHue)
{
    FilterColorVolt volt(true);
    for (const float light : {0.2f, 0.6f, 1.0f}) {
        zqVertex point(0, 0, light, light, light);
        volt.process(point);
        EXPECT_NEAR(hueOf(point), light / 2, 0.01f);
    }
    FilterColorVolt currents(false);
    zqVertex white(0.1f, 0.1f, 1, 1, 1);
    currents.process(white);
    EXPECT_EQ(white.g(), 1);
}
