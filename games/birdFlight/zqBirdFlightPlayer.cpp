#include "zqBirdFlightPlayer.h"

#include "zqMaths.h"

static constexpr float Gravity = 0.01f * zqBirdFlightPlayer::TimeScale;
static constexpr float FlapSpeed = 0.07f * zqBirdFlightPlayer::TimeScale;
static constexpr float JetGravity = Gravity / 2;
static constexpr float JetFlapSpeed = FlapSpeed * 0.75f;
static constexpr int StepsBeforeHover = 4;
static constexpr float Ceiling = 1 - zqBirdFlightPlayer::Radius;
static constexpr float WingTurn = 0.2f; ///< a step
static constexpr int RefillEnergy = 10;

static int durationOf(zqBirdFlightPlayer::Power power)
{
    constexpr int Steps[] = {0, 413, 250, 25, 150, 200, 0};
    return int(float(Steps[power]) / zqBirdFlightPlayer::TimeScale);
}

float zqBirdFlightPlayer::wingAngle() const
{
    return std::sin(m_wingPhase);
}

zqRect zqBirdFlightPlayer::box() const
{
    return {X - Radius, m_height - Radius, 2 * Radius, 2 * Radius};
}

void zqBirdFlightPlayer::step(bool flaps, bool isKeyHeld)
{
    if (m_power != None && --m_powerSteps <= 0)
        m_power = None;
    const bool hasJet = m_power == Jet;
    if (flaps)
        m_rise = hasJet ? JetFlapSpeed : FlapSpeed;
    m_hoverSteps = hasJet && isKeyHeld && !flaps ? m_hoverSteps + 1 : 0;
    if (m_hoverSteps > StepsBeforeHover) {
        m_rise = 0;
        return;
    }

    m_rise -= hasJet ? JetGravity : Gravity;
    m_height = std::min(m_height + m_rise, Ceiling);
    m_wingPhase = std::fmod(m_wingPhase + WingTurn, 2 * zqMaths::Pi);
    if (m_height < -Ceiling) {
        m_height = -Ceiling;
        m_rise = m_wingPhase = 0;
    }
}

float zqBirdFlightPlayer::energy() const
{
    return float(m_energy) / MostEnergy;
}

void zqBirdFlightPlayer::refresh()
{
    m_energy = MostEnergy;
}

bool zqBirdFlightPlayer::endure()
{
    if (m_energy == 0)
        return false;
    --m_energy;
    return true;
}

float zqBirdFlightPlayer::powerPart() const
{
    return m_power == None ? 0 : float(m_powerSteps) / float(m_powerDuration);
}

void zqBirdFlightPlayer::give(Power power)
{
    if (power == Energy) {
        m_energy = std::min(m_energy + RefillEnergy, MostEnergy);
        return;
    }
    m_power = power;
    m_powerSteps = m_powerDuration = durationOf(power);
}
