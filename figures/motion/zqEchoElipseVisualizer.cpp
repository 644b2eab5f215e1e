#include "zqEchoElipseVisualizer.h"

#include "SceneCamera.h"
#include "zqColorUtil.h"
#include "zqMaths.h"
#include "zqMusic.h"
#include "zqSoundData.h"
#include "zqTurn.h"

#include <cmath>

/// How a ring answers the music.
struct Ring
{
    float swell; ///< of its size, with the bass
    float leap; ///< to the viewer, with the beat
};
static constexpr Ring Rings[]
    = {{0, 0}, {1.0f / 6, 0.25f}, {-1.0f / 6, -0.25f}, {1.0f / 4, 0.5f}, {-1.0f / 4, -0.5f}, {1.0f / 2, 1}};

static constexpr int EchoElipsePieces = 110;
static constexpr float Size = 0.5f;
static constexpr float Leap = 0.43f; ///< by the radius
static constexpr float Dimming = 0.1f; ///< from ring to ring
static constexpr float Delay = 0.005f; ///< share of the tumble by which a ring lies behind the one before it
static constexpr float ShortestTumble = 0.1f; ///< radians
static constexpr float LongestTumble = 16;

zqEchoElipseVisualizer::zqEchoElipseVisualizer()
{
    m_is3d = true;
    m_scan.isOrdered = false;
}

void zqEchoElipseVisualizer::onUpdate(zqSoundData* sound, float seconds)
{
    constexpr int Slices = 16;
    float sum = 0;
    for (int i = 0; i < Slices / 2; ++i)
        sum += sound->powerAt(i, Slices);
    m_bass.update(15.0f / 64 * sum, seconds);
}

void zqEchoElipseVisualizer::draw()
{
    const SceneCamera camera(m_renderer, SceneCamera::scaleForView(60), 2.1f);
    turn(m_hurry);
    m_hue = std::fmod(m_hue + pace(), float(zqColorUtil::WheelSteps));

    const float growth = (1 - std::cos(m_hurry.value)) / 2;
    const float longest = ShortestTumble * std::pow(LongestTumble / ShortestTumble, growth);
    for (int i = 0; i < int(std::size(Rings)); ++i) {
        const Ring& ring = Rings[i];
        const float tumble = longest * (1 - Delay * float(i));
        const zqTurn pose = zqTurn().turnedX(0.73f * tumble).turnedY(0.8f * tumble).turnedZ(0.1f * tumble);
        const float radius = Size * (1 + ring.swell * m_bass.value());
        const float depth = Leap * ring.leap * m_music.fastPulse * radius;
        const unsigned color = zqColorUtil::shaded(zqColorUtil::wheel(int(m_hue)), Dimming * float(i));
        drawLine(EchoElipsePieces, [&](float way) {
            const float angle
                = way * zqMaths::TwoPi + float(i); // apart, for the beam leaves a spot where a ring closes
            return Vertex{pose({radius * std::cos(angle), radius * std::sin(angle), depth}), color};
        });
    }
}
