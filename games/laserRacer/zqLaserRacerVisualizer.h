#pragma once

#include "zqArcadeEngine.h"
#include "zqColourSpline.h"
#include "zqMenu.h"
#include "zqRace.h"

#include <future>
#include <memory>

/// Flow and picture of "Dovar Evero": a menu, single races and tournaments of four, each with a flight along the course
/// before it and tables after it. A race waits while the menu is open.
class zqLaserRacerVisualizer : public zqArcadeEngine
{
    Q_OBJECT
public:
    zqLaserRacerVisualizer();

protected:
    enum Stage
    {
        Title,
        Menu,
        Intro,
        Preview,
        Countdown,
        Racing,
        Tables
    };
    /// A puff of exhaust or a spark from a wall.
    struct Puff
    {
        zqVec2 position;
        zqVec2 velocity; ///< a second
        float age = 0; ///< seconds
        float lifetime = 0;
        bool isSpark = false;
        bool dead = false;
    };
    struct Match
    {
        Stage stage = Title;
        int steps = 0; ///< in this stage
        zqMenu menu;
        bool isCameraTurning = true;
        std::unique_ptr<zqRace> race; ///< the one that runs or waits
        Stage waiting = Racing; ///< where the race goes on after the menu
        int raceSteps = 0; ///< since its countdown began
        bool isTournament = false;
        std::vector<zqRace::Results> results; ///< of each race so far
        std::vector<Puff> puffs;
        int quietSteps = 0; ///< since the last sound
        int burning = 0; ///< steps that the road still burns after a crash
        int freezing = 0; ///< the same after a start
    };

    void load() override;
    void startMatch() override;
    void step() override;
    void drawField(float seconds) override;
    bool needsCountdown() const override { return m_match.stage == Racing; }

    Match m_match;

private:
    enum Sound
    {
        Revving,
        Accelerate1,
        Crash1 = Accelerate1 + 3,
        Skid1 = Crash1 + 3,
        Count = Skid1 + 3,
        Go
    };
    /// What the player has pressed since the last step.
    struct Presses
    {
        int down = 0; ///< less those upwards
        bool select = false;
        bool menu = false;
    };
    /// What the camera shows of the course.
    struct View
    {
        zqVec2 centre;
        float zoom = 1;
        float turn = 0;
        float reach() const { return 1.5f / zoom; }
    };

    Presses takePresses();
    void enter(Stage stage);
    void stepMenu(const Presses& presses);
    void openMenu();
    void startRaces(bool isTournament);
    void prepareRace(float difficulty);
    void previewRace();
    void countDown();
    void play(Sound sound);
    zqRace::Controls controls() const;
    void drive();
    void showBumps();
    void endRace();
    void goOnAfterTables();
    void puffExhaust(const zqRace::Controls& controls);
    void addPuffs(const zqTavrin::zqBody& car, bool areSparks);
    void movePuffs(float seconds);
    void playAny(Sound first, int quietSteps);

    bool hasVerdict() const;
    bool hasWon() const;

    void drawCourse();
    void drawRace();
    void drawRoad(const View& view) const;
    void drawEdge(const std::vector<zqLaserRacerTrack::EdgePoint>& edge, const View& view) const;
    void drawScenery(const View& view) const;
    void drawPuffs() const;
    void drawLapAndCount() const;
    void drawCard(const QString& text, float scale) const;
    void drawRow(int row, const QString& text, unsigned colour) const;
    void drawVerdict() const;
    void drawTables() const;
    unsigned roadColour(const zqVec2& place, unsigned own, const View& view) const;

    /// Keeps the road dark behind the countdown.
    struct Clearing : zqShader
    {
        void ShaderFunc(float* x, float* y, unsigned* color) override;
    };

    zqVectorImages m_images;
    Clearing m_clearing;
    const zqTavrin::zqColourSpline m_rainbow;
    const zqTavrin::zqColourSpline m_fire;
    const zqTavrin::zqColourSpline m_ice;
    std::future<std::unique_ptr<zqRace>> m_nextRace;
};
