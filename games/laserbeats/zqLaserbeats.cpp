#include "zqLaserbeats.h"

#include "zqLaserbeatsVisualizer.h"

zqLaserbeats::zqLaserbeats(QObject* parent)
    : zqAbstractGame("laserbeatsGame", tr("Laserbeats"), std::make_unique<zqLaserbeatsVisualizer>(), keys(this), parent)
{
    m_levelListName = tr("Tracklist");
    for (const zqLaserbeatsSong& song : LaserbeatsSongs)
        m_levelList << QString("%1 - %2").arg(LaserbeatsAuthor, song.title);
}

/// A press is judged when it comes, not in the next frame.
std::vector<zqGameKey> zqLaserbeats::keys(zqLaserbeats* game)
{
    const auto engine = [game] {
        return static_cast<zqLaserbeatsVisualizer*>(game->getVisualizer());
    };
    const auto space = [engine](bool isPressed) {
        engine()->onPressedSpace(isPressed);
    };
    const auto hit = [engine](zqLaserbeatsNotes::TYPE type) {
        return [engine, type](bool isPressed) {
            if (isPressed)
                engine()->onPressedArrow(type);
        };
    };
    const auto step = [game](int way) {
        return [game, way](bool isPressed) {
            if (isPressed)
                game->stepLevel(way);
        };
    };
    const auto up = hit(zqLaserbeatsNotes::ARROW_UP);
    const auto down = hit(zqLaserbeatsNotes::ARROW_DOWN);
    std::vector<zqGameKey> keys{{Qt::Key_Space, zqGamepad::B, "Space", "Hit bricks", space},
        {Qt::Key_Space, zqGamepad::No, "Space (Hold)", "Hit bars"},
        {Qt::Key_Up, zqGamepad::Up, "Up/F/J", "Hit up arrow", up}, {Qt::Key_F, zqGamepad::No, {}, {}, up},
        {Qt::Key_J, zqGamepad::No, {}, {}, up}, {Qt::Key_Down, zqGamepad::Down, "Down/V/N", "Hit down arrow", down},
        {Qt::Key_V, zqGamepad::No, {}, {}, down}, {Qt::Key_N, zqGamepad::No, {}, {}, down},
        {Qt::Key_F1, zqGamepad::Y, {}, "Skip level", step(1)},
        {Qt::Key_F2, zqGamepad::X, {}, "Previous level", step(-1)}};
    for (const Qt::Key key : zqLaserbeatsRecorder::Keys)
        keys.push_back({key, zqGamepad::No, {}, {}, [engine, key](bool isPressed) {
                            engine()->onPressedRecordKey(key, isPressed);
                        }});
    return keys;
}
