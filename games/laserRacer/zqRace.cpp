#include "zqRace.h"

#include "zqDirections.h"

#include <algorithm>
#include <cmath>

using zqTavrin::zqBody;

static constexpr zqVec2 CarSize{0.16f, 0.1f};
static constexpr float PlayerInertia = 20; ///< so that a tap on a key doesn't spin the car
static constexpr int PlacesBetweenCars = 10; ///< at the start
/// How far left of the middle each drives, or they would push each other into walls. The player starts in the middle.
static constexpr std::array<float, zqRace::Cars> Lanes{0, 0.2f, -0.14f, -0.28f};
static constexpr int LookAhead = 10; ///< places; the nearer their aim, the slower they drive

static constexpr float TurnForce = 10;
static constexpr float TurnLever = -0.5f;
static constexpr float MotorForce = 40;
static constexpr float BrakeForce = 20;

static constexpr float SlowSpeed = 0.8f;
static constexpr int Patience = 30; ///< steps
static constexpr int BackSteps = 20;

static constexpr int LongestWait = 90 * 30; ///< steps, for those behind the winner

zqRace::zqRace(float difficulty)
    : m_track(difficulty)
{
    addWalls();
    for (int car = 0; car < Cars; ++car) {
        Racer& racer = m_racers[size_t(car)];
        racer.place = racer.progress = -car * PlacesBetweenCars;
        m_physics.addBody({CarSize, 10, car == 0 ? PlayerInertia : 1}, onLane(car, racer.place),
            m_track.direction(racer.place).toRadians());
    }
}

void zqRace::addWalls()
{
    std::vector<zqVec2> left;
    std::vector<zqVec2> right;
    for (const auto& point : m_track.leftEdge())
        left.push_back(point.position);
    for (const auto& point : m_track.rightEdge())
        right.push_back(point.position);
    std::reverse(right.begin(), right.end());
    m_physics.addWall(left);
    m_physics.addWall(right);
}

void zqRace::step(const Controls& player)
{
    ++m_steps;
    drive(player);
    for (int car = 1; car < Cars; ++car)
        follow(car);
    m_physics.update(StepSeconds);
    for (int car = 0; car < Cars; ++car)
        updateStanding(car);
}

void zqRace::drive(const Controls& controls)
{
    zqBody& car = m_physics.body(0);
    car.applyForce(leftOf(car.heading()) * (-controls.turn * TurnForce), TurnLever);
    car.applyForce(car.heading() * (controls.accelerate * MotorForce - controls.brake * BrakeForce));
}

zqVec2 zqRace::onLane(int car, int place) const
{
    return m_track.pos(place) + leftOf(m_track.direction(place)) * Lanes[size_t(car)];
}

/// Cars that have wedged each other in at a wall back off, one after the other.
void zqRace::follow(int car)
{
    Racer& racer = m_racers[size_t(car)];
    zqBody& body = m_physics.body(size_t(car));
    if (racer.backSteps > 0) {
        --racer.backSteps;
        body.applyForce(body.heading() * -MotorForce);
        return;
    }
    racer.slowSteps = body.velocity().magnitude() < SlowSpeed ? racer.slowSteps + 1 : 0;
    if (racer.slowSteps > car * Patience) {
        racer.slowSteps = 0;
        racer.backSteps = BackSteps;
    }
    body.follow(onLane(car, racer.place + LookAhead));
}

void zqRace::updateStanding(int car)
{
    Racer& racer = m_racers[size_t(car)];
    const int place = m_track.nearestPlace(m_physics.body(size_t(car)).position(), racer.place);
    racer.progress += place - racer.place;
    racer.place = place;
    if (isThrough(car) || racer.progress < (racer.laps + 1) * zqLaserRacerTrack::Places)
        return;
    const float seconds = float(m_steps - racer.lapStart) * StepSeconds;
    racer.lapStart = m_steps;
    Result& result = racer.result;
    result.bestLap = result.bestLap > 0 ? std::min(result.bestLap, seconds) : seconds;
    if (++racer.laps < Laps)
        return;
    result.seconds = float(m_steps) * StepSeconds;
    result.placing = m_through++;
    if (m_through == 1)
        m_winnerSteps = m_steps;
}

bool zqRace::isOver() const
{
    return m_through == Cars || (m_through > 0 && m_steps - m_winnerSteps > LongestWait);
}

int zqRace::lap() const
{
    return std::min(m_racers[0].laps + 1, Laps);
}

zqRace::Results zqRace::results() const
{
    Results results;
    for (size_t car = 0; car < Cars; ++car) {
        results[car] = m_racers[car].result;
        if (!isThrough(int(car)))
            results[car].placing
                = m_through + int(std::count_if(m_racers.begin(), m_racers.end(), [&](const Racer& other) {
                      return other.result.seconds <= 0 && other.progress > m_racers[car].progress;
                  }));
    }
    return results;
}
