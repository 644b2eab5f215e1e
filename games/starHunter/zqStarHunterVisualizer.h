#pragma once

#include "zqFieldShip.h"
#include "zqIntruders.h"
#include "zqOpenFieldEngine.h"

/// Rules and picture of "Zovu Vudedu". A moth that is hit stays as a star, and a line joins the stars in the order of
/// the hits. Where it crosses itself, the loop flares up and takes all moths inside; the line begins anew.
class zqStarHunterVisualizer : public zqOpenFieldEngine
{
    Q_OBJECT
public:
    zqStarHunterVisualizer();

protected:
    struct Moth
    {
        zqVec2 position, velocity;
        float side = 1; ///< on which it circles the ship, 1 or -1
        bool dead = false;
    };
    struct Shot
    {
        zqVec2 position, velocity;
        bool dead = false;
    };
    struct Match
    {
        int score = 0;
        int lives = 3;
        float mothSpeed = 0.007f;
        zqFieldShip ship;
        zqIntruders intruders;
        std::vector<Moth> moths;
        std::vector<Shot> shots;
        std::vector<zqVec2> stars; ///< in the order of the hits
        std::vector<zqVec2> loop; ///< the last that flared up
        float flare = 0; ///< of that loop, 1 to 0
    };

    void load() override { m_images.load(":/starhunter/pictures.txt"); }
    void startMatch() override;
    void step() override;
    void drawField(float seconds) override;
    QString scoreText() const override { return QString::number(m_match.score); }

    void addStar(const zqVec2& place);

    Match m_match;

private:
    enum Sound
    {
        FireSound,
        StarSound,
        LoopSound,
        LostSound
    };

    void moveShip();
    void bend(Shot& shot) const;
    void moveShots();
    void moveMoths();
    void flareUp(const std::vector<zqVec2>& loop);
    void loseShip();

    void drawStars();
    void drawFlare();

    zqVectorImages m_images;
    float m_seconds = 0; ///< of turning moths
};
