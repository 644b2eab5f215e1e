#include "../../app/visualizers/support/ContactSheet.h"
#include "../support/AvoidPilot.h"

#include <QApplication>
#include <QCommandLineParser>
#include <QElapsedTimer>

int main(int argc, char** argv)
{
    qputenv("QT_QPA_PLATFORM", "offscreen");
    QApplication app(argc, argv);
    QCommandLineParser parser;
    parser.addOptions({{"after", "Seconds before the first picture.", "seconds", "0"},
        {"every", "Seconds between the pictures.", "seconds", "0.25"}, {"size", "Columns and rows.", "6x4", "6x4"},
        {"side", "Pixels of a picture.", "pixels", "260"}, {"to", "The file to write.", "file", "look.png"},
        {"wait", "Doesn't press Start."}, {"idle", "Doesn't steer."}, {"pause", "Presses Pause before the pictures."}});
    parser.addHelpOption();
    parser.process(app);

    Stage stage;
    auto& game = stage.show<AvoidPilot>();
    if (!parser.isSet("idle"))
        game.takeOver();
    if (!parser.isSet("wait"))
        game.togglePlay();
    stage.play(parser.value("after").toDouble());
    if (parser.isSet("pause"))
        game.togglePlay();
    const double start = stage.seconds();
    size_t points = 0;
    QElapsedTimer clock;
    clock.start();
    constexpr int Frames = 100;
    for (int i = 0; i < Frames; ++i)
        points += stage.nextFrame().size();
    qInfo("%.0f points a frame, %.0f frames a second, drawn %.0f times as fast as shown", double(points) / Frames,
        Frames / (stage.seconds() - start), (stage.seconds() - start) * 1e9 / double(clock.nsecsElapsed()));
    const QStringList size = parser.value("size").split('x');
    const QImage sheet = contactSheet(stage, size.value(0).toInt(), size.value(1).toInt(),
        parser.value("every").toDouble(), parser.value("side").toInt());
    return sheet.save(parser.value("to")) ? 0 : 1;
}
