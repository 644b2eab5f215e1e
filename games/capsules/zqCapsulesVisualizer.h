#pragma once

#include "zqArcadeEngine.h"
#include "zqCapsulesBottle.h"

#include <deque>

/// Rules and picture of "Dr. Rovovod": the capsule that the player steers, levels and score. What has landed is the
/// bottle's.
class zqCapsulesVisualizer : public zqArcadeEngine
{
    Q_OBJECT
public:
    zqCapsulesVisualizer();

protected:
    enum Stage
    {
        Steering,
        Bursting,
        Settling
    };
    struct Capsule
    {
        zqCell cell{zqCapsulesBottle::NeckLeft, zqCapsulesBottle::BellyRows + 1}; ///< of its first half
        int turns = 0; ///< quarters, clockwise; at 0 the second half lies to the right

        zqCell way() const; ///< to the second half
        float angle() const { return -float(turns) * zqMaths::Pi / 2; }
    };
    struct Match
    {
        zqCapsulesBottle bottle;
        Stage stage = Steering;
        int level = 0;
        int score = 0;
        bool hasBottle = false; ///< filled for this level
        int glassSteps = 0; ///< since it lit up; its colours run with them
        bool hasCapsule = false;
        Capsule capsule;
        int colors[2] = {}; ///< of its halves
        int untilFall = zqCapsulesBottle::FallSteps; ///< steps
    };

    void load() override { m_images.load(":/capsules/pictures.txt"); }
    void onGamePlay() override;
    void startMatch() override;
    void step() override;
    void drawField(float seconds) override;
    QString scoreText() const override;

    Match m_match;

private:
    enum Sound
    {
        IntroSound,
        LevelBeginSound,
        LevelCompleteSound,
        GameOverSound,
        TurnSound,
        FallSound,
        PushSound,
        LeftSound,
        RightSound,
        LandSound,
        PopSound
    };

    struct Spark
    {
        zqVec2 place;
        zqVec2 velocity; ///< a second
        unsigned color;
        float seconds; ///< left
    };

    void beginLevel();
    void fillBottle();
    void countDown();
    void removeBottle();
    void endLevel();
    void bringCapsule();
    bool move(const Capsule& next, Sound sound);
    void land();
    void breakRuns();
    void burst();
    void scatterSparks(const zqVec2& place);
    void runOn(float seconds);

    int usualDetail() const;
    void drawGlass();
    void drawPieces();
    void drawPiece(zqCell cell, const zqCapsulesBottle::Piece& piece, int detail);
    void drawCapsule();
    void drawSparks();

    zqVectorImages m_images;
    float m_idleSeconds = 0; ///< since the last step behind the title
    std::deque<Spark> m_sparks; ///< the oldest first
    size_t m_sparkColor = 0; ///< of the next one, on the colour wheel
};
