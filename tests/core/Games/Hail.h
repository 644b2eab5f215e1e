#pragma once

#include "zqArcadeEngine.h"

/// Shots break the ice that falls on a cannon.
class zqHailVisualizer : public zqArcadeEngine
{
    Q_OBJECT
public:
    zqHailVisualizer()
        : zqArcadeEngine(tr("HAIL"))
    {
        addSound(Crack, "hail/crack");
    }

protected:
    enum Sound
    {
        Crack
    };
    struct Thing
    {
        const char* picture;
        zqVec2 position, velocity;
        bool dead = false;
    };
    struct Match
    {
        int score = 0, lives = 3;
        float cannon = 0;
        std::vector<Thing> ice, shots;
    } m_match;
    zqVectorImages m_images;

    void load() override
    {
        m_images.parse(R"(
            image cannon
            line #00ff00 -0.05,0 0,0.1 0.05,0 -0.05,0
            image shot
            line #ffffff 0,0 0,0.05
            image ice
            line #00ffff -0.05,0 0,0.05 0.05,0 0,-0.05 -0.05,0
        )");
    }
    void startMatch() override
    {
        m_match = {};
        m_captions.interrupt().countDown(3, tr("LIVES 3"));
    }
    QString scoreText() const override { return QString::number(m_match.score); }

    void step() override
    {
        auto& [score, lives, cannon, ice, shots] = m_match;
        cannon = std::clamp(cannon + 0.04f * m_keys.x(), -0.9f, 0.9f);
        if (m_keys.repeats(Qt::Key_Space, 0.25f))
            shots.push_back({"shot", {cannon, -0.9f}, {0, 0.06f}});
        if (randRange(0, 1) < 0.03f)
            ice.push_back({"ice", {randRange(-0.9f, 0.9f), 1.1f}, {0, -0.012f}});
        for (auto* things : {&ice, &shots})
            for (Thing& thing : *things)
                thing.dead = (thing.position += thing.velocity).y > 1.2f;
        for (Thing& shot : shots)
            if (Thing* hit = findAlive(ice, [&](auto& t) { return t.position.distance(shot.position) < 0.08f; })) {
                shot.dead = hit->dead = true;
                score += 10;
                m_soundEffects.play(Crack);
                addSparks(hit->position, 8, 0.9f, 0.4f);
            }
        removeDead(shots);
        removeDead(ice);
        if (!findAlive(ice, [](auto& t) { return t.position.y < -1; }))
            return;
        ice.clear();
        if (--lives > 0)
            m_captions.interrupt().countDown(2, tr("LIVES %1").arg(lives));
        else
            endMatch(tr("GAME OVER"));
    }
    void drawField(float) override
    {
        m_images.image("cannon").draw(m_renderer, {{m_match.cannon, -0.9f}});
        for (auto* things : {&m_match.ice, &m_match.shots})
            for (const Thing& t : *things)
                m_images.image(t.picture).draw(m_renderer, {t.position + t.velocity * ahead()});
    }
};
