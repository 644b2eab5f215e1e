#pragma once

#include "zqLaserRacerTrack.h"
#include "zqPhysicsEngine.h"

#include <array>

/// Four cars on a course of their own. The first is the player's, the others follow the road by themselves.
class zqRace
{
public:
    static constexpr float StepSeconds = 1.0f / 30;
    static constexpr int Cars = 4;
    static constexpr int Laps = 4;

    /// How a car is driven.
    struct Controls
    {
        float turn = 0; ///< -1 right to 1 left
        float accelerate = 0; ///< 0 to 1
        float brake = 0;
    };
    struct Result
    {
        float seconds = 0; ///< 0 for a car that was still driving at the end
        float bestLap = 0; ///< seconds, 0 without one
        int placing = 0; ///< 0 for the first
    };
    using Results = std::array<Result, Cars>;

    explicit zqRace(float difficulty);

    void step(const Controls& player);

    /// All are through, or it is long enough since the first one was.
    bool isOver() const;
    /// Only of a race that is over.
    Results results() const;
    /// The lap that the player drives, from 1.
    int lap() const;

    const zqLaserRacerTrack& track() const { return m_track; }
    const zqTavrin::zqBody& car(int i) const { return m_physics.body(size_t(i)); }

private:
    struct Racer
    {
        int place = 0; ///< on the course
        int progress = 0; ///< places since the start; driving back takes them away again
        int laps = 0;
        int lapStart = 0; ///< steps
        int slowSteps = 0; ///< in a row
        int backSteps = 0; ///< left to drive backwards
        Result result;
    };

    bool isThrough(int car) const { return m_racers[size_t(car)].result.seconds > 0; }
    void addWalls();
    void drive(const Controls& controls);
    zqVec2 onLane(int car, int place) const;
    void follow(int car);
    void updateStanding(int car);

    zqLaserRacerTrack m_track;
    zqTavrin::zqPhysicsEngine m_physics;
    std::array<Racer, Cars> m_racers;
    int m_steps = 0;
    int m_through = 0; ///< cars
    int m_winnerSteps = 0;
};
