#pragma once

#include "zqArcadeEngine.h"
#include "zqRoadChaseRoad.h"
#include "zqTextLabel.h"

/// Rules and picture of "Redoraz Uvave".
class zqRoadChaseVisualizer : public zqArcadeEngine
{
    Q_OBJECT
public:
    zqRoadChaseVisualizer();

    /// Starts the other mode.
    void setLevelIndex(int index) override;

protected:
    enum Mode
    {
        Survival, ///< the first crash ends it
        TimeAttack ///< a crash costs time
    };
    enum PowerUp
    {
        None,
        Shield, ///< takes one hit
        Boost ///< breaks through barriers
    };
    /// On the road.
    struct Thing
    {
        enum Kind
        {
            Car,
            Barrier,
            Ring ///< gives a power-up
        };
        Kind kind;
        float across;
        float along = 1;
        float variation = 0; ///< of its speed towards the racer, in parts of the racer's own
        unsigned color = 0;
        bool dead = false;
    };
    /// Beside the road.
    struct Prop
    {
        const char* picture;
        bool isLeft;
        float along = 1;
        bool dead = false;
    };
    static constexpr zqVec2 Start{0, -0.86f};

    /// From a start or a crash on.
    struct Drive
    {
        Drive(const zqRoadChaseDifficulty& difficulty, float roadWidth);

        zqRoadChaseRoad road;
        zqVec2 racer = Start;
        zqVec2 velocity; ///< of the racer, a second
        float speed = 0; ///< roads a second
        int gear = 6;
        PowerUp powerUp = None;
        float boost = 0; ///< seconds left
        float crash = 0; ///< seconds left, until the next drive
        float untilCurve; ///< seconds at top speed, as the other two
        float untilCar;
        float untilBarrier;
        float untilRing; ///< seconds
        std::vector<Thing> things;
    };
    struct Match
    {
        float difficulty = 0;
        float untilHarder; ///< seconds
        int steps = 0;
        float distance = 0; ///< roads
        std::vector<Prop> props;
        const char* nextProp = nullptr;
        int propCount = 0;
        float propDistance = 0; ///< where the last one came up
        bool hasFinish = false;
        Drive drive{zqRoadChaseDifficulty(0), 1};
    };

    void load() override;
    void startMatch() override;
    void step() override;
    void drawField(float seconds) override;

    Mode m_mode = Survival;
    Match m_match;

private:
    enum Sound
    {
        PowerUpSound,
        Collision,
        GearChange,
        Spawn
    };

    zqRoadChaseDifficulty difficulty() const { return zqRoadChaseDifficulty(m_match.difficulty); }
    QString clock() const;
    /// The match is over, or the racer lies in the ditch.
    bool isOut() const;
    void endWith(const QString& result);

    void getHarder();
    void shiftGears();
    void addThings();
    void add(Thing::Kind kind);
    void moveThings();
    void meet(Thing& thing);
    void crash();
    void moveRacer();
    void accelerate();
    void addProps();
    void moveProps();
    void bendRoad();

    void drawRoad();
    void drawDashes();
    void drawRacer();
    void drawThing(const Thing& thing);
    void drawProp(const Prop& prop);
    /// Of what lies before the racer: it comes nearer while the next step is under way.
    float alongNow(float along, float variation = 0) const;

    zqVectorImages m_images;
    zqTextLabel m_clockLabel;
    float m_seconds = 0; ///< for the lights
};
