#include "../support/BeamMeter.h"
#include "../support/ContactSheet.h"
#include "../support/toneOf.h"
#include "beamIcon.h"
#include "clockTable.h"
#include "visualizerTable.h"
#include "zqAppPlatform.h"
#include "zqClockVisualizer.h"
#include "zqFeedVisualizer.h"
#include "zqFilter.h"
#include "zqFilterFactory.h"
#include "zqFilterManager.h"
#include "zqFramekitHelper.h"
#include "zqIldaFrameDrawer.h"
#include "zqIldaVisualizer.h"
#include "zqMediaFile.h"
#include "zqRandomGenerator.h"
#include "zqRendererOpenlase.h"
#include "zqSvgFontManager.h"
#include "zqTextLabel.h"

#include <QApplication>
#include <QCommandLineParser>
#include <QThread>
#include <QTime>

#include <algorithm>

static constexpr int MostWaits = 200;

/// Those of the visualizers page, or the clocks.
static std::vector<zqVisualizer*> createAll(bool areClocks)
{
    if (!areClocks)
        return createVisualizers();
    const std::vector<zqClockVisualizer*> clocks = createClocks();
    return {clocks.begin(), clocks.end()};
}

/// Files as they are, and all visualizers with such a part in their names; one that bears the whole name comes alone.
static QStringList namesLike(const QStringList& parts, bool areClocks)
{
    QStringList all;
    for (const zqVisualizer* created : createAll(areClocks)) {
        const std::unique_ptr<const zqVisualizer> visualizer(created);
        all.append(visualizer->visualizerName());
    }
    QStringList found;
    for (const QString& part : parts)
        found += QFile::exists(part) || all.contains(part) ? QStringList(part) : all.filter(part, Qt::CaseInsensitive);
    return found;
}

/// A text that stands still, as wide as the picture.
class StillText : public zqVisualizer
{
public:
    explicit StillText(const QString& text)
        : m_label(text)
    {
        setPosition({1, 1});
        m_label.setColor(0xFF8020); // some effects leave white as it is
        constexpr float Width = 0.9f;
        m_label.setFontSize(m_label.getFontSize() * Width / m_label.getWidth());
        m_label.setPosition({(1 - m_label.getWidth()) / 2, (1 - m_label.getHeight()) / 2});
    }
    QString visualizerName() const override { return m_label.getText(); }
    void draw() override { m_label.innerDraw(m_renderer); }

private:
    zqTextLabel m_label;
};

/// As the page Text lets it run through the picture, or stand in space.
static std::unique_ptr<zqVisualizer> runningText(const QCommandLineParser& parser)
{
    auto text = std::make_unique<zqFeedVisualizer>();
    text->setFontFamily(zqSvgFontManager::instance()->titles(false).indexOf(parser.value("font")));
    text->setTextSize(parser.value("size").toFloat());
    text->set3d(parser.isSet("space"), false);
    text->setInfo(0, parser.value("text"));
    return text;
}

static std::unique_ptr<zqVisualizer> create(const QString& name, const QCommandLineParser& parser)
{
    if (parser.isSet("text"))
        return parser.isSet("size") ? runningText(parser) : std::make_unique<StillText>(name);
    if (QFile::exists(name))
        return std::unique_ptr<zqVisualizer>(zqMediaFile::createVisualizer(name));
    std::unique_ptr<zqVisualizer> found;
    for (zqVisualizer* created : createAll(parser.isSet("clock"))) {
        std::unique_ptr<zqVisualizer> visualizer(created);
        if (!found && visualizer->visualizerName() == name)
            found = std::move(visualizer);
    }
    return found;
}

/// A visualizer's icon is a frame that shows more than most.
static QByteArray drawIcon(Stage& stage, double after)
{
    constexpr int Candidates = 40;
    constexpr double Interval = 0.2;
    stage.play(after);
    std::vector<zqVertexFrame> frames;
    for (int i = 0; i < Candidates; ++i)
        frames.push_back(stage.play(Interval));
    const auto chosen = frames.begin() + Candidates * 3 / 4;
    std::nth_element(frames.begin(), chosen, frames.end(),
        [](const zqVertexFrame& a, const zqVertexFrame& b) { return litLength(a) < litLength(b); });
    return iconOf(*chosen);
}

/// A laser show goes by its own music, which takes a real minute; here it goes by the stage's clock.
class ShowOnStage : public zqIldaVisualizer
{
public:
    ShowOnStage(const QString& path, const Stage& stage)
        : zqIldaVisualizer(QString())
        , m_stage(stage)
        , m_frames(zqFramekitHelper::convertFramekitToOpenlase(zqFramekitHelper::readIldaFile(path)))
    {
    }
    double seconds() const { return double(m_frames.size()) / FramesPerSecond; }
    bool isReady() const override { return true; }
    void draw() override
    {
        const auto now = size_t(m_stage.seconds() * FramesPerSecond);
        if (now < m_frames.size())
            zqIldaFrameDrawer::draw(m_renderer, m_frames[now]);
    }

private:
    static constexpr double FramesPerSecond = 60;
    const Stage& m_stage;
    std::vector<std::vector<OLPoint>> m_frames;
};

/// From a moment on, as many pictures as the sheet holds or the show lasts.
static QImage lookAtShow(Stage& stage, const QString& path, const QCommandLineParser& parser)
{
    auto show = std::make_unique<ShowOnStage>(path, stage);
    const double every = parser.value("every").toDouble(), after = parser.value("after").toDouble();
    const int columns = parser.value("columns").toInt();
    const int left = int(std::ceil((show->seconds() - after) / every / columns));
    stage.show(std::move(show));
    stage.hasSound = false;
    stage.play(std::max(after - every, 0.0));
    return contactSheet(
        stage, columns, std::clamp(left, 1, parser.value("rows").toInt()), every, parser.value("side").toInt());
}

/// Draws the icons that a folder lacks.
static int drawIcons(Stage& stage, const QCommandLineParser& parser, const QString& name)
{
    const QString folder = parser.value("icons");
    for (zqVisualizer* visualizer : createAll(parser.isSet("clock"))) {
        std::unique_ptr<zqVisualizer> shown(visualizer);
        const QString visualizerName = shown->visualizerName();
        QFile file(folder + "/" + visualizerName + ".svg");
        if (file.exists() || !visualizerName.contains(name, Qt::CaseInsensitive))
            continue;
        stage.show(std::move(shown));
        const QByteArray icon = drawIcon(stage, parser.value("after").toDouble());
        if (icon.isEmpty() || !file.open(QIODevice::WriteOnly) || file.write(icon) != icon.size())
            qWarning("No icon for %s", qPrintable(visualizerName));
    }
    return 0;
}

/// Lets a part of the show run: pictures for the sheet, and what the beam did meanwhile for the terminal.
static QImage showPart(Stage& stage, const char* part, double seconds, const QCommandLineParser& parser, int rows)
{
    BeamMeter meter(stage);
    stage.play(seconds);
    const QImage sheet = contactSheet(
        stage, parser.value("columns").toInt(), rows, parser.value("every").toDouble(), parser.value("side").toInt());
    qInfo("%12s: %s", part, qPrintable(meter.take()));
    return sheet;
}

/// One sheet below the other.
static QImage joined(const std::vector<QImage>& sheets)
{
    int height = 0;
    for (const QImage& sheet : sheets)
        height += sheet.height();
    QImage all(sheets.front().width(), height, QImage::Format_RGB32);
    QPainter painter(&all);
    int y = 0;
    for (const QImage& sheet : sheets) {
        painter.drawImage(0, y, sheet);
        y += sheet.height();
    }
    return all;
}

/// Before the first sound, with music, and in silence.
static QImage lookAt(Stage& stage, const QCommandLineParser& parser)
{
    constexpr double QuietSeconds = 3;
    stage.hasSound = false;
    std::vector<QImage> sheets{showPart(stage, "before sound", QuietSeconds, parser, 1)};
    stage.hasSound = true;
    sheets.push_back(
        showPart(stage, "with music", parser.value("after").toDouble(), parser, parser.value("rows").toInt()));
    stage.music.volume = 0;
    stage.tone = nullptr;
    sheets.push_back(showPart(stage, "in silence", QuietSeconds, parser, 1));
    return joined(sheets);
}

/// The same without pictures, in one line.
static QString measure(Stage& stage, double secondsOfMusic)
{
    constexpr double QuietSeconds = 3;
    constexpr double SilentSeconds = 10;
    BeamMeter meter(stage);
    stage.hasSound = false;
    stage.play(QuietSeconds);
    stage.hasSound = true;
    stage.play(secondsOfMusic);
    stage.music.volume = 0;
    stage.tone = nullptr;
    stage.play(SilentSeconds);
    return meter.take();
}

int main(int argc, char** argv)
{
    qputenv("QT_QPA_PLATFORM", "offscreen");
    QApplication app(argc, argv);
    QCommandLineParser parser;
    parser.addPositionalArgument("name", "The visualizer's name, or a part of it; or a file.");
    parser.addOptions({{"after", "Seconds of music before its first picture.", "seconds", "5"},
        {"measure", "Tells in a line what the beam does in so many seconds of music, of all with this name.",
            "seconds"},
        {"every", "Seconds between the pictures.", "seconds", "0.25"}, {"volume", "Of the music.", "volume", "0.7"},
        {"music", "Plays this file.", "file"}, {"columns", "Pictures side by side.", "count", "8"},
        {"rows", "Rows with music, between one before the first sound and one in silence.", "count", "3"},
        {"side", "Pixels of a picture.", "pixels", "260"}, {"to", "The file to write.", "file", "look.png"},
        {"icons", "Writes the icons that this folder lacks.", "folder"}, {"clock", "Takes the name for a clock's."},
        {"time", "What clocks show at first.", "hh:mm:ss", "10:08:24"},
        {"text", "Shows a text in place of a visualizer.", "text"},
        {"size", "Lets the text run as on the page Text, so many times as large.", "factor"},
        {"font", "Of the running text.", "name", "Roboto"}, {"space", "The running text stands in space."},
        {"effect", "Changes the picture.", "name"}});
    parser.addHelpOption();
    parser.process(app);

    zqSvgFontManager fonts{RESOURCES_DIR};
    const auto effects = zqFilterFactory::instance()->create({parser.value("effect")}); // the stage's end asks them
    if (parser.isSet("effect") && effects.empty()) {
        qWarning("There is no such effect.");
        return 1;
    }
    const auto tone = toneOf(parser.value("music"));
    if (parser.isSet("music") && !tone) {
        qWarning("The file can't be played.");
        return 1;
    }
    const int startMs = QTime::fromString(parser.value("time"), "hh:mm:ss").msecsSinceStartOfDay();
    const auto setUp = [&](Stage& stage) {
        zqAppPlatform::addVectorFonts(stage.core->svgFontManager());
        zqRandomGenerator::instance()->seed(1);
        zqTimeSource::replace([&stage, startMs] { return startMs + qint64(1000 * stage.seconds()); });
        stage.music.volume = parser.value("volume").toFloat();
        stage.tone = tone;
        if (!effects.empty())
            stage.core->filterManager()->setGlobalFilter(effects.front().get());
    };

    QStringList names = parser.positionalArguments();
    if (names.isEmpty())
        names.append(QString());
    QStringList found{parser.value("text")};
    {
        Stage stage;
        setUp(stage);
        const QString name = names.front();
        if (parser.isSet("icons"))
            return drawIcons(stage, parser, name);
        if (QFile::exists(QString(name).replace(".ild.zqs", ".mp3")) && name.endsWith(".ild.zqs"))
            return lookAtShow(stage, name, parser).save(parser.value("to")) ? 0 : 1;
        if (!parser.isSet("text"))
            found = namesLike(names, parser.isSet("clock"));
    }
    if (found.isEmpty()) {
        qWarning("There is no such visualizer.");
        return 1;
    }
    for (const QString& name : qAsConst(found)) {
        Stage stage; // of its own: nobody has heard the music of the one before
        setUp(stage);
        std::unique_ptr<zqVisualizer> visualizer = create(name, parser);
        const zqVisualizer* shown = visualizer.get();
        stage.show(std::move(visualizer));
        for (int i = 0; i < MostWaits && !shown->isValid(); ++i)
            QThread::msleep(10); // for a picture that is being traced

        if (!parser.isSet("measure")) {
            qInfo("%s", qPrintable(name));
            return lookAt(stage, parser).save(parser.value("to")) ? 0 : 1;
        }
        qInfo("%s | %s", qPrintable(measure(stage, parser.value("measure").toDouble())), qPrintable(name));
    }
    return 0;
}
