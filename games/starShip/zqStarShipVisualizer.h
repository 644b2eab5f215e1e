#pragma once

#include "zqFieldShip.h"
#include "zqIntruders.h"
#include "zqOpenFieldEngine.h"

#include <array>

/// Rules and picture of "Vezizazi Rodaze". Every ten seconds a ship splits off from the player's and repeats these ten
/// seconds from then on, shots included. Raiders hunt the player's ship only, and faster and faster.
class zqStarShipVisualizer : public zqOpenFieldEngine
{
    Q_OBJECT
public:
    zqStarShipVisualizer();

protected:
    static constexpr size_t LapSteps = 300; ///< ten seconds

    struct Moment
    {
        zqVec2 position;
        float angle = 0;
        bool fires = false;
    };
    using Lap = std::array<Moment, LapSteps>;
    struct Raider
    {
        zqVec2 position, velocity;
        bool dead = false;
    };
    struct Shot
    {
        zqVec2 position, velocity;
        unsigned color;
        int steps = 0; ///< flown
        bool dead = false;
    };
    struct Match
    {
        int score = 0;
        int lives = 3;
        float raiderSpeed = 0.0045f;
        zqFieldShip ship;
        size_t now = 0; ///< in all laps
        Lap lap; ///< the player's last ten seconds
        std::vector<Lap> fleet; ///< the ships that repeat theirs, the oldest first
        zqIntruders intruders;
        std::vector<Raider> raiders;
        std::vector<Shot> shots;
    };

    void startMatch() override;
    void step() override;
    void drawField(float seconds) override;
    QString scoreText() const override { return QString::number(m_match.score); }

    Match m_match;

private:
    enum Sound
    {
        FireSound,
        JoinSound,
        HitSound,
        LostSound
    };

    void moveShip();
    void growFleet();
    void fire(const Moment& moment, unsigned color);
    void moveShots();
    void moveRaiders();
    void loseShip();

    void drawFleet();
    void drawShip(const Lap& lap, const zqVec2& position, unsigned color);
    void drawRaider(const Raider& raider);

    float m_seconds = 0; ///< of turning raiders
};
