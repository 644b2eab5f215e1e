#pragma once

#include "zqGrid.h"
#include "zqRect.h"
#include "zqSlingshotBodies.h"

#include <vector>

/// A level of "Dedar Ereviz": a bird in its slingshot, towers of boxes and the enemies in them, on a ground and under
/// gravity. The picture shows 60 by 60 units around (0, 0).
///
/// A map's cells are half as wide as high; its last row stands on the ground. All cells with the same letter or sign
/// are one box: light in small letters, heavy in capitals, fixed with a sign. A digit is an enemy of that type.
class zqSlingshotWorld : private b2ContactListener
{
public:
    static constexpr float StepSeconds = 0.05f;

    explicit zqSlingshotWorld(const zqGrid<char>& level);

    void step();
    /// Takes the enemies that the last step destroyed out of the world, and tells where they were in the picture.
    std::vector<zqVec2> takeDestroyed();

    zqSlingshotPlayer& player() { return m_player; }
    const std::vector<zqSlingshotEnemy>& enemies() const { return m_enemies; }
    const std::vector<zqSlingshotBox>& boxes() const { return m_boxes; }

private:
    void addGround();
    void parseLevel(const zqGrid<char>& level);
    void addBox(const zqRect& cells, char sign);
    void PostSolve(b2Contact* contact, const b2ContactImpulse* impulse) override;

    b2World m_world{{0, -10}};
    zqSlingshotPlayer m_player{m_world};
    std::vector<zqSlingshotEnemy> m_enemies;
    std::vector<zqSlingshotBox> m_boxes;
};
