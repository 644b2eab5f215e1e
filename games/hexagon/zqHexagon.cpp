#include "zqHexagon.h"

#include "zqHexagonVisualizer.h"

zqHexagon::zqHexagon(QObject* parent)
    : zqAbstractGame("hexagonGame", tr("Polygon"), std::make_unique<zqHexagonVisualizer>(), keys(this), parent)
{
    m_levelListName = tr("Walls");
    for (int sides = zqHexagonVisualizer::FewestSides; sides <= zqHexagonVisualizer::MostSides; ++sides)
        m_levelList << QString::number(sides);
}

std::vector<zqGameKey> zqHexagon::keys(zqHexagon* game)
{
    const auto step = [game](int way) {
        return [game, way](bool pressed) {
            if (pressed)
                game->stepLevel(way);
        };
    };
    std::vector<zqGameKey> keys{{Qt::Key_Left, zqGamepad::Left, "Left", "Left/Clockwise"},
        {Qt::Key_Right, zqGamepad::Right, "Right", "Right/Counter Clockwise"},
        {Qt::Key_F1, zqGamepad::Y, {}, "Skip level", step(1)},
        {Qt::Key_F2, zqGamepad::X, {}, "Previous level", step(-1)}};
    for (int index = 0; index <= zqHexagonVisualizer::MostSides - zqHexagonVisualizer::FewestSides; ++index) {
        keys.push_back({Qt::Key(Qt::Key_3 + index), zqGamepad::No, {}, {}, [game, index](bool pressed) {
                            if (pressed)
                                game->begin(index);
                        }});
    }
    keys.back().name = "3-8";
    keys.back().action = "Set Wall Count";
    return keys;
}

void zqHexagon::begin(int levelIndex)
{
    if (set_levelIndex(levelIndex))
        return;
    const zqAbstractGameVisualizer::Lock lock(getVisualizer());
    getVisualizer()->setLevelIndex(levelIndex);
}
