#pragma once

#include "zqArcadeEngine.h"
#include "zqCannon.h"
#include "zqColorWave.h"
#include "zqPegsGameElement.h"

/// Rules and picture of "Vorud Eru": the cannon, the ball's way down, what it hits, levels and score.
class zqPegsVisualizer : public zqArcadeEngine
{
    Q_OBJECT
public:
    zqPegsVisualizer();

protected:
    struct Ball
    {
        zqVec2 position;
        zqVec2 velocity; ///< a step
    };
    struct Match
    {
        zqCannon cannon{{0, 0.95f}, -3, -0.13f};
        zqColorWave wave{zqPegsGameElement::FirstColor};
        std::vector<zqPegsGameElement> pegs;
        int detail = 0; ///< of all of them, until the last one that was hit is gone
        bool isFlying = false;
        Ball ball;
        int bonusHits = 0; ///< left to this shot: red and bright pegs that still count
        int note = 0; ///< of the next hit
        bool hasChimed = false; ///< for a red peg of the last shot, whose pegs now go in silence
        int burstSteps = 0; ///< left of the last burst
        int level = 1;
        int destroyed = 0; ///< in this level
        int score = 0;
    };

    void load() override;
    void startMatch() override;
    void onGamePlay() override;
    void step() override;
    void drawField(float seconds) override;
    QString scoreText() const override;

    Match m_match;

private:
    enum Sound
    {
        IntroSound,
        LevelBeginSound,
        LevelClearSound,
        ShootSound,
        DestroySound,
        ChimesSound,
        NoteSound ///< the first of several, the highest
    };

    void announceLevel();
    void endLevel();

    void shoot();
    void fly();
    void bounce(zqPegsGameElement& peg, const zqVec2& before);
    bool scoreHit(zqPegsGameElement& peg);
    void soundNote();
    void endShot();
    void removePegs();
    void burst(const zqVec2& place);

    void chooseDetail();
    void drawPeg(const zqPegsGameElement& peg);
    int detailNearBall(const zqVec2& place) const;

    zqVectorImages m_images;
};
