#include "TestShell.h"
#include "zqAnimationBpmDelegator.h"
#include "zqFilterManager.h"
#include "zqHeardTrack.h"
#include "zqIldaFrameDrawer.h"
#include "zqIldaObject.h"
#include "zqIldaVisualizer.h"
#include "zqProjectionScene.h"
#include "zqRendererOpenlase.h"
#include "zqSvgTracerObject.h"
#include "zqSvgVisualizer.h"

#include <gtest/gtest.h>

#include <QFile>
#include <QFileInfo>
#include <QSemaphore>
#include <QSignalSpy>
#include <QTemporaryDir>
#include <QTest>

#include <algorithm>
#include <cmath>
#include <functional>

namespace {

/// The lit points of what is drawn.
zqVertexFrame lit(const std::function<void(zqRendererOpenlase*)>& draw)
{
    zqRendererOpenlase renderer;
    EXPECT_TRUE(renderer.init());
    draw(&renderer);
    zqVertexFrame points;
    for (const zqVertex& point : renderer.renderFrame(30))
        if (!point.isBlank())
            points.push_back(point);
    return points;
}

std::vector<OLPoint> line(float y, uint32_t color)
{
    return {{-0.5f, y, 0, color}, {0.5f, y, 0, color}};
}

zqProjectionScene sample()
{
    zqProjectionScene scene;
    scene.layers.resize(2);
    scene.layers[0].polylines = {line(0.25f, 0xFF0000), line(-0.25f, 0x00FF00)};
    scene.layers[1].polylines = {line(0.75f, 0x0000FF)};
    scene.layers[1].drawingStyle = zqProjectionLayer::Snakes;
    scene.layers[1].colorStyle = zqProjectionLayer::Secondary;
    scene.layers[1].highPriority = false;
    return scene;
}
} // namespace

TEST(Drawing, ComesBackFromItsFile)
{
    const QTemporaryDir dir;
    const QString path = dir.filePath("a.zqdr1");
    ASSERT_TRUE(sample().saveFile(path));
    EXPECT_EQ(QFileInfo(path).size(), 5 + 4 + (4 + 2 * 44 + 25) + (4 + 44 + 25) + 22);
    zqProjectionScene read;
    ASSERT_TRUE(read.loadFile(path));
    EXPECT_EQ(read, sample());

    // A cut file gives what it still holds, and a count that is too high no trouble.
    QFile file(path);
    ASSERT_TRUE(file.resize(5 + 4 + 117 + 4 + 4 + 20 + 3));
    zqProjectionScene cut;
    ASSERT_TRUE(cut.loadFile(path));
    ASSERT_EQ(cut.layers.size(), 2u);
    EXPECT_EQ(cut.layers[0], sample().layers[0]);
    ASSERT_EQ(cut.layers[1].polylines.size(), 1u);
    EXPECT_EQ(cut.layers[1].polylines[0].size(), 1u);
    ASSERT_TRUE(file.open(QIODevice::ReadWrite));
    file.seek(5 + 4);
    file.write("\x7f\xff\xff\xff");
    file.close();
    EXPECT_TRUE(zqProjectionScene().loadFile(path));
    EXPECT_FALSE(sample().saveFile(dir.filePath("none/a.zqdr1")));
}

TEST(Drawing, LosesPointsThatNoBeamCouldReach)
{
    const QTemporaryDir dir;
    zqProjectionScene damaged = sample();
    for (const float x : {NAN, INFINITY, -1e30f})
        damaged.layers[1].polylines[0].push_back({x, 0, 0, 0x0000FF});
    ASSERT_TRUE(damaged.saveFile(dir.filePath("a.zqdr1")));
    zqProjectionScene read;
    ASSERT_TRUE(read.loadFile(dir.filePath("a.zqdr1")));
    EXPECT_EQ(read, sample());
}

TEST(Show, PlaysItsFramesAndEndsAfterItsLoops)
{
    const QTemporaryDir dir;
    const QString path = dir.filePath("a.ZQDR1");
    ASSERT_TRUE(sample().saveFile(path));

    zqIldaObject show(path, nullptr);
    EXPECT_EQ(show.frameSize(), 3);
    const auto draw = [&show](zqRendererOpenlase* renderer) {
        show.draw(renderer);
    };
    EXPECT_TRUE(lit(draw).empty()) << "it has not begun";

    show.setLoopCount(2);
    show.setBaseFrameDuration(16); // a tick of its clock
    int finished = 0;
    QObject::connect(&show, &zqIldaObject::finished, &show, [&] { ++finished; });
    for (int run = 1; run <= 2; ++run) {
        show.start();
        const zqVertexFrame first = lit(draw);
        ASSERT_FALSE(first.empty());
        EXPECT_FLOAT_EQ(first[0].y(), 0.25f);
        EXPECT_FLOAT_EQ(first[0].r(), 1);
        auto* pacer = show.findChild<QObject*>();
        for (int tick = 0; tick < 5; ++tick)
            QMetaObject::invokeMethod(pacer, "onTimerUpdate");
        EXPECT_FALSE(show.isFinished());
        EXPECT_FLOAT_EQ(lit(draw)[0].y(), 0.75f);
        QMetaObject::invokeMethod(pacer, "onTimerUpdate");
        EXPECT_EQ(finished, run);
        EXPECT_TRUE(lit(draw).empty()) << "all loops are played";
        show.stop();
    }
}

TEST(Show, DrawsFramesThatFitPointByPoint)
{
    std::vector<OLPoint> spots;
    for (const auto& [x, points] : {std::pair(-0.5f, 600), std::pair(0.5f, 200)}) {
        spots.insert(spots.end(), 10, {x, 0, 0, 0});
        spots.insert(spots.end(), size_t(points), {x, 0, 0, 0xFF0000});
    }
    const zqVertexFrame points = lit([&](zqRendererOpenlase* renderer) { zqIldaFrameDrawer::draw(renderer, spots); });
    const auto left = std::count_if(points.begin(), points.end(), [](const zqVertex& p) { return p.x() < 0; });
    EXPECT_NEAR(double(left) / double(points.size()), 0.75, 0.01) << "it is as bright as it lasts";
}

TEST(Show, DrawsEveryStrokeOfACrowdedFrameInTime)
{
    constexpr int Columns = 20, Rows = 15;
    std::vector<OLPoint> strokes;
    for (int i = 0; i < Columns * Rows; ++i) {
        const OLPoint start{float(i % Columns) * 0.08f - 0.8f, float(i / Columns) * 0.1f - 0.7f, 0, 0};
        const OLPoint end{start.x + 0.04f, start.y, 0, 0};
        for (const uint32_t color : {0x000000, 0xFF0000})
            strokes.insert(strokes.end(), 4, {start.x, start.y, 0, color});
        for (const uint32_t color : {0xFF0000, 0x000000})
            strokes.insert(strokes.end(), 4, {end.x, end.y, 0, color});
    }
    zqRendererOpenlase renderer;
    ASSERT_TRUE(renderer.init());
    zqIldaFrameDrawer::draw(&renderer, strokes);
    const zqVertexFrame& points = renderer.renderFrame(45);
    EXPECT_LT(renderer.getLastFrameDeltaSeconds(), 1 / 22.0f);
    float length = 0;
    for (size_t i = 1; i < points.size(); ++i)
        if (!points[i - 1].isBlank() && !points[i].isBlank())
            length += std::hypot(points[i].x() - points[i - 1].x(), points[i].y() - points[i - 1].y());
    EXPECT_NEAR(length, Columns * Rows * 0.04f, 0.01f);
}

TEST(Show, StandsStillWhereASingleFrameIsLit)
{
    const QTemporaryDir dir;
    const std::vector<OLPoint> dark = line(0, 0);
    const struct
    {
        std::vector<std::vector<OLPoint>> frames;
        std::vector<float> heights;
    } cases[] = {
        {{line(0.25f, 0xFF0000), dark}, {0.25f, 0.25f, 0.25f}},
        {{dark, line(0.5f, 0xFF0000), dark}, {0.5f, 0.5f, 0.5f}},
        {{line(0.25f, 0xFF0000), dark, line(0.5f, 0xFF0000)}, {0.25f, 0, 0.5f}}, // it was made to blink
        {{dark, dark}, {0, 0, 0}},
    };
    for (const auto& c : cases) {
        zqProjectionScene drawing;
        drawing.layers.resize(1);
        drawing.layers[0].polylines = c.frames;
        ASSERT_TRUE(drawing.saveFile(dir.filePath("a.zqdr1")));
        zqIldaObject show(dir.filePath("a.zqdr1"), nullptr);
        show.setBaseFrameDuration(16); // a tick of its clock
        show.start();
        for (const float height : c.heights) {
            const zqVertexFrame points = lit([&show](zqRendererOpenlase* renderer) { show.draw(renderer); });
            EXPECT_FLOAT_EQ(points.empty() ? 0 : points[0].y(), height);
            QMetaObject::invokeMethod(show.findChild<zqAnimationBpmDelegator*>(), "onTimerUpdate");
        }
    }
}

TEST(Show, GoesByItsMusicEvenWithoutASoundOutput)
{
    const QTemporaryDir dir;
    ASSERT_TRUE(sample().saveFile(dir.filePath("a.zqdr1")));
    QFile music(dir.filePath("a.mp3"));
    ASSERT_TRUE(music.open(QIODevice::WriteOnly) && music.write("no music") > 0);
    music.close();

    zqIldaObject show(dir.filePath("a.zqdr1"), nullptr);
    show.setBaseFrameDuration(400);
    show.setLoopCount(1);
    QSignalSpy finished(&show, &zqIldaObject::finished);
    const auto height = [&show] {
        const zqVertexFrame frame = lit([&show](zqRendererOpenlase* renderer) { show.draw(renderer); });
        return frame.empty() ? 0 : frame[0].y();
    };
    show.start();
    EXPECT_FLOAT_EQ(height(), 0.25f) << "it waits for the sound";
    constexpr int LongestMs = 30000; // of a busy machine that loads its decoders
    ASSERT_TRUE(QTest::qWaitFor([&] { return height() != 0.25f; }, LongestMs));
    QThread::msleep(420); // a busy main thread
    EXPECT_NE(height(), -0.25f) << "the picture goes on";
    EXPECT_TRUE(finished.count() > 0 || finished.wait(LongestMs));
    EXPECT_FLOAT_EQ(height(), 0);
}

TEST(Show, OfASinglePictureLetsItsMusicPlayOn)
{
    const QTemporaryDir dir;
    zqProjectionScene picture;
    picture.layers.resize(1);
    picture.layers[0].polylines = {line(0.25f, 0xFF0000)};
    ASSERT_TRUE(picture.saveFile(dir.filePath("a.zqdr1")));
    ASSERT_TRUE(QFile(dir.filePath("a.mp3")).open(QIODevice::WriteOnly));
    zqIldaObject show(dir.filePath("a.zqdr1"), nullptr);
    show.start();
    const zqHeardTrack* music = show.findChild<zqHeardTrack*>();
    constexpr int LongestMs = 30000; // of a busy machine that loads its decoders
    EXPECT_TRUE(QTest::qWaitFor([music] { return music->seconds() > 0.3; }, LongestMs)) << "a frame lasts 0.05 s";
}

TEST(Show, BeginsWhenItsFileIsReadAndNotAfterItWasStopped)
{
    const QTemporaryDir dir;
    ASSERT_TRUE(sample().saveFile(dir.filePath("a.zqdr1")));
    zqIldaObject show(dir.filePath("a.zqdr1"), nullptr);
    show.setBaseFrameDuration(16);
    show.setLoopCount(1);
    QSignalSpy finished(&show, &zqIldaObject::finished);
    const auto isDark = [&show] {
        return lit([&show](zqRendererOpenlase* renderer) { show.draw(renderer); }).empty();
    };

    for (const bool isStoppedEarly : {true, false}) {
        // A disk that takes its time.
        QThreadPool* workers = QThreadPool::globalInstance();
        QSemaphore disk;
        for (int i = 0; i < workers->maxThreadCount(); ++i)
            workers->start([&disk] { disk.acquire(); });
        show.loadAside();
        show.start();
        EXPECT_TRUE(isDark());
        if (isStoppedEarly)
            show.stop();
        disk.release(workers->maxThreadCount());
        workers->waitForDone();
        EXPECT_EQ(isDark(), isStoppedEarly);
        EXPECT_EQ(finished.wait(isStoppedEarly ? 100 : 5000), !isStoppedEarly);
    }
}

TEST(Show, IsNoSilenceWhileItsOwnMusicPlays)
{
    TestShell shell;
    const zqSoundLevelFilter& gate = *shell.core()->filterManager()->soundLevelFilter();
    const QTemporaryDir dir;
    ASSERT_TRUE(sample().saveFile(dir.filePath("a.zqdr1")));
    zqIldaObject show(dir.filePath("a.zqdr1"), nullptr);
    for (const char* music : {"b.mp3", "a.mp3", "A.MP3"}) {
        QFile file(dir.filePath(music));
        ASSERT_TRUE(file.open(QIODevice::WriteOnly));
        show.start();
        EXPECT_EQ(gate.isResting(), music[0] != 'b') << music;
        show.stop();
        EXPECT_FALSE(gate.isResting());
        file.remove();
    }
    ASSERT_TRUE(QFile::link("/dev/zero", dir.filePath("a.mp3")));
    show.start();
    EXPECT_FALSE(gate.isResting()) << "music without an end";
}

TEST(Show, StaysDarkWithoutAFile)
{
    for (const char* path : {"", "/none.ild", "/none.txt"}) {
        zqIldaVisualizer show(path);
        zqVertexFrame points = lit([&show](zqRendererOpenlase* renderer) {
            show.setRenderer(renderer);
            show.start();
            show.draw();
            show.stop();
        });
        EXPECT_TRUE(points.empty());
        EXPECT_TRUE(show.createPreview().isNull());
    }
}

TEST(Trace, GrowsAlongThePathsStandsAndBeginsAgain)
{
    zqBezierPath left({zqBezierCurve::line({-0.8f, -0.8f}, {-0.8f, 0.8f})});
    zqBezierPath right({zqBezierCurve::line({0.8f, -0.8f}, {0.8f, 0.8f})});
    left.setColor(0x0000FF);
    right.setColor(0x0000FF);
    zqSvgTracerObject tracer({left, {}, right});
    tracer.updateTraceDuration(2);
    tracer.updateTraceFade(1);

    // How far up the right line is drawn; -1 when it has not begun. Sparks fly elsewhere or are not blue.
    const auto heightAfter = [&tracer](int ms) {
        float height = -1;
        for (const zqVertex& p : lit([&](zqRendererOpenlase* renderer) { tracer.drawAfter(ms, renderer); }))
            if (std::fabs(p.x() - 0.8f) < 0.001f)
                height = std::max(height, p.y());
        return height;
    };
    EXPECT_EQ(heightAfter(0), -1);
    EXPECT_EQ(heightAfter(900), -1);
    EXPECT_NEAR(heightAfter(600), 0, 0.03f);
    EXPECT_NEAR(heightAfter(600), 0.8f, 0.001f);
    EXPECT_NEAR(heightAfter(800), 0.8f, 0.001f);
    EXPECT_EQ(heightAfter(200), -1);
}

TEST(Trace, StandsForMonths)
{
    constexpr int DayMs = 86400000;
    zqBezierPath path;
    path.add(zqBezierCurve::line({-0.8f, 0}, {0.8f, 0}));
    zqSvgTracerObject tracer({path});
    for (const int days : {24, 1, 24, 24}) {
        float right = -1;
        for (const zqVertex& p : lit([&](zqRendererOpenlase* renderer) { tracer.drawAfter(days * DayMs, renderer); }))
            right = std::max(right, p.x());
        EXPECT_NEAR(right, 0.8f, 0.001f);
    }
}

TEST(Trace, EndsWithEveryLineOfACrowdedDrawing)
{
    constexpr int Rows = 40, Dashes = 50;
    constexpr float Dash = 1.6f / Dashes;
    std::vector<zqBezierPath> rows(Rows);
    for (int i = 0; i < Rows * Dashes; ++i) {
        const zqVec2 start(float(i % Dashes) * Dash - 0.8f, float(i / Dashes) * 0.04f - 0.8f);
        rows[i / Dashes].add(zqBezierCurve::line(start, start + zqVec2(Dash, 0)));
    }
    zqSvgTracerObject tracer(rows);
    tracer.updateTraceDuration(1);
    std::vector<float> reach(Rows, -1);
    const auto draw = [&](zqRendererOpenlase* renderer) {
        renderer->setRenderParamsBezier();
        OLRenderParams params = renderer->renderParams();
        params.render_flags |= OL_RENDER_SMOOTH;
        renderer->setRenderParams(&params);
        tracer.drawAfter(1100, renderer);
    };
    for (const zqVertex& p : lit(draw)) {
        float& right = reach.at(size_t(std::lround((p.y() + 0.8f) / 0.04f)));
        right = std::max(right, p.x());
    }
    for (const float right : reach)
        EXPECT_NEAR(right, 0.8f, 0.01f);
}

TEST(SvgDrawing, IsReadWhenShownAndAgainWhenItsFileChanges)
{
    const QTemporaryDir dir;
    const QString path = dir.filePath("v1.2 logo.svg");
    const auto write = [&path](const char* line, int day) {
        QFile file(path);
        EXPECT_TRUE(file.open(QIODevice::WriteOnly));
        file.write("<svg xmlns='http://www.w3.org/2000/svg' viewBox='0 0 10 10' fill='none' stroke='#f00'>"
            + QByteArray(line) + "</svg>");
        file.flush(); // or it would get the time of now
        file.setFileTime({QDate(2020, 1, day), {}}, QFileDevice::FileModificationTime);
    };
    write("<path d='M0 5H10'/>", 1);

    zqSvgVisualizer drawing(path, false);
    EXPECT_EQ(drawing.visualizerName(), "v1.2 logo");
    EXPECT_FALSE(drawing.isValid());
    const auto shown = [&drawing] {
        drawing.prepare();
        EXPECT_TRUE(QTest::qWaitFor([&drawing] { return drawing.isReady(); }));
        return lit([&drawing](zqRendererOpenlase* renderer) {
            drawing.setRenderer(renderer);
            drawing.start();
            drawing.draw();
        });
    };
    EXPECT_FLOAT_EQ(shown().at(0).y(), 0);
    EXPECT_TRUE(drawing.isValid());
    write("<path d='M1 1H2'/>", 3);
    EXPECT_NEAR(shown().at(0).x(), -1, 0.01f) << "a speck fills the picture";
    write("", 2);
    EXPECT_TRUE(shown().empty());
    EXPECT_TRUE(drawing.createPreview().isNull());
    write("<path d='M0 5H10'/>", 2);
    EXPECT_FALSE(shown().empty()) << "the same file, which couldn't be read for a moment";
}

TEST(SvgDrawing, IsKeptForAWhileAfterItWasShown)
{
    const QTemporaryDir dir;
    const QString path = dir.filePath("line.svg");
    QFile file(path);
    ASSERT_TRUE(file.open(QIODevice::WriteOnly));
    file.write("<svg xmlns='http://www.w3.org/2000/svg' viewBox='0 0 10 10'><path d='M0 5H10' stroke='#f00'/></svg>");
    file.close();

    std::vector<std::unique_ptr<zqSvgVisualizer>> drawings;
    for (int i = 0; i <= zqSvgVisualizer::KeptDrawings; i++)
        drawings.push_back(std::make_unique<zqSvgVisualizer>(path, true));
    zqSvgVisualizer onShow(path, true);
    onShow.start();
    for (const auto& drawing : drawings) {
        drawing->start();
        drawing->stop();
    }
    EXPECT_FALSE(drawings[0]->isValid());
    EXPECT_TRUE(drawings[1]->isValid());
    EXPECT_TRUE(onShow.isValid());

    drawings[0]->prepare();
    EXPECT_TRUE(QTest::qWaitFor([&] { return drawings[0]->isReady(); }));
    EXPECT_TRUE(drawings[0]->isValid());
}
