#pragma once

#include "zqArcadeEngine.h"
#include "zqBubbleShootField.h"
#include "zqCannon.h"
#include "zqColorWave.h"

/// Rules and picture of "Durazi-Zezu": shots, levels and score. What the shots hit is the field's.
class zqBubbleShootVisualizer : public zqArcadeEngine
{
    Q_OBJECT
public:
    zqBubbleShootVisualizer();

protected:
    enum Stage
    {
        Aiming,
        Flying,
        Popping, ///< what was hit, then what hung on it
        Sinking
    };
    struct Shot
    {
        int color = 0;
        zqVec2 position;
        zqVec2 velocity; ///< a step
    };
    struct Match
    {
        zqBubbleShootField field;
        zqCannon cannon{{0, -0.95f}, 0.13f, 3};
        zqColorWave wave;
        Stage stage = Aiming;
        Shot shot;
        int loaded = 0; ///< colour of the next shot
        int level = 1;
        int popped = 0; ///< in this level
        int untilSinking = 0; ///< steps
        int chain = 0; ///< bubbles that the last shot brought down
        bool hasCombo = false, hasBigCombo = false; ///< sounded for it
        int score = 0;
    };

    void startMatch() override;
    void step() override;
    void drawField(float seconds) override;
    QString scoreText() const override;

    Match m_match;

private:
    enum Sound
    {
        IntroSound,
        BubbleSound, ///< the first of several
        ComboSound = BubbleSound + 5,
        BigComboSound,
        LevelClearSound,
        GameOverSound
    };

    int goal() const;
    int ceiling() const;
    void announceLevel();
    void beginLevel();
    void endLevel();
    void loseMatch();

    void shoot();
    void fly();
    void land();
    void addToChain(int bubbles);
    void soundCombo();
    void finishShot();
    void lowerField();
    void moveField();
    void soundBubble();

    void drawCannon();
};
