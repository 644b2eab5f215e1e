#pragma once

#include "zqArcadeEngine.h"
#include "zqColorWave.h"
#include "zqJewelsBoard.h"

/// Rules and picture of "Rezavedar": the cursor, swaps, levels and score. What bursts and falls is the board's.
class zqJewelsVisualizer : public zqArcadeEngine
{
    Q_OBJECT
public:
    zqJewelsVisualizer();

protected:
    enum Stage
    {
        Choosing,
        Swapping,
        SwappingBack, ///< it made no line
        Bursting,
        Falling
    };
    struct Match
    {
        zqJewelsBoard board;
        zqColorWave wave;
        bool hasJewels = false; ///< from the beginning of a level to its end
        bool hasCursor = false; ///< since play began
        Stage stage = Choosing;
        zqCell cursor{1, 3};
        zqCell selected = Nowhere;
        zqCell swapped[2]; ///< that change places
        int untilSwapped = 0; ///< steps
        int level = 1;
        int runs = 0; ///< in this level
        int score = 0;
    };

    void load() override { m_images.load(":/jewels/pictures.txt"); }
    void startMatch() override;
    void step() override;
    void drawField(float seconds) override;
    QString scoreText() const override;

    Match m_match;

private:
    enum Sound
    {
        MusicSound,
        FireCreatedSound,
        FireExplodedSound,
        MatchSound,
        MoveSound,
        SelectedSound, ///< the first of several
        LevelClearSound = SelectedSound + 3,
        GameOverSound,
        StarCreatedSound,
        StarExplodedSound
    };
    static constexpr zqCell Nowhere{-10, -10};

    void announceLevel();
    void beginLevel();
    void endLevel();

    void moveCursor();
    void select();
    void startSwap(Stage stage);
    void finishSwap();
    bool breakRuns();
    void burst();
    void land();

    void drawJewels();
    void drawFire(const zqVec2& place, unsigned color);
    zqVec2 placeOf(zqCell cell) const;

    zqVectorImages m_images;
};
