#include "zqPod2Visualizer.h"

#include "AudioBlock.h"
#include "zqClamp.h"
#include "zqColorUtil.h"
#include "zqFollow.h"
#include "zqMaths.h"
#include "zqMusic.h"

#include <algorithm>
#include <cmath>

static constexpr zqVec3 Arms[] = {{1, 0, 0}, {-1, 0, 0}, {0, 1, 0}, {0, -1, 0}, {0, 0, 1}, {0, 0, -1}};
static constexpr float IdleTurn = 0.06f; ///< turns a second
static constexpr float ChoiceSeconds = 0.3f; ///< in which the figure follows a choice
static constexpr float IdleFan = 0.5f; ///< fans a second

void zqPod2Visualizer::onUpdate(zqSoundData*, float seconds)
{
    const auto& shares = m_music.styles;
    const float slow = m_music.tempo40.confidence;
    const float fast = m_music.tempo117.confidence;
    const float rate = m_music.tempo40.step;
    const struct
    {
        float input; // what is chosen by
        float trigger; // what starts the change, weak from `low` on and hard from `high` on
        float low, middle, high;
        float speed;
    } rules[Choices] = {
        {1.75f * fast, m_music.rhythm, 0.31f, 0.83f, 1.11f, 2 * rate},
        {2.25f * slow, m_music.rhythm, 0.41f, 0.93f, 1.11f, rate},
        {shares[6], m_music.rhythm, 0.31f, 0.73f, 0.83f, 2 * rate},
        {shares[11], m_music.rhythm, 0.55f, 0.83f, 0.93f, 2 * rate},
        {2.5f * shares[8], m_music.rhythm, 0.31f, 0.85f, 0.92f, 4 * rate},
        {0.99f * shares[10], m_music.fresh, 0.45f, 0.68f, 0.78f, 2 * rate},
        {0.9f * slow, m_music.rhythm, 0.25f, 0.84f, 0.94f, rate / 2},
        {(0.1f + fast) / (fast + slow + 0.2f), m_music.rhythm, 0.61f, 0.96f, 1.11f, rate / 2},
    };
    for (int i = 0; i < Choices; ++i) {
        const auto& rule = rules[i];
        m_choices[i].process(rule.input, 2, rule.trigger, rule.low, rule.middle, rule.high, rule.speed);
        follow(m_shown[i], m_choices[i].value, seconds, ChoiceSeconds);
    }
}

zqTurn zqPod2Visualizer::poseOf(const Angles& angles) const
{
    return zqTurn().turnedX(angles[0]).turnedZ(angles[2]).turnedY(angles[1]);
}

/// Each axis either jerks forward with the beat or drifts. In silence the arms stand still, and the fans close.
void zqPod2Visualizer::turnArms()
{
    constexpr float Drift = 1.0f / 16; ///< turns a beat
    const zqMusic::Tempo& fast = m_music.tempo117;
    const zqMusic::Tempo& slow = m_music.tempo40;
    const float blocks = AudioBlock::BlocksPerSecond * seconds();
    const float idleTurn = idle() * IdleTurn * seconds();
    float turns[] = {idleTurn, idleTurn};
    float fan = (0.5f + 0.5f * chosen(FastFan)) * fast.step * blocks;
    if (!m_music.hasHeardMusic) {
        fan = IdleFan * seconds();
    } else if (!m_music.isSilent) {
        const float jerk = clamp01(2 * fast.pulse - 1);
        turns[0] = zqColorUtil::lerpF(-Drift, jerk, chosen(FastTurn)) * fast.step * blocks;
        turns[1] = zqColorUtil::lerpF(Drift, slow.phase, chosen(SlowTurn)) * slow.step * blocks;
    }
    for (int axis = 0; axis < 2; ++axis)
        angleIncrement(m_turned[axis], turns[axis] * zqMaths::TwoPi);
    m_turned[2] = m_music.tempo20.phase * zqMaths::TwoPi;
    turnTo(m_turned, fan);
}

float zqPod2Visualizer::armLength() const
{
    const float steady = zqColorUtil::lerpF(0.125f, 0.5f, chosen(LongArms));
    const float punch = 0.25f + 0.66f * m_music.warm;
    return zqColorUtil::lerpF(punch, steady, chosen(SteadyLength));
}

/// On a fan from its dark end at 0: a colour that pales and returns, or waves of two colours.
unsigned zqPod2Visualizer::colorAt(float place) const
{
    const float pale = 0.5f + 0.5f * std::cos(m_music.reactor3.walkPhase * zqMaths::TwoPi);
    const float phase = 2 * place + 0.5f + m_music.reactor2.walkPhase;
    const float wave = std::pow(0.5f - 0.5f * std::cos(phase * zqMaths::TwoPi), 2.0f);
    const unsigned plain = zqColorUtil::mix(m_first, 0xFFFFFF, pale);
    const unsigned waved = zqColorUtil::mix(m_first, zqColorUtil::shaded(m_second, 1 - m_music.reactor4.signal), wave);
    return zqColorUtil::shaded(zqColorUtil::mix(plain, waved, chosen(Waves)), 1 - place);
}

void zqPod2Visualizer::draw()
{
    turnArms();
    m_first = zqColorUtil::colorHSV(90 * chosen(FirstHue), 1, 1);
    m_second = zqColorUtil::colorHSV(90 * chosen(SecondHue) + 180, 1, 1);
    const float length = armLength();
    for (const zqVec3& arm : Arms)
        drawFan(arm, length, {0, m_second}, [this](float age) { return colorAt(1 - age); });
}
