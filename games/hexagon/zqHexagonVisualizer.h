#pragma once

#include "zqArcadeEngine.h"

#include <array>

/// Rules and picture of "Polygon". Each polygon that passes makes the next ones faster; every fifty add a side.
class zqHexagonVisualizer : public zqArcadeEngine
{
    Q_OBJECT
public:
    static constexpr int FewestSides = 3;
    static constexpr int MostSides = 8;

    zqHexagonVisualizer();

    /// The player's number of sides to begin with; it outlives the match.
    void setLevelIndex(int index) override;

protected:
    enum Stage
    {
        Unseen, ///< until it comes anew from outside
        Closing,
        Passed
    };
    struct Polygon
    {
        float radius;
        float swayStep; ///< one falls behind its pace, the other runs ahead
        float sway = 0;
        Stage stage = Unseen;
        std::array<bool, MostSides> walls = {};
        unsigned color = 0;
        float flash = 0; ///< after it passed the player

        float reach() const { return std::max(0.0f, radius + sway); }
    };
    struct Match
    {
        int progress = 1; ///< polygons passed, as if the player had begun with three sides
        int score = 0;
        bool isAfterCrash = false; ///< counts down to its beginning
        int sector = 0; ///< where the player stands, between the corners of this number and the next
        int untilTurn = 0; ///< steps
        std::array<Polygon, 2> polygons{Polygon{0, 0.001f}, Polygon{0.6f, -0.001f}};

        int sides() const;
        float pace() const; ///< of the polygons, a step
        float sectorAngle() const { return zqMaths::TwoPi / float(sides()); }
        float playerAngle() const { return (float(sector) + 0.5f) * sectorAngle(); }
    };

    void startMatch() override;
    void onGamePlay() override { countDown(); }
    void step() override;
    void drawField(float seconds) override;

    int m_firstSides = FewestSides;
    Match m_match;
    zqGameLabel m_scoreLabel; ///< before play and after a crash

private:
    enum Sound
    {
        CrashSound,
        LevelUpSound,
        PassSound ///< the first of five
    };

    void beginAnew();
    void countDown();
    void turn(Qt::Key key, int way);
    void renew(Polygon& polygon) const;
    bool hasReachedPlayer(const Polygon& polygon) const;
    void pass(Polygon& polygon);
    void crash();

    void animate(float seconds);
    void drawSpokes();
    void drawPolygon(const Polygon& polygon);
    void drawPlayer();
    zqVec2 corner(int index, float distance) const;
    void stroke(const std::vector<zqVec2>& points, unsigned color);

    float m_seconds = 0; ///< of tilt and pulse
    float m_spin = 0; ///< radians
    float m_spinWay = 1;
    float m_whirlSeconds = 0; ///< left, in which the field spins fast
    int m_drawnSides = 0; ///< in the last frame
    float m_crashFlash = 0; ///< 1 to 0
    float m_spokes = 2; ///< length
    bool m_areSpokesShrinking = false;
};
