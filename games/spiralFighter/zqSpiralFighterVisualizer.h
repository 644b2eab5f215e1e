#pragma once

#include "zqArcadeEngine.h"
#include "zqTurret.h"

/// Rules and picture of "Dezare Zadurer". Each petal of the flower is a line of shots. Bugs that are hit let new petals
/// grow, a bug that gets to the middle eats one, and without petals the match is over.
class zqSpiralFighterVisualizer : public zqArcadeEngine
{
    Q_OBJECT
public:
    zqSpiralFighterVisualizer();

protected:
    struct Shot
    {
        float angle;
        float distance; ///< from the middle
        float turn; ///< of the angle, a step
        bool isFirst; ///< no line leads to the shot before
        bool dead = false; ///< a gap in the line, until it has faded

        zqVec2 place(float ahead = 0) const;
    };
    using Petal = std::vector<Shot>; ///< the oldest shot first
    struct Bug
    {
        float angle;
        float distance;
        bool dead = false;
    };
    struct Match
    {
        int hits = 0;
        int burst = 0; ///< steps that the cannon goes on firing
        float sap = 1; ///< used up by firing; the heart shows it
        float turn = 0; ///< of the next shot: the cannon's, which it takes over little by little
        bool wasFiring = false;
        zqTurret cannon;
        zqRaid raid;
        std::vector<Petal> petals{3};
        std::vector<Bug> bugs;

        float bugSpeed() const { return 0.0075f + 0.0001f * float(hits); }
    };

    void startMatch() override;
    void step() override;
    void drawField(float seconds) override;
    QString scoreText() const override { return QString::number(10 * m_match.hits); }

    Match m_match;

private:
    enum Sound
    {
        FireSound,
        HitSound,
        CurlSound,
        GrowSound,
        LoseSound
    };

    void fire();
    void curlBack();
    void moveShots();
    void moveBugs();
    bool isHit(const zqVec2& bug);
    void hit(Bug& bug);
    void losePetal();

    void drawPetal(const Petal& petal);
    void drawBug(const Bug& bug);

    float m_seconds = 0; ///< of running colours
};
