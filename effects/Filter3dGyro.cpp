#include "Filter3dGyro.h"

#include "Filter3dGlobe.h"
#include "zqMaths.h"
#include "zqRandomGenerator.h"

#include <algorithm>
#include <cmath>

static constexpr float GyroBpmA = 24;
static constexpr float GyroBpmB = 33;
static constexpr float GyroLively = 0.6f;
static constexpr float GyroSize = 0.75f;
static constexpr float Wobble = 0.25f;
static constexpr float TurnsPerBeat = 0.25f;

Filter3dGyro::Filter3dGyro(bool variantB)
    : m_isB(variantB)
    , m_eye(Filter3dGlobe::eye(variantB))
{
    m_beat.wrapLimit = 2;
}

void Filter3dGyro::advance(float seconds, const zqMusic& music)
{
    const bool isLively = music.isLively(GyroLively);
    const float beats = beatRate(m_isB ? GyroBpmB : GyroBpmA);
    m_beat.rate = m_isB ? 2 * beats : beats;
    m_beat.wrapAtOne = isLively;
    m_beat.update(seconds);
    if (m_beat.pulsed) {
        Axis& axis = nextAxis(isLively);
        axis.isTurning = !axis.isTurning;
        if (axis.speed == 0)
            axis.speed = beats * TurnsPerBeat * (isLively || m_isB ? 2 : 1) * zqMaths::rndSign();
    }
    for (Axis& axis : m_axes)
        axis.turnOn(seconds);
    m_wobbleX.update(seconds);
    m_wobbleY.update(seconds);
    m_shiftX = Wobble * zqFilterMath::cosine(m_wobbleX.phase - 0.25f);
    m_shiftY = Wobble * zqFilterMath::cosine(m_wobbleY.phase - 0.25f);
}

/// One that shall stop does so where the picture lies flat: from the side it would be a line for many beats.
void Filter3dGyro::Axis::turnOn(float seconds)
{
    const float next = angle + speed * seconds;
    const bool isFlat = std::floor(2 * next) != std::floor(2 * angle);
    if (!isTurning && isFlat) {
        angle = std::round(2 * next) / 2;
        speed = 0;
    } else {
        angle = next;
    }
    angle = zqFilterMath::cycle01(angle);
    turn = zqFilterMath::Rotation(angle);
}

/// The axis to start or to stop. A single turning axis goes on; quiet music doesn't start a third.
Filter3dGyro::Axis& Filter3dGyro::nextAxis(bool isLively)
{
    const auto turns = [](const Axis& axis) {
        return axis.isTurning;
    };
    const auto turning = std::count_if(m_axes.begin(), m_axes.end(), turns);
    const size_t i = size_t(zqRandomGenerator::instance()->generate(0, 2));
    const bool another = turns(m_axes[i]) ? turning <= 1 : turning >= 2 && !isLively;
    return m_axes[another ? (i + 1) % 3 : i];
}

void Filter3dGyro::apply(zqVertex& point)
{
    float x = GyroSize * point.x();
    float y = GyroSize * point.y();
    float z = 0;
    m_axes[0].turn.apply(y, z);
    m_axes[1].turn.apply(z, x);
    m_axes[2].turn.apply(z, y);
    m_eye.apply(point, x + m_shiftX, y + m_shiftY, z);
}
