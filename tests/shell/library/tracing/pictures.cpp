#include "Settings.h"
#include "zqImageHelper.h"
#include "zqVisionVisualizer.h"

#include <opencv2/imgproc.hpp>

#include <gtest/gtest.h>

#include <QBuffer>
#include <QPainter>
#include <QTemporaryDir>
#include <QTest>

#include <numeric>

using Processor = zqVisionImageProcessor;

namespace {

/// Grey ground with squares of another grey.
cv::Mat squares(const cv::Size& size, int columns, int rows, int side, int contrast)
{
    cv::Mat image(size, CV_8UC3, cv::Scalar::all(100));
    for (int i = 0; i < columns * rows; ++i) {
        const cv::Point center(
            size.width * (2 * (i % columns) + 1) / (2 * columns), size.height * (2 * (i / columns) + 1) / (2 * rows));
        image(cv::Rect(center.x - side / 2, center.y - side / 2, side, side)) = cv::Scalar::all(100 + contrast);
    }
    return image;
}

float lengthOf(const Processor::Curves& curves)
{
    return std::accumulate(curves.begin(), curves.end(), 0.0f,
        [](float sum, const auto& curve) { return sum + float(cv::arcLength(curve, false)); });
}

/// Width and height of what the lines take.
cv::Size2f sizeOf(const Processor::Curves& curves)
{
    float right = 0, top = 0;
    for (const auto& curve : curves)
        for (const cv::Point2f& point : curve) {
            right = std::max(right, std::abs(point.x));
            top = std::max(top, std::abs(point.y));
        }
    return {2 * right, 2 * top};
}
} // namespace

TEST(Tracing, DrawsAnEdgeOnceAndInItsPlace)
{
    const Processor::Curves curves = Processor::processImage(480, squares({640, 480}, 1, 1, 320, 150), 100);
    EXPECT_NEAR(lengthOf(curves), 4, 0.1) << "half as wide as the laser's square";
    EXPECT_NEAR(sizeOf(curves).width, 1, 0.02);
    EXPECT_NEAR(sizeOf(curves).height, 1, 0.02);
}

TEST(Tracing, KeepsStraightSidesAndSharpCorners)
{
    const std::vector<cv::Point> shapes[] = {
        {{60, 50}, {420, 50}, {420, 310}, {60, 310}},
        {{100, 80}, {300, 130}, {270, 250}, {70, 200}},
        {{240, 40}, {310, 260}, {170, 260}},
    };
    for (const std::vector<cv::Point>& shape : shapes) {
        cv::Mat image(480, 480, CV_8UC3, cv::Scalar::all(255));
        cv::fillPoly(image, std::vector<std::vector<cv::Point>>{shape}, cv::Scalar::all(0));
        const Processor::Curves curves = Processor::processImage(480, image, 100);
        ASSERT_EQ(curves.size(), 1u);
        EXPECT_EQ(curves[0].size(), shape.size() + 1) << "no corner that isn't there";
        for (const cv::Point& corner : shape) {
            const cv::Point2f place(float(corner.x) / 240 - 1, 1 - float(corner.y) / 240);
            EXPECT_TRUE(std::any_of(curves[0].begin(), curves[0].end(), [&](const cv::Point2f& point) {
                return cv::norm(point - place) < 0.02;
            })) << corner;
        }
    }
}

TEST(Tracing, ClosesTheOutlineOfAShape)
{
    for (const int radius : {20, 35, 60, 110, 200}) {
        cv::Mat image(480, 480, CV_8UC3, cv::Scalar());
        cv::circle(image, {240, 240}, radius, cv::Scalar::all(255), cv::FILLED);
        const Processor::Curves curves = Processor::processImage(480, image, 100);
        ASSERT_EQ(curves.size(), 1u) << radius;
        EXPECT_EQ(curves[0].front(), curves[0].back()) << radius;
    }
}

TEST(Tracing, LowersTheContrastUntilItFindsEnough)
{
    EXPECT_EQ(Processor::processImage(480, squares({480, 480}, 1, 1, 200, 30), 100).size(), 1u);
    EXPECT_TRUE(Processor::processImage(480, squares({480, 480}, 1, 1, 200, 0), 100).empty());

    const QImage image = zqImageHelper::QImageFromMat(squares({480, 480}, 1, 1, 200, 30));
    EXPECT_EQ(Processor::processImageCustom(480, image, 5, 1, 1).size(), 1u);
}

TEST(TracingForABurn, HasOneLineForEachStroke)
{
    const auto burnt = [](const cv::Mat& image) {
        return Processor::processImageCustom(480, zqImageHelper::QImageFromMat(image), 0.5f, 2.5f, 1.66f);
    };
    for (const int width : {1, 2, 5, 8}) {
        cv::Mat ring(480, 480, CV_8UC3, cv::Scalar::all(255));
        cv::circle(ring, {240, 240}, 150, {}, width, cv::LINE_AA);
        for (const cv::Mat& image : {ring, cv::Mat(~ring)}) {
            const Processor::Curves curves = burnt(image);
            ASSERT_EQ(curves.size(), 1u) << width;
            EXPECT_NEAR(lengthOf(curves), 2 * M_PI * 150 / 240, 0.04) << width;
            EXPECT_NEAR(sizeOf(curves).width, 300.0 / 240, 0.01) << width;
        }

        // A letter, whose strokes touch, with a dot over it.
        cv::Mat letter(480, 480, CV_8UC3, cv::Scalar::all(255));
        cv::line(letter, {200, 100}, {200, 160}, {}, width);
        for (const int y : {100, 130, 160})
            cv::line(letter, {200, y}, {240, y}, {}, width);
        const float length = lengthOf(burnt(letter));
        EXPECT_NEAR(length, 180.0 / 240, 0.06) << width;
        cv::circle(letter, {220, 85}, 3, {}, cv::FILLED);
        EXPECT_GT(lengthOf(burnt(letter)), length + 8.0 / 240) << width;
    }
    EXPECT_NEAR(lengthOf(burnt(squares({480, 480}, 1, 1, 200, 150))), 800.0 / 240, 0.1) << "its outline";

    // A line that ends at others, whatever its slope.
    for (const int slope : {-80, -40, 40, 80}) {
        cv::Mat gate(480, 480, CV_8UC3, cv::Scalar::all(255));
        cv::rectangle(gate, {140, 100}, {340, 380}, {}, 2);
        cv::line(gate, {140, 240 - slope}, {340, 240 + slope}, {}, 2);
        EXPECT_NEAR(lengthOf(burnt(gate)), (960 + std::hypot(200, 2 * slope)) / 240, 0.1) << slope;
    }
}

TEST(TracingForABurn, ShowsMoreWithEachQuarterOfASetting)
{
    cv::Mat pale(480, 480, CV_8UC3, cv::Scalar::all(255));
    for (int i = 0; i < 9; ++i) { // each paler and shorter than the one before
        const double size = std::pow(0.65, i);
        cv::ellipse(pale, {30, 50 * i - 170}, {400, 200}, 0, 90 - 30 * size, 90, cv::Scalar::all(255 - 230 * size), 2);
    }
    for (int x = 0; x < 60; ++x) // a stroke that fades
        cv::line(pale, {400 + x, 40}, {400 + x, 41}, cv::Scalar::all(195 + x));
    cv::Mat black(480, 480, CV_8UC3, cv::Scalar::all(255));
    for (int i = 0; i < 8; ++i) // each shorter than the one before, and closer to it
        cv::ellipse(black, {60, 70 * i - 4 * i * i - 150}, {300, 200}, 0, 50 + 4 * i, 90, {}, 2);
    for (const int x : {420, 440}) // strokes that run into each other
        cv::line(black, {x, 20}, {430, 220}, {}, 3, cv::LINE_AA);
    for (const auto& [from, to] : {std::pair(20, 150), {160, 300}, {325, 460}}) // a torn one
        cv::line(black, {from, 460}, {to, 460}, {}, 3);

    struct Setting
    {
        const char* name;
        float least[3]; ///< sensitivity, length of lines, detail
        float most[3];
    };
    const Setting settings[] = {
        {"sensitivity", {0.1f, 2.5f, 1.66f}, {0.9f, 2.5f, 1.66f}},
        {"length", {0.5f, 1, 1.66f}, {0.5f, 4, 1.66f}},
        {"detail", {0.5f, 2.5f, 0.33f}, {0.5f, 2.5f, 2.99f}},
    };
    for (const Setting& setting : settings) {
        const auto shownAt = [&](const cv::Mat& image, int quarter) {
            const auto value = [&](int i) {
                return setting.least[i] + (setting.most[i] - setting.least[i]) * float(quarter) / 4;
            };
            return lengthOf(
                Processor::processImageCustom(480, zqImageHelper::QImageFromMat(image), value(0), value(1), value(2)));
        };
        for (const cv::Mat& image : {pale, black}) {
            float before = 0;
            for (int quarter = 0; quarter <= 4; ++quarter) {
                const float shown = shownAt(image, quarter);
                EXPECT_GT(shown, before) << setting.name << quarter;
                before = shown;
            }
        }
    }
}

TEST(TracingForABurn, HasSharpCornersWithMoreDetail)
{
    cv::Mat square(480, 480, CV_8UC3, cv::Scalar::all(255));
    cv::rectangle(square, {140, 140}, {340, 340}, {}, 3);
    const auto wornAt = [&](float detail) {
        float farthest = 0;
        for (const auto& curve :
            Processor::processImageCustom(480, zqImageHelper::QImageFromMat(square), 0.5f, 2.5f, detail))
            for (const cv::Point2f& point : curve)
                farthest = std::max(farthest, point.x + point.y);
        return 200 - farthest * 240; // pixels
    };
    EXPECT_LT(wornAt(2.99f), 0.6f * wornAt(1.66f));
}

TEST(Tracing, DrawsMoreWithMoreQuality)
{
    const cv::Mat image = squares({480, 480}, 8, 8, 30, 150);
    const auto lines = [&](int quality) {
        return double(Processor::processImage(480, image, quality).size());
    };
    EXPECT_EQ(lines(-5), 0);
    EXPECT_GT(lines(50), 10);
    EXPECT_GT(lines(100), 1.2 * lines(50));
    EXPECT_GT(lines(250), 1.2 * lines(100));
}

TEST(Tracing, SurvivesAnyPicture)
{
    for (const cv::Mat& image : {cv::Mat(1, 1000, CV_8UC3, cv::Scalar()), cv::Mat(1000, 1, CV_8UC3, cv::Scalar()),
             cv::Mat(100, 100, CV_32FC2, cv::Scalar()), cv::Mat()})
        EXPECT_TRUE(Processor::processImage(480, image, 100).empty());
    EXPECT_TRUE(Processor::processImage(0, squares({480, 480}, 1, 1, 200, 100), 100).empty());
}

TEST(TracedPicture, IsUprightAndStandsOutFromItsGround)
{
    const QTemporaryDir folder;
    // A white bar on nothing.
    QImage logo(600, 300, QImage::Format_ARGB32);
    logo.fill(Qt::transparent);
    QPainter(&logo).fillRect(100, 120, 400, 60, Qt::white);
    ASSERT_TRUE(logo.save(folder.filePath("logo.png")));
    const cv::Size2f bar = sizeOf(Processor::processImageFile(480, folder.filePath("logo.png")));
    EXPECT_NEAR(bar.width, 4.0 / 3, 0.05);
    EXPECT_NEAR(bar.height, 0.2, 0.05);

    // The same from a camera held on its side.
    QByteArray bytes;
    QBuffer buffer(&bytes);
    QImage photo(logo.size(), QImage::Format_RGB32);
    photo.fill(Qt::black);
    QPainter(&photo).drawImage(0, 0, logo);
    ASSERT_TRUE(photo.save(&buffer, "JPG"));
    const QByteArray turned = QByteArray::fromHex("ffe1002245786966000049492a000800000001001201030001000000060000000000"
                                                  "0000");
    QFile file(folder.filePath("photo.jpg"));
    ASSERT_TRUE(file.open(QIODevice::WriteOnly));
    file.write(bytes.insert(2, turned));
    file.close();
    const cv::Size2f upright = sizeOf(Processor::processImageFile(480, file.fileName()));
    EXPECT_NEAR(upright.height, 4.0 / 3, 0.05);
    EXPECT_NEAR(upright.width, 0.2, 0.05);
}

TEST(TracedPicture, MayHaveAsManyPixelsAsAnyPhoto)
{
    const QTemporaryDir folder;
    const auto write = [&](const char* name, const QByteArray& bytes) {
        QFile file(folder.filePath(name));
        EXPECT_TRUE(file.open(QIODevice::WriteOnly));
        file.write(bytes);
        return file.fileName();
    };
    // A small photo that claims to have 108 million: the rest of it is missing, and grey.
    QByteArray bytes;
    QBuffer buffer(&bytes);
    ASSERT_TRUE(QImage(8, 8, QImage::Format_RGB32).save(&buffer, "JPG"));
    const int size = bytes.indexOf("\xFF\xC0") + 5;
    const QString photo = write("photo.jpg", bytes.replace(size, 4, QByteArray::fromHex("23282ee0")));
    EXPECT_EQ(Processor::readPicture(480, photo).size(), QSize(480, 360));
    const QString progressive = write("progressive.jpg", bytes.replace("\xFF\xC0", "\xFF\xC2"));
    EXPECT_FALSE(Processor::whyRefused(progressive).isEmpty()) << "all of it lies in memory";
    // A single pixel on a screen of 1000 x 500.
    const QString screen = write(
        "screen.gif", QByteArray::fromHex("474946383961e803f401800000000000ffffff2c00000000010001000002024401003b"));
    EXPECT_EQ(Processor::readPicture(480, screen).size(), QSize(480, 240));

    const struct
    {
        const char* header; ///< width, height, depth, colours and so on, and their checksum
        bool isTaken;
    } cases[] = {
        {"00004e2000002ee00802000000f64c833f", true}, // 240 million
        {"00004e20000032c8080600000032af6589", false}, // 260 million
        {"00002ee0000023280800000000e8422e34", false}, // 108 million, but grey
        {"00002ee000002328100200000012db3afc", false}, // 16 bits a colour
        {"00002ee0000023280802000001354cd629", false}, // interlaced
    };
    for (const auto& [header, isTaken] : cases) {
        const QString path = write(
            "a.png", QByteArray::fromHex("89504e470d0a1a0a0000000d49484452" + QByteArray(header) + "0000000849444154"));
        EXPECT_EQ(Processor::whyRefused(path).isEmpty(), isTaken) << header;
    }
}

/// Its painter would read each file that it names: here the drawing itself, again and again.
TEST(TracedPicture, IsNoDrawingUnderAPicturesName)
{
    const QTemporaryDir folder;
    QFile file(folder.filePath("logo.png"));
    ASSERT_TRUE(file.open(QIODevice::WriteOnly));
    file.write("<svg xmlns:xlink='http://www.w3.org/1999/xlink'><image width='9' height='9' xlink:href='"
        + file.fileName().toUtf8() + "'/></svg>");
    file.close();
    EXPECT_TRUE(Processor::readPicture(480, file.fileName()).isNull());
}

TEST(TracedPicture, HasNoSpecksOfItsCompression)
{
    const QTemporaryDir folder;
    QImage logo(120, 120, QImage::Format_RGB32);
    logo.fill(Qt::white);
    QPainter painter(&logo);
    painter.setBrush(Qt::black);
    painter.drawEllipse(10, 60, 50, 40);
    painter.drawEllipse(75, 70, 30, 24);
    painter.end();
    ASSERT_TRUE(logo.save(folder.filePath("logo.jpg"), "JPG", 75));
    EXPECT_EQ(Processor::processImageFile(480, folder.filePath("logo.jpg")).size(), 2u);
}

TEST(TracedPicture, HasSmoothEdgesHoweverSmallItIs)
{
    const QTemporaryDir folder;
    QImage face(96, 96, QImage::Format_RGB32);
    face.fill(Qt::white);
    QPainter painter(&face);
    painter.setRenderHint(QPainter::Antialiasing);
    painter.setPen(Qt::NoPen);
    painter.setBrush(Qt::darkGray);
    painter.drawEllipse(4, 4, 88, 88);
    painter.setBrush(Qt::white);
    painter.drawRoundedRect(30, 28, 12, 18, 6, 6);
    painter.drawRoundedRect(54, 28, 12, 18, 6, 6);
    painter.end();
    ASSERT_TRUE(face.save(folder.filePath("face.png")));
    EXPECT_EQ(Processor::processImageFile(480, folder.filePath("face.png")).size(), 3u);
}

TEST(TracedPicture, KeepsItsDetail)
{
    const FreshSettings fresh;
    const QTemporaryDir folder;
    const QString path = folder.filePath("v1.2 boxes.png");
    QImage boxes(480, 480, QImage::Format_RGB32);
    boxes.fill(Qt::white);
    QPainter painter(&boxes);
    for (int i = 0; i < 64; ++i)
        painter.fillRect(15 + i % 8 * 60, 15 + i / 8 * 60, 30, 30, Qt::black);
    ASSERT_TRUE(boxes.save(path));

    zqVisionVisualizer visualizer(path);
    EXPECT_EQ(visualizer.visualizerName(), "v1.2 boxes");
    EXPECT_FALSE(visualizer.isValid()) << "nothing is read before it is shown";
    visualizer.prepare();
    EXPECT_TRUE(QTest::qWaitFor([&] { return visualizer.isValid(); }));
    const QImage usual = visualizer.createPreview();
    visualizer.setImageProcessorQuality(200);
    EXPECT_NE(visualizer.createPreview(), usual);
    zqVisionVisualizer next(path);
    EXPECT_EQ(next.createPreview(), visualizer.createPreview());

    settings().setValue("visualizers/" + path + "/quality", 500);
    zqVisionVisualizer spoilt(path);
    EXPECT_EQ(spoilt.createPreview(), usual);
}

TEST(TracedPicture, IsReadAgainWhenItCouldNotBeRead)
{
    const FreshSettings fresh;
    const QTemporaryDir folder;
    const QString path = folder.filePath("box.png");
    const auto write = [&path](const QByteArray& content) {
        QFile file(path);
        EXPECT_TRUE(file.open(QIODevice::WriteOnly));
        file.write(content);
        file.flush();
        file.setFileTime({QDate(2020, 1, 1), {}}, QFileDevice::FileModificationTime);
    };
    QImage box(100, 100, QImage::Format_RGB32);
    box.fill(Qt::white);
    QPainter(&box).fillRect(20, 20, 60, 60, Qt::black);
    QBuffer png;
    ASSERT_TRUE(box.save(&png, "PNG"));

    write({});
    zqVisionVisualizer visualizer(path);
    visualizer.prepare();
    ASSERT_TRUE(QTest::qWaitFor([&] { return visualizer.isReady(); }));
    EXPECT_FALSE(visualizer.isValid());
    write(png.data());
    visualizer.prepare();
    EXPECT_TRUE(QTest::qWaitFor([&] { return visualizer.isValid(); }));
}
