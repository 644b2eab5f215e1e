#include "../../figures/support/BeamMeter.h"
#include "../../figures/support/ContactSheet.h"
#include "beamIcon.h"
#include "games.h"
#include "zqAbstractGame.h"
#include "zqDemoPlayerVisualizer.h"
#include "zqHeardTrack.h"

#include <QApplication>
#include <QCommandLineParser>
#include <QFile>
#include <QJsonArray>
#include <QJsonObject>

/// The game of that title, or else the first one whose title contains it.
static zqAbstractGame* createGame(const QString& title)
{
    zqAbstractGame* found = nullptr;
    for (const zqGameMaker make : ravelinGames()) {
        zqAbstractGame* game = make(qApp);
        const bool isExact = game->title().compare(title, Qt::CaseInsensitive) == 0;
        if (isExact || (!found && game->title().contains(title, Qt::CaseInsensitive)))
            found = game;
        if (isExact)
            break;
    }
    return found;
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

/// The demo player at the pace of the frames, however fast they are drawn. It starts anew what is over.
class Watcher : public zqDemoPlayerVisualizer
{
public:
    void draw() override
    {
        const float seconds = m_renderer->getLastFrameDeltaSeconds();
        for (m_unplayed += seconds; m_unplayed > StepSeconds; m_unplayed -= StepSeconds)
            step();
        const bool isOver = get_currentGame()->playingState() == ZqGameState::GameOver;
        m_overSeconds = isOver ? m_overSeconds + seconds : 0;
        if (m_overSeconds > 3)
            get_currentGame()->toggle();
        zqDemoPlayerVisualizer::draw();
    }

private:
    static constexpr float StepSeconds = 0.033f;
    float m_unplayed = 0;
    float m_overSeconds = 0;
};

int main(int argc, char** argv)
{
    qputenv("QT_QPA_PLATFORM", "offscreen");
    QApplication app(argc, argv);
    QCommandLineParser parser;
    parser.addPositionalArgument("title", "The game's title, or a part of it.");
    parser.addOptions({{"after", "Seconds of play before the first picture.", "seconds", "1"},
        {"every", "Seconds between the pictures.", "seconds", "0.25"}, {"size", "Columns and rows.", "6x4", "6x4"},
        {"side", "Pixels of a picture.", "pixels", "260"}, {"to", "The file to write.", "file", "look.png"},
        {"icon", "Writes the first picture as an icon and ends.", "file"}});
    parser.addHelpOption();
    parser.process(app);

    Stage stage;
    stage.hasSound = false;
    zqHeardTrack::playSilently([&stage] { return stage.seconds(); });
    zqAbstractGame* game = createGame(parser.positionalArguments().value(0));
    if (!game) {
        qWarning("There is no such game.");
        return 1;
    }
    auto player = std::make_unique<Watcher>();
    player->init({game}, keysOf(game));
    stage.show(std::move(player));
    BeamMeter meter(stage);
    stage.play(parser.value("after").toDouble());

    if (parser.isSet("icon")) {
        QFile file(parser.value("icon"));
        return file.open(QIODevice::WriteOnly) && file.write(iconOf(stage.nextFrame())) > 0 ? 0 : 1;
    }
    const QStringList size = parser.value("size").split('x');
    const QImage sheet = contactSheet(stage, size.value(0).toInt(), size.value(1).toInt(),
        parser.value("every").toDouble(), parser.value("side").toInt());
    qInfo("%s | %s", qPrintable(meter.take()), qPrintable(game->title()));
    return sheet.save(parser.value("to")) ? 0 : 1;
}
