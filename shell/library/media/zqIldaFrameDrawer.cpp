#include "zqIldaFrameDrawer.h"

#include "zqRendererOpenlase.h"

#include <algorithm>
#include <cmath>

static constexpr int SteadyFps = 30; ///< from which on a show flickers little
static constexpr float CrowdedFlatness = 4e-6f; ///< the beam may miss a crowded frame's lines by 0.002
static constexpr float UsualDensity = 30; ///< points a laser unit
static constexpr float LongJump = 0.5f; ///< in the dark, after which the mirrors need their whole rest

static bool isLit(const OLPoint& point)
{
    return (point.color & 0xFFFFFF) != 0;
}

static float wayBetween(const OLPoint& a, const OLPoint& b)
{
    return std::hypot(b.x - a.x, b.y - a.y);
}

/// What part of a frame's rests there is time for beside its ways.
static float partOfRests(const std::vector<OLPoint>& frame, int longest)
{
    float moving = 0;
    float resting = 0;
    for (size_t i = 1; i < frame.size(); ++i) {
        const float way = wayBetween(frame[i - 1], frame[i]);
        const bool isSwitch = isLit(frame[i - 1]) != isLit(frame[i]);
        moving += way * UsualDensity + (isSwitch ? 1.0f : 0.0f);
        resting += way > 0 ? 0.0f : 1.0f;
    }
    return std::clamp((float(longest) - moving) / std::max(resting, 1.0f), 0.0f, 1.0f);
}

/// Takes away from the points that only hold the beam where it is: a frame of many short strokes hardly has others.
static std::vector<OLPoint> withShorterRests(const std::vector<OLPoint>& frame, float part)
{
    std::vector<OLPoint> result;
    result.reserve(frame.size());
    float jump = 0; // the way in the dark up to here
    for (size_t i = 0, end = 0; i < frame.size(); i = end) {
        const bool isOn = isLit(frame[i]);
        const auto leaves = [&](const OLPoint& next) {
            return isLit(next) != isOn || wayBetween(frame[i], next) > 0;
        };
        end = size_t(std::find_if(frame.begin() + long(i), frame.end(), leaves) - frame.begin());
        const float way = i > 0 ? wayBetween(frame[i - 1], frame[i]) : 0;
        jump = isOn ? 0 : jump + way;

        // A line begins at a lit point; without one its first piece would stay dark.
        const bool isStart = isOn && (i == 0 || !isLit(frame[i - 1]));
        const size_t least = way > 0 || isStart ? 1 : 0;
        const float rest = float(end - i - least) * std::clamp(jump / LongJump, part, 1.0f);
        result.insert(result.end(), frame.begin() + long(i), frame.begin() + long(i + least) + std::lround(rest));
    }
    return result;
}

static void drawPoints(zqRendererOpenlase* renderer, const std::vector<OLPoint>& points)
{
    renderer->begin(OL_LINESTRIP);
    for (const OLPoint& point : points)
        renderer->vertex(point.x, point.y, point.color);
    renderer->end();
}

void zqIldaFrameDrawer::draw(zqRendererOpenlase* renderer, const std::vector<OLPoint>& frame)
{
    renderer->setFrameModes(zqRendererOpenlase::SkipStillDimming | zqRendererOpenlase::SkipSpeedLimit);
    const int longest = renderer->rate() / SteadyFps;
    const bool isCrowded = frame.size() > size_t(longest) * 5 / 4;
    if (!isCrowded)
        return drawPoints(renderer, frame);

    OLRenderParams asked = renderer->renderParams();
    if (asked.max_framelen == 0)
        asked.max_framelen = longest; // it holds for the whole frame
    OLRenderParams params = asked;
    params.on_speed /= 2; // time that is left becomes light
    params.flatness = CrowdedFlatness;
    params.render_flags |= OL_RENDER_SMOOTH;
    renderer->setRenderParams(&params);
    drawPoints(renderer, withShorterRests(frame, partOfRests(frame, longest)));
    renderer->setRenderParams(&asked);
}
