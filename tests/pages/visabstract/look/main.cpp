#include "../../../figures/support/BeamMeter.h"
#include "../../../figures/support/ContactSheet.h"
#include "../../../figures/support/toneOf.h"
#include "zqVisAbstractKinds.h"

#include <QApplication>
#include <QCommandLineParser>

int main(int argc, char** argv)
{
    qputenv("QT_QPA_PLATFORM", "offscreen");
    QApplication app(argc, argv);
    QCommandLineParser parser;
    parser.addPositionalArgument("name", "The generator's name.");
    parser.addPositionalArgument("values", "Parameters that are not drawn by chance, as in dialGeometryA=5.");
    parser.addOptions({{"every", "Seconds between the pictures.", "seconds", "0.1"},
        {"volume", "0 is silence.", "volume", "0.7"}, {"music", "Plays this file.", "file"},
        {"measure", "How long each figure's beam is measured before its pictures.", "seconds", "5"},
        {"size", "Columns and rows.", "8x6", "8x6"}, {"side", "Pixels of a picture.", "pixels", "200"},
        {"to", "The file to write.", "file", "look.png"}});
    parser.addHelpOption();
    parser.process(app);

    Stage stage;
    stage.music.volume = parser.value("volume").toFloat();
    stage.tone = toneOf(parser.value("music"));
    const QStringList size = parser.value("size").split('x');
    const int side = parser.value("side").toInt();
    QStringList arguments = parser.positionalArguments();
    const QString name = arguments.isEmpty() ? QString() : arguments.takeFirst();
    for (const zqVisAbstractKind& kind : visAbstractKinds()) {
        if (name != kind.label)
            continue;
        const zqVisAbstractGener generator = kind.createGenerator();
        zqVisAbstractModel* model = generator.model.get();
        stage.core->task()->setVisualizer(generator.visualizer.get(), 0);
        stage.play(5);

        QImage sheet(size.value(0).toInt() * side, size.value(1).toInt() * side, QImage::Format_RGB32);
        QPainter painter(&sheet);
        for (int row = 0; row < size.value(1).toInt(); ++row) {
            model->randomize();
            QStringList values;
            for (const QString& argument : arguments)
                model->object(argument.section('=', 0, 0))->set_value(argument.section('=', 1).toInt());
            for (const zqVisAbstractObject* object : model->objects())
                values.append(object->id().remove("dial") + "=" + QString::number(object->get_value()));
            BeamMeter meter(stage);
            stage.play(parser.value("measure").toDouble());
            painter.drawImage(
                0, row * side, contactSheet(stage, size.value(0).toInt(), 1, parser.value("every").toDouble(), side));
            qInfo("%s | %d: %s", qPrintable(meter.take()), row + 1, qPrintable(values.join(' ')));
        }
        stage.core->task()->setVisualizer(nullptr, 0);
        return sheet.save(parser.value("to")) ? 0 : 1;
    }
    qWarning("There is no such generator.");
    return 1;
}
