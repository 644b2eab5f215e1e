#include "zqSlingshotWorld.h"

#include <algorithm>
#include <cctype>
#include <functional>
#include <map>

// Distances in units.
static constexpr float HalfWidth = 30;
static constexpr float GroundTop = -28.4f;
static constexpr float GroundDepth = 6;
static constexpr zqVec2 CellSize{0.5f, 1};
static constexpr float LowestRow = -27.5f; ///< a little above the ground: the towers drop into place
static constexpr float EnemyDrop = 0.49f; ///< below the middle of its cell
static constexpr int VelocityIterations = 20;
static constexpr int PositionIterations = 15;

zqSlingshotWorld::zqSlingshotWorld(const zqGrid<char>& level)
{
    addGround();
    parseLevel(level);
    m_world.SetContactListener(this);
}

void zqSlingshotWorld::addGround()
{
    b2BodyDef ground;
    ground.position = {0, GroundTop - GroundDepth / 2};
    b2PolygonShape shape;
    shape.SetAsBox(HalfWidth, GroundDepth / 2);
    m_world.CreateBody(&ground)->CreateFixture(&shape, 0);
}

void zqSlingshotWorld::parseLevel(const zqGrid<char>& level)
{
    std::map<char, zqRect> boxes;
    const zqTiles tiles{
        {CellSize.x / 2 - HalfWidth, LowestRow + float(level.rows() - 1) * CellSize.y}, {CellSize.x, -CellSize.y}};
    for (zqCell cell; cell.y < level.rows(); ++cell.y) {
        for (cell.x = 0; cell.x < level.columns(); ++cell.x) {
            const char sign = level.at(cell);
            const zqVec2 place = tiles.place(cell);
            const zqRect area(place.x - CellSize.x / 2, place.y - CellSize.y / 2, CellSize.x, CellSize.y);
            if (std::isdigit(sign)) {
                m_enemies.emplace_back(m_world, b2Vec2(place.x, place.y - EnemyDrop), sign - '0');
            } else if (std::isgraph(sign)) {
                zqRect& box = boxes.try_emplace(sign, area).first->second;
                box = box.united(area);
            }
        }
    }
    for (const auto& [sign, cells] : boxes)
        addBox(cells, sign);
}

void zqSlingshotWorld::addBox(const zqRect& cells, char sign)
{
    const auto type = std::islower(sign) ? zqSlingshotBox::Light
        : std::isupper(sign)             ? zqSlingshotBox::Heavy
                                         : zqSlingshotBox::Fixed;
    const zqVec2 middle = cells.center();
    m_boxes.emplace_back(m_world, b2Vec2(middle.x, middle.y), b2Vec2(cells.width() / 2, cells.height() / 2), type);
}

void zqSlingshotWorld::step()
{
    m_player.remember();
    for (zqSlingshotEnemy& enemy : m_enemies)
        enemy.remember();
    for (zqSlingshotBox& box : m_boxes)
        box.remember();
    m_world.Step(StepSeconds, VelocityIterations, PositionIterations);
}

/// Blows count while the bird flies; between two shots towers tumble without harm.
void zqSlingshotWorld::PostSolve(b2Contact* contact, const b2ContactImpulse* impulse)
{
    if (m_player.isLaunched() && !zqSlingshotEnemy::hit(*contact->GetFixtureA(), impulse->normalImpulses[0]))
        zqSlingshotEnemy::hit(*contact->GetFixtureB(), impulse->normalImpulses[0]);
}

std::vector<zqVec2> zqSlingshotWorld::takeDestroyed()
{
    std::vector<zqVec2> places;
    const auto isDestroyed = [](const zqSlingshotEnemy& enemy) {
        return enemy.isDestroyed();
    };
    const auto firstDestroyed = std::stable_partition(m_enemies.begin(), m_enemies.end(), std::not_fn(isDestroyed));
    for (auto enemy = firstDestroyed; enemy != m_enemies.end(); ++enemy) {
        places.push_back(enemy->pose(1).position);
        enemy->leave();
    }
    m_enemies.erase(firstDestroyed, m_enemies.end());
    return places;
}
