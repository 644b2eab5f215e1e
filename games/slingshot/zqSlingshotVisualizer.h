#pragma once

#include "zqArcadeEngine.h"
#include "zqSlingshotWorld.h"

#include <memory>

/// Rules and picture of "Dedar Ereviz": three birds a level to destroy every enemy. What falls is the world's.
class zqSlingshotVisualizer : public zqArcadeEngine
{
    Q_OBJECT
public:
    zqSlingshotVisualizer();

protected:
    struct Match
    {
        int level = 1;
        int score = 0;
        int shotsLeft = 0;
        bool hasFailed = false;
        bool isBirdShown = false;
        std::unique_ptr<zqSlingshotWorld> world;
    };

    void load() override;
    void startMatch() override;
    void step() override;
    void drawField(float seconds) override;
    QString scoreText() const override;

    void loadNewLevel(const QString& text);
    void loadNewLevel() { loadNewLevel(tr("LEVEL %1").arg(m_match.level)); }

    Match m_match;

private:
    enum Sound
    {
        DestroyedSound,
        LevelBeginSound
    };

    void moveBird();
    void endShot();
    void destroyEnemies();
    void fail();
    static QString failText() { return tr("FAILED!"); }

    unsigned glow(float turns = 0) const;
    void drawBird();
    void drawEnemy(const zqSlingshotEnemy& enemy);
    void drawBox(const zqSlingshotBox& box);

    std::vector<zqGrid<char>> m_levels;
    zqVectorImages m_images;
    zqVectorImage m_ground;
    float m_seconds = 0; ///< of running colours
};
