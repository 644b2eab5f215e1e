#pragma once

#include "zqArcadeEngine.h"
#include "zqBirdFlightPlayer.h"

/// Rules and picture of "Zozid Ozev". A bird that is out of energy sees its score turn round once, and goes on with the
/// same level.
class zqBirdFlightVisualizer : public zqArcadeEngine
{
    Q_OBJECT
public:
    zqBirdFlightVisualizer();

protected:
    struct Pipe
    {
        bool hangs; ///< from the top; the others stand
        float end = 0; ///< height of its free end
        bool dead = false;

        void shorten(float limit);
    };
    struct Pair
    {
        float x = 0; ///< left edge
        float width = 0.3f;
        Pipe pipes[2] = {{true}, {false}};
        bool isPassed = false; ///< or nothing to pass

        zqRect box(const Pipe& pipe) const;
    };
    struct Thing
    {
        bool isThere = false;
        zqVec2 middle = {};
    };
    enum Stage
    {
        Flying,
        Freezing, ///< out of energy
        Turning ///< with the score
    };
    struct Match
    {
        zqBirdFlightPlayer bird;
        int key = 0; ///< that flapped last
        int score = 0;
        int level = 1;
        int pairsLeft = 0; ///< to come in this level
        int scheme = 0; ///< of colours
        std::vector<unsigned> colors; ///< along the pipes
        bool areColorsRunning = false; ///< while the bird is invincible
        float smallestGap = 0, largestGap = 0, gapShift = 0; ///< of the level
        float gapBottom = 0, gapSize = 0; ///< the newest
        std::vector<Pair> pairs;
        Thing box; ///< with a power
        int untilBox = 700; ///< steps
        Thing sonar;
        Stage stage = Flying;
        int stageSteps = 0; ///< left
    };

    void load() override { m_images.load(":/birdFlight/pictures.txt"); }
    void startMatch() override;
    void onGamePause() override;
    void step() override;
    void drawField(float seconds) override;
    QString scoreText() const override;

    void beginLevel();

    Match m_match;

private:
    enum Sound
    {
        TweetASound,
        TweetBSound,
        TweetCSound,
        InvincibilitySound
    };

    void enterLevel();
    void placePair(Pair& pair, float x, bool isEmpty);
    void flyOn(bool flaps);
    void movePairs();
    void passPair(Pair& pair);
    void usePower();
    void moveSonar();
    void touchPipes();
    void endFlight();
    void moveBox();
    void takeBox();

    const std::vector<unsigned>& colors() const;
    void drawBird(float part) const;
    void drawPower(const zqVec2& bird) const;
    void drawPair(const Pair& pair, float x) const;

    zqVectorImages m_images;
    zqGameLabel m_scoreLabel;
    float m_seconds = 0; ///< of running colours
};
