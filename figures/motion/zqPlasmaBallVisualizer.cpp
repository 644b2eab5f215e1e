#include "zqPlasmaBallVisualizer.h"

#include "SceneCamera.h"
#include "zqColorUtil.h"
#include "zqLoudness.h"
#include "zqMaths.h"
#include "zqMusic.h"

#include <algorithm>
#include <cmath>

static constexpr float InnerRadius = 0.25f;
static constexpr float Rim = 0.95f;
static constexpr unsigned GlassColor = 0x333333;
static constexpr float LongestStay = 0.5f; ///< seconds of a bolt at its place
static constexpr float JagsSeconds = 0.1f; ///< from one shape to the next
static constexpr float StrongestBolt = 0.6f;
static constexpr float LeastJag = 0.1f; ///< a weaker one leaves its piece of a bolt straight
static constexpr float PlasmaBallHueSpeed = 5; ///< steps a frame

zqPlasmaBallVisualizer::zqPlasmaBallVisualizer()
{
    m_is3d = true;
    m_scan.cornerDwell = 1;
    for (Bolt& bolt : m_bolts)
        bolt.age = LongestStay;
}

void zqPlasmaBallVisualizer::onUpdate(zqSoundData*, float)
{
    m_strength = StrongestBolt * zqMaths::normLog(zqLoudness::of(m_music).full(), 1.0f / 3);
    strike(m_music.fastPulse);
}

void zqPlasmaBallVisualizer::strike(float beat)
{
    if (beat > 0.85f && m_isArmed) {
        m_isArmed = false;
        m_isStriking = true;
        const float place = randRange(0, 1);
        for (Bolt& bolt : m_bolts) {
            bolt.place = place;
            bolt.age = LongestStay; // it leaves as soon as it may
        }
    }
    m_isArmed = m_isArmed || beat < 0.25f;
    m_isStriking = m_isStriking && beat >= 0.5f;
}

void zqPlasmaBallVisualizer::draw()
{
    const SceneCamera camera(m_renderer, SceneCamera::scaleForView(60), 2.1f);
    m_hue = std::fmod(m_hue + PlasmaBallHueSpeed * pace(), float(zqColorUtil::WheelSteps));
    const float size = 1 + 0.05f * m_music.fastPulse;
    drawLine(72, [&](float way) {
        const float angle = (way + m_bolts[0].place) * zqMaths::TwoPi; // its seam hides where a bolt ends
        return Vertex{{size * std::cos(angle), size * std::sin(angle), 0}, GlassColor};
    });

    m_sinceJags += seconds();
    const bool isDue = m_sinceJags > JagsSeconds;
    if (isDue)
        m_sinceJags = 0;
    for (Bolt& bolt : m_bolts) {
        if (isDue)
            writhe(bolt);
        bolt.age += seconds();
        if (!m_isStriking && bolt.age > LongestStay) {
            bolt.place = randRange(0, 1);
            bolt.age = randRange(0, LongestStay);
        }
        drawBolt(bolt, size);
    }
}

/// Halves the bolt again and again, and puts each middle aside, half as far each time, as long as that is far enough.
void zqPlasmaBallVisualizer::writhe(Bolt& bolt)
{
    bolt.jags = bolt.nextJags;
    Jags& jags = bolt.nextJags;
    float part = 1;
    for (int step = Pieces / 2; step > 0; step /= 2, part /= 2) {
        const float aside = part * m_strength < LeastJag ? 0 : part / 2;
        for (int i = step; i < Pieces; i += 2 * step)
            jags[i] = (jags[i - step] + jags[i + step]) * 0.5f
                + zqVec3(randRange(-aside, aside), randRange(-aside, aside), randRange(-aside, aside));
    }
}

void zqPlasmaBallVisualizer::drawBolt(const Bolt& bolt, float size)
{
    const float angle = bolt.place * zqMaths::TwoPi;
    const zqVec3 direction{std::cos(angle), std::sin(angle), 0};
    const unsigned color = zqColorUtil::wheel(int(bolt.place * zqColorUtil::WheelSteps + m_hue));
    const float progress = std::min(1.0f, m_sinceJags / JagsSeconds);
    drawLine(Pieces, [&](float way) {
        const auto i = size_t(std::lround(way * Pieces));
        const zqVec3 jag = bolt.jags[i] * (1 - progress) + bolt.nextJags[i] * progress;
        return Vertex{(direction * zqColorUtil::lerpF(InnerRadius, Rim, way) + jag * m_strength) * size, color};
    });
}
