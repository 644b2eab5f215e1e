#include "../support/Stage.h"
#include "zq3dCircleArcVisualizer.h"
#include "zqLightPainter.h"
#include "zqLissajousVisualizer.h"
#include "zqMediaFile.h"
#include "zqOscilloscopeVisualizer.h"
#include "zqSpectrumCircleVisualizer.h"

#include <QApplication>
#include <QCommandLineParser>
#include <QPainter>

static std::vector<std::unique_ptr<zqVisualizer>> makeVisualizers()
{
    std::vector<std::unique_ptr<zqVisualizer>> all;
    all.push_back(std::make_unique<zq3dCircleArcVisualizer>());
    all.push_back(std::make_unique<zqLissajousVisualizer>());
    all.push_back(std::make_unique<zqOscilloscopeVisualizer>());
    all.push_back(std::make_unique<zqSpectrumCircleVisualizer>());
    return all;
}

/// The beam as the preview shows it, one picture beside the other.
static QImage contactSheet(Stage& stage, int columns, int rows, double interval, int side)
{
    QImage sheet(columns * side, rows * side, QImage::Format_RGB32);
    QImage wall(side - 2, side - 2, QImage::Format_RGB32);
    wall.fill(QColor(10, 10, 12));
    sheet.fill(Qt::darkGray);
    QPainter painter(&sheet);
    for (int i = 0; i < columns * rows; ++i) {
        stage.play(interval);
        const auto shown = size_t(zqLightPainter::Seconds * float(stage.core->task()->renderer()->rate()));
        zqVertexFrame beam;
        while (beam.size() < shown) {
            const zqVertexFrame& frame = stage.nextFrame();
            beam.insert(beam.end(), frame.begin(), frame.end());
        }
        beam.erase(beam.begin(), beam.end() - long(shown));
        zqLightPainter light;
        light.setBackground(wall);
        painter.drawImage(i % columns * side, i / columns * side, light.paint(beam, 0, 1));
    }
    return sheet;
}

int main(int argc, char** argv)
{
    qputenv("QT_QPA_PLATFORM", "offscreen");
    QApplication app(argc, argv);
    QCommandLineParser parser;
    parser.addPositionalArgument("name", "The visualizer's name, or a part of it.");
    parser.addOptions({{"after", "Seconds before the first picture.", "seconds", "5"},
        {"every", "Seconds between the pictures.", "seconds", "0.25"}, {"volume", "0 is silence.", "volume", "0.7"},
        {"size", "Columns and rows.", "6x4", "6x4"}, {"side", "Pixels of a picture.", "pixels", "260"},
        {"to", "The file to write.", "file", "look.png"}});
    parser.addHelpOption();
    parser.process(app);

    Stage stage;
    stage.music.volume = parser.value("volume").toFloat();
    const QString name = parser.positionalArguments().value(0);
    auto all = makeVisualizers();
    if (QFile::exists(name))
        all.emplace_back(zqMediaFile::createVisualizer(name));
    for (auto& visualizer : all) {
        if (!visualizer->visualizerName().contains(name, Qt::CaseInsensitive) && visualizer != all.back())
            continue;
        const QString fullName = visualizer->visualizerName();
        stage.show(std::move(visualizer));
        stage.play(parser.value("after").toDouble());
        size_t points = 0;
        const double start = stage.seconds();
        int frames = 0;
        for (; frames < 100; ++frames)
            points += stage.nextFrame().size();
        qInfo("%s: %.0f points a frame, %.0f frames a second", qPrintable(fullName), double(points) / frames,
            frames / (stage.seconds() - start));
        const QStringList size = parser.value("size").split('x');
        const QImage sheet = contactSheet(stage, size.value(0).toInt(), size.value(1).toInt(),
            parser.value("every").toDouble(), parser.value("side").toInt());
        return sheet.save(parser.value("to")) ? 0 : 1;
    }
    qWarning("There is no such visualizer.");
    return 1;
}
