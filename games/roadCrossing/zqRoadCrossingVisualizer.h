#pragma once

#include "zqArcadeEngine.h"
#include "zqRoadCrossingThing.h"

/// Rules and picture of "Dozid Azoz". The frog carries the light: the nearer a thing, the more of it shows.
class zqRoadCrossingVisualizer : public zqArcadeEngine
{
    Q_OBJECT
public:
    zqRoadCrossingVisualizer();

protected:
    using Thing = zqRoadCrossingThing;

    enum Effect
    {
        Invincibility,
        SlowRoad,
        SlowRiver
    };
    struct Frog
    {
        enum Stage
        {
            Alive,
            Dead,
            AtHome
        };
        Stage stage = Alive;
        float x = Thing::placeOf(6); ///< of the lower left corner of its tile
        int row = 0;
        int highestRow = 0;
        float ride = 0; ///< a step, on what carries it
    };
    struct Fly
    {
        Effect effect = Invincibility;
        float x = 0;
        int row = 0;
    };
    struct Match
    {
        int level = 1;
        int score = 0;
        int homesFilled = 0;
        std::vector<Thing> things; ///< none between two levels
        Frog frog;
        Fly fly;
        int effectSteps = 0; ///< left of what the fly does; meanwhile there is none to eat
    };

    void load() override;
    void startMatch() override;
    void step() override;
    void drawField(float seconds) override;
    QString scoreText() const override;
    QString resumeText() const override { return noticeText(); } // "PAUSE" stays

    Match m_match;

private:
    enum Sound
    {
        IntroSound,
        HopSound,
        RescueSound,
        ExtraLifeSound,
        InvincibleSound,
        DrownSound,
        DieSound
    };

    void beginLevel();
    void endLevel();
    void bringFrog();
    void placeCaptions();
    void bringFly();

    void hop(int key);
    void eatFly();
    void meetThings();
    void rescue(Thing& home);
    void die(Sound sound);
    bool has(Effect effect) const { return m_match.effectSteps > 0 && m_match.fly.effect == effect; }
    float speedOf(const Thing& thing) const;

    int columnsTo(float x) const;
    int detailOf(const Thing& thing, float x) const;
    void drawFrog();
    void drawEffectLeft(const zqVec2& frog);
    void drawThing(const Thing& thing);
    void drawGrass();
    void drawFly();

    zqVectorImages m_images;
    std::vector<std::vector<Thing>> m_levels;
    float m_seconds = 0; ///< of running colours
};
