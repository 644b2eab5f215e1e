#include "beamIcon.h"
#include "games.h"
#include "zqAbstractGame.h"
#include "zqCore.h"
#include "zqDemoPlayerVisualizer.h"
#include "zqLightPainter.h"
#include "zqVisualizationTask.h"

#include <QApplication>
#include <QCommandLineParser>
#include <QDir>
#include <QEventLoop>
#include <QFile>
#include <QJsonArray>
#include <QJsonObject>
#include <QKeySequence>
#include <QPainter>
#include <QTimer>

static zqAbstractGame* createGame(const QString& title)
{
    for (const zqGameMaker make : ravelinGames()) {
        zqAbstractGame* game = make(qApp);
        if (game->title().contains(title, Qt::CaseInsensitive))
            return game;
        delete game;
    }
    return nullptr;
}

/// The demo's keys for the game, or all that it tells the player about.
static zqDemoPlayerConfig keysOf(const zqAbstractGame* game)
{
    zqDemoPlayerConfig config(":/config/demoPlayerConfig.json");
    if (!config.getDemoConfig(game->title()).title.isEmpty())
        return config;
    QJsonArray controls;
    for (int i = 0; i < game->keyDescriptions().size(); i += 2)
        controls.append(
            QJsonObject{{"key", game->keyDescriptions()[i]}, {"prob", 0.1}, {"dur", 0.1}, {"dur_var", 0.1}});
    config.parseConfig(QJsonDocument(QJsonArray{QJsonObject{{"title", game->title()}, {"controls", controls}}}));
    return config;
}

int main(int argc, char** argv)
{
    qputenv("QT_QPA_PLATFORM", "offscreen");
    QApplication app(argc, argv);
    QCommandLineParser parser;
    parser.addPositionalArgument("title", "The game's title, or a part of it.");
    parser.addOptions({{"after", "Seconds before the first picture.", "seconds", "1"},
        {"every", "Seconds between the pictures.", "seconds", "0.25"}, {"size", "Columns and rows.", "6x4", "6x4"},
        {"side", "Pixels of a picture.", "pixels", "260"}, {"to", "The file to write.", "file", "look.png"},
        {"icon", "Writes the first picture as an icon and ends.", "file"}});
    parser.addHelpOption();
    parser.process(app);

    const std::unique_ptr<zqCore> core(zqCore::create(nullptr));
    core->setStorageDir(QDir::tempPath());
    zqAbstractGame* game = core->initialize() ? createGame(parser.positionalArguments().value(0)) : nullptr;
    if (!game) {
        qWarning("There is no such game.");
        return 1;
    }
    core->task()->setIsShowLogo(false);
    zqDemoPlayerVisualizer player;
    player.init({game}, keysOf(game));
    core->task()->setVisualizer(&player, 0);

    const auto frameAfter = [&](const QString& seconds) {
        QEventLoop loop;
        QTimer::singleShot(int(seconds.toDouble() * 1000), &loop, &QEventLoop::quit);
        loop.exec();
        return core->task()->renderer()->getCachedFrame();
    };
    zqVertexFrame frame = frameAfter(parser.value("after"));
    qInfo("%zu points in the first picture; 1000 make 30 frames a second", size_t(frame.size()));
    bool isWritten = false;
    if (parser.isSet("icon")) {
        QFile file(parser.value("icon"));
        isWritten = file.open(QIODevice::WriteOnly) && file.write(iconOf(frame)) > 0;
    } else {
        const QStringList size = parser.value("size").split('x');
        const int columns = size.value(0).toInt(), rows = size.value(1).toInt(), side = parser.value("side").toInt();
        QImage wall(side - 2, side - 2, QImage::Format_RGB32);
        wall.fill(QColor(10, 10, 12));
        QImage sheet(columns * side, rows * side, QImage::Format_RGB32);
        sheet.fill(Qt::darkGray);
        QPainter painter(&sheet);
        for (int i = 0; i < columns * rows; ++i) {
            zqLightPainter light;
            light.setBackground(wall);
            painter.drawImage(i % columns * side, i / columns * side, light.paint(frame, 0, 1));
            frame = frameAfter(parser.value("every"));
        }
        isWritten = sheet.save(parser.value("to"));
    }
    core->task()->setVisualizer(nullptr, 0);
    core->shutdown();
    return isWritten ? 0 : 1;
}
