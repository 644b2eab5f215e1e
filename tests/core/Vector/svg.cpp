#include "zqSimpleCrypt.h"
#include "zqSvgDir.h"
#include "zqSvgReader.h"

#include <gtest/gtest.h>

#include <QDir>
#include <QFile>
#include <QTemporaryDir>
#include <QTextCodec>

namespace {

class SvgReader : public testing::Test
{
protected:
    QString write(const QString& name, const QByteArray& content)
    {
        const QString path = m_dir.path() + "/" + name;
        EXPECT_TRUE(zqSimpleCrypt::instance()->writeFile(path, content));
        return path;
    }

    zqBezierCurveObject load(const QByteArray& body, zqSvgReader::Type type, float snap = -1, bool centre = false)
    {
        return zqSvgReader::loadSvg(write("a.svg", page(body)), type, snap, centre);
    }

    static QByteArray page(const QByteArray& body)
    {
        return "<svg xmlns='http://www.w3.org/2000/svg' xmlns:xlink='http://www.w3.org/1999/xlink' width='200' "
               "height='100'>"
            + body + "</svg>";
    }

    QTemporaryDir m_dir;
};

const QByteArray Line = "<path d='M50 25 L150 75' stroke='#ff0000' fill='none'/>";
} // namespace

TEST_F(SvgReader, PlacesTheDrawingByItsType)
{
    const struct
    {
        zqSvgReader::Type type;
        bool centre;
        zqVec2 start;
        zqVec2 end;
    } cases[] = {
        {zqSvgReader::PageUnits, true, {50, -25}, {150, -75}},
        {zqSvgReader::FitPage, false, {-0.5f, 0.25f}, {0.5f, -0.25f}},
        {zqSvgReader::FitDrawing, false, {-1, 0.5f}, {1, -0.5f}},
    };
    for (const auto& c : cases) {
        const zqBezierCurveObject drawing = load(Line, c.type, -1, c.centre);
        ASSERT_EQ(drawing.totalPoints(), 1) << c.type;
        const zqBezierCurve& curve = drawing.data()[0].data()[0];
        EXPECT_EQ(curve.start(), c.start) << c.type;
        EXPECT_EQ(curve.end(), c.end) << c.type;
        EXPECT_EQ(drawing.data()[0].color(), 0xFF0000u);
    }
}

TEST_F(SvgReader, CentresSmallDrawings)
{
    const QByteArray corner = "<rect width='20' height='20'/>";
    EXPECT_EQ(load(corner, zqSvgReader::FitPage, -1, true).dim().center(), zqVec2(0, 0));
    EXPECT_EQ(load(corner, zqSvgReader::FitPage, -1, false).dim().center(), zqVec2(-0.9f, 0.4f));
}

TEST_F(SvgReader, CentresByWhatLiesOnThePage)
{
    const QByteArray wide = "<rect x='60' y='40' width='9999' height='20'/>";
    const zqRect box = load("<circle cx='80' cy='50' r='10'/>" + wide, zqSvgReader::FitPage, -1, true).dim();
    EXPECT_NEAR(box.left(), -0.7f, 1e-3f) << "from 60 to 200 is in the middle";
}

TEST_F(SvgReader, LeavesOutTheSpokesOfWholePies)
{
    const QByteArray arcs = "A20 20 0 0 1 30 50 A20 20 0 0 1 70 50";
    const int circle = load("<path d='M70 50 " + arcs + "Z'/>", zqSvgReader::FitPage).totalPoints();
    const struct
    {
        QByteArray shape;
        int curves;
    } cases[] = {
        {"<path d='M50 50 L70 50 " + arcs + "Z'/>", circle},
        {"<path d='M50 50 L70 50 " + arcs + "'/>", circle},
        {"<path d='M70 50 " + arcs + "L50 50 Z'/>", circle},
        {"<path d='M50 50 L70 50 " + arcs + "Z' fill='none' stroke='red'/>", circle + 2},
        {"<path d='M50 50 L70 50 A20 20 0 0 1 30 50 Z'/>", circle / 2 + 2},
        {"<path d='M50 50 L70 50 Z'/>", 2},
    };
    for (const auto& c : cases)
        EXPECT_EQ(load(c.shape, zqSvgReader::FitPage).totalPoints(), c.curves) << c.shape.constData();
}

TEST_F(SvgReader, ClosesTheOutlinesOfFilledShapesAlone)
{
    const struct
    {
        QByteArray shape;
        int curves;
    } cases[] = {
        {"<path d='M10 10 H90 V90'/>", 3},
        {"<path d='M10 10 H90 V90 M20 20 H30 V30 Z'/>", 6},
        {"<path d='M10 10 H90 V90 H10 V10.01'/>", 4},
        {"<path d='M10 10 H90 V90' fill='none' stroke='red'/>", 2},
        {"<path d='M10 10 H90 V90' fill-opacity='0' stroke='red'/>", 2},
        {"<path d='M0 0" + QByteArray("H90 V90 L0 0").repeated(1333) + "'/>", 3999},
        {"<path d='M0 0" + QByteArray("H90 V90 L0 0").repeated(1332) + "H90 V90 L0 9'/>", 3999},
    };
    for (const auto& c : cases)
        EXPECT_EQ(load(c.shape, zqSvgReader::FitPage).totalPoints(), c.curves) << c.shape.left(80).constData();
}

TEST_F(SvgReader, KeepsTheLinesBehindOtherShapes)
{
    const zqBezierCurveObject drawing
        = load("<path d='M0 50 L200 50' stroke='red'/><rect y='20' width='150' height='60'/>", zqSvgReader::FitPage);
    ASSERT_EQ(drawing.data().size(), 2u);
    EXPECT_EQ(zqBezierPath::bounds({drawing.data()[0]}).width(), 2);
}

TEST_F(SvgReader, TakesOneOutlineAShapeInItsPaint)
{
    const struct
    {
        const char* shape;
        int paths;
        unsigned color;
    } cases[] = {
        {"<circle cx='50' cy='50' r='9' fill='#00ff00' stroke='#0000ff'/>", 1, 0x00FF00},
        {"<circle cx='50' cy='50' r='9' fill='black' stroke='#0000ff'/>", 1, 0x0000FF},
        {"<circle cx='50' cy='50' r='9'/>", 1, 0xFFFFFF},
        {"<path d='M0 0 L9 9 M20 20 L30 30' stroke='red'/>", 2, 0xFF0000},
        {"<g transform='translate(5 5) scale(2)'><ellipse rx='4' ry='2' fill='red'/></g>", 1, 0xFF0000},
        {"<path d='M0 0 L9 9' fill='none'/>", 0, 0},
        {"<path d='M0 0 L9 9' stroke='#400000'/>", 1, 0x800000},
        {"<path d='M0 0 L9 9' stroke='#555555'/>", 1, 0x808080},
        {"<path d='M0 0 L9 9' stroke='#231f20'/>", 1, 0xFFFFFF},
        {"<rect width='9' height='9' fill-opacity='0.3'/><path d='M0 0 L9 9' stroke='red'/>", 1, 0xFF0000},
        {"<g opacity='0.2'><rect width='9' height='9' fill='red'/></g>", 1, 0xFF0000},
        {"<path d='M0 0 L100 0' stroke='red' stroke-width='2' stroke-dasharray='5 5'/>", 1, 0xFF0000},
        {"<path d='M0 0 L10 0 L1e22 5' fill='none' stroke='red' stroke-dasharray='20 1'/>", 1, 0xFF0000},
        {"<path d='M0 0 L9 9' stroke='rgba(0, 255, 0, 0.9)'/>", 1, 0x00FF00},
        {"<path d='M0 0 L9 9' style='stroke:hsl(240deg 100% 50% / 80%)'/>", 1, 0x0000FF},
        {"<style>path { stroke: rgba(100%,0%,0%,1) }</style><path d='M0 0 L9 9'/>", 1, 0xFF0000},
        {"<path d='M0 0 L9 9' fill='none' stroke='transparent'/>", 0, 0},
        {"<style>.transparent { stroke: red }</style><path class='transparent' d='M0 0 L9 9'/>", 1, 0xFF0000},
        {"<path d='M0 0 L9 9' fill='none' stroke='rgba(0,0,0,0.1)'/>", 0, 0},
        {"<path d='M0 0 L9 9' stroke='#ff0000ff'/>", 1, 0xFF0000},
        {"<path d='M0 0 L9 9' fill='none' stroke='#f002'/>", 0, 0},
        {"<path d='M0 0 L9 9' stroke='var(--line, red)'/>", 1, 0xFF0000},
        {"<path d='M0 0 L9 9' style='stroke: light-dark(rgb(255, 0, 0), rgb(0, 0, 255))'/>", 1, 0xFF0000},
        {"<path d='M0 0 L9 9' stroke='blue' style='stroke:red'/>", 1, 0xFF0000},
        {"<path class='a' d='M0 0 L9 9'/><style>.a { stroke: red }</style>", 1, 0xFF0000},
        {"<style>@media (width > 9px) { .a { stroke: blue } } /* { */ path { --line: blue; stroke: red }</style>"
         "<path class='a' d='M0 0 L9 9'/>",
            1, 0xFF0000},
        {"<defs><radialGradient id='g'><stop offset='0'/><stop offset='1' stop-opacity='0'/></radialGradient></defs>"
         "<ellipse cx='50' cy='80' rx='40' ry='9' fill='url(#g)'/><path d='M0 0 L9 9' stroke='red'/>",
            1, 0xFF0000},
        {"<line x2='9' y2='9' stroke='red'/>", 1, 0xFF0000},
        {"<polyline points='0 0 9 9 9 0' stroke='red'/>", 1, 0xFF0000},
        {"<rect width='100%' height='100%' fill='white'/><path d='M5 5 L9 9' stroke='red'/>", 1, 0xFF0000},
        {"<rect width='200' height='100' fill='white'/><rect width='200' height='50' fill='white'/>", 2, 0xFFFFFF},
        {"<rect width='200' height='100' fill='white'/><path d='M5 5 L9 9 L9 5' fill='red' fill-opacity='0.2'/>", 1,
            0xFF0000},
        {"<rect width='200' height='100' fill='#1e1e1e'/><rect width='200' height='100' fill='white'/>"
         "<path d='M5 5 L9 9' stroke='red'/>",
            1, 0xFF0000},
        {"<rect width='200' height='100' fill='white' stroke='red'/>", 1, 0xFF0000},
        {"<rect width='200' height='100'/>", 1, 0xFFFFFF},
        {"<switch><g requiredFeatures='http://www.w3.org/TR/SVG11/feature#Extensibility'/><path d='M0 0 L9 "
         "9'/></switch>",
            0, 0},
        {"<image width='9' height='9' xlink:href='data:image/png;base64,AAAA'></image><path d='M0 0 L9 9'/>", 1,
            0xFFFFFF},
    };
    for (const auto& c : cases) {
        const zqBezierCurveObject drawing = load(c.shape, zqSvgReader::FitPage);
        ASSERT_EQ(int(drawing.data().size()), c.paths) << c.shape;
        for (const zqBezierPath& path : drawing.data())
            EXPECT_EQ(path.color(), c.color) << c.shape;
    }
}

TEST_F(SvgReader, PaintsByTheClassOfThePicture)
{
    const QByteArray body = "<style>.icon { fill: none; stroke: red }</style><path d='M0 0 L9 9'/>";
    const zqSvgReader::Drawing drawing = zqSvgReader::read(page(body).replace("width=", "class='icon' width="));
    ASSERT_EQ(drawing.paths.size(), 1u);
    EXPECT_EQ(drawing.paths[0].color(), 0xFF0000u);
}

TEST_F(SvgReader, PlacesSymbolsAndInnerPictures)
{
    const zqRect expected = load("<rect x='100' width='50' height='50'/>", zqSvgReader::FitPage).dim();
    const QByteArray square = "<rect x='-1' y='-1' width='2' height='2'/>";
    const QByteArray symbol = "<symbol id='s' viewBox='-1 -1 2 2'>" + square + "</symbol>";
    const QByteArray cases[] = {
        "<clipPath><rect id='r' width='50' height='50'/></clipPath><use xlink:href='#r' x='100'/>",
        "<g><mask>" + square + "</mask><rect x='100' width='50' height='50'/></g>",
        symbol + "<use xlink:href='#s' href='#s' x='100' width='50' height='50'/>",
        "<use href='#s' transform='translate(90 0)' x='10' width='25%' height='50%'/>" + symbol,
        "<svg x='50%' width='50' height='50' viewBox='-1,-1 2,2'>" + square + "</svg>",
        "<svg x='100' preserveAspectRatio='xMinYMin' viewBox='-1 -1 4 4'>" + square + "</svg>",
        "<svg x='100'><svg width='50' height='100' viewBox='-1 -1 2 4' preserveAspectRatio='none'>" + square
            + "</svg></svg>",
    };
    for (const QByteArray& body : cases) {
        const zqBezierCurveObject drawing = load(body, zqSvgReader::FitPage);
        EXPECT_EQ(drawing.data().size(), 1u) << body.constData();
        EXPECT_LT(drawing.dim().center().distance(expected.center()), 1e-4f) << body.constData();
        EXPECT_NEAR(drawing.dim().width(), expected.width(), 1e-4f) << body.constData();
        EXPECT_NEAR(drawing.dim().height(), expected.height(), 1e-4f) << body.constData();
    }
}

TEST_F(SvgReader, TakesLengthsInAnyUnit)
{
    const zqRect expected = load("<circle cx='90' cy='45' r='45'/>", zqSvgReader::FitPage).dim();
    for (const char* body :
        {"<circle cx='1in' cy='36pt' r='0.5in'/>", "<ellipse cx='45%' cy='45%' rx='36pt' ry='3pc'/>",
            "<line x1='45' y1='0%' x2='1.5in' y2='90%' stroke='red'/>"}) {
        const zqRect box = load(body, zqSvgReader::FitPage).dim();
        EXPECT_NEAR(box.width(), expected.width(), 1e-3f) << body;
        EXPECT_NEAR(box.height(), expected.height(), 1e-3f) << body;
        EXPECT_LT(box.center().distance(expected.center()), 1e-3f) << body;
    }
}

TEST_F(SvgReader, PutsEachLineOfATextInItsPlace)
{
    const auto line = [](const char* x, const char* y, const char* letter) {
        return QByteArray("<text font-size='20' fill='red' x='") + x + "' y='" + y + "'>" + letter + "</text>";
    };
    const zqBezierCurveObject expected = load(line("20", "40", "H") + line("60", "80", "L"), zqSvgReader::FitPage);
    ASSERT_EQ(expected.data().size(), 2u);
    const QByteArray cases[] = {
        "<text style='font-size:20px' fill='red'><tspan x='20' y='40'>H</tspan>\n<tspan x='60' y='80'>L</tspan></text>",
        "<text font-size='20' x='20' y='40' fill='red'>H<tspan x='60' dy='2em'>L</tspan></text>",
        "<text><tspan font-size='20px'><tspan x='20' y='40'><tspan fill='red'>H</tspan></tspan></tspan>"
        "<tspan style='font-size:20px'><tspan x='60' y='80'><tspan fill='red'>L</tspan></tspan></tspan></text>",
        "<defs><text id='t' font-size='20' fill='red' x='20' y='40'>H<tspan x='60' y='80'>L</tspan></text></defs>"
        "<use xlink:href='#t'/>",
    };
    for (const QByteArray& body : cases) {
        const zqBezierCurveObject text = load(body, zqSvgReader::FitPage);
        ASSERT_EQ(text.data().size(), 2u) << body.constData();
        for (size_t i = 0; i < 2; ++i) {
            EXPECT_LT(text.data()[i].data()[0].start().distance(expected.data()[i].data()[0].start()), 1e-3f)
                << body.constData();
            EXPECT_EQ(text.data()[i].color(), 0xFF0000u) << body.constData();
        }
    }
}

TEST_F(SvgReader, KeepsWordsApartInTheirOwnPaint)
{
    const auto text = [this](const QByteArray& parts) {
        return load("<text x='9' y='40' font-size='20' fill='red'>" + parts + "</text>", zqSvgReader::FitPage);
    };
    const zqBezierCurveObject expected = text("H L");
    for (const char* parts : {"H <tspan>L</tspan>", "<tspan>H</tspan> <tspan>L</tspan>", "H<tspan>\n  L </tspan>"}) {
        const zqBezierCurveObject words = text(parts);
        ASSERT_EQ(words.data().size(), 2u) << parts;
        EXPECT_LT(words.data()[1].data()[0].start().distance(expected.data()[1].data()[0].start()), 1e-3f) << parts;
    }
}

TEST_F(SvgReader, LeavesOutWhatWasForgottenBesideThePage)
{
    const QByteArray forgotten = "<path d='M50 900 L60 900' stroke='red' fill='none'/>";
    for (const auto type : {zqSvgReader::FitPage, zqSvgReader::FitDrawing}) {
        const zqBezierCurveObject drawing = load(Line + forgotten, type, -1, true);
        EXPECT_EQ(drawing.totalPoints(), 1);
        EXPECT_NEAR(drawing.dim().center().y, 0, 1e-5f);
    }
    EXPECT_EQ(load(forgotten, zqSvgReader::FitPage, -1, true).totalPoints(), 1) << "there is nothing else";
}

TEST_F(SvgReader, ReadsLinearGradients)
{
    const QByteArray stops = "<stop offset='0' stop-color='#ff0000'/><stop offset='1' stop-color='#0000ff'/>";
    const QByteArray box = "<defs><linearGradient id='g'>" + stops + "</linearGradient></defs>";
    const QByteArray user = "<defs><linearGradient id='g' gradientUnits='userSpaceOnUse' x1='0' y1='0' x2='200' y2='0'>"
        + stops + "</linearGradient></defs>";
    const QByteArray rect = "<rect x='50' width='100' height='50' fill='url(#g)'/>";
    const zqBezierCurveObject overBox = load(box + rect, zqSvgReader::FitPage);
    const zqBezierCurveObject overPage = load(user + rect, zqSvgReader::FitPage);
    ASSERT_EQ(overBox.data().size(), 1u);
    ASSERT_TRUE(overBox.data()[0].gradient().isValid());
    EXPECT_EQ(overBox.data()[0].colorAt({-0.5f, 0}), 0xFF0000u);
    EXPECT_EQ(overBox.data()[0].colorAt({0.5f, 0}), 0x0000FFu);
    ASSERT_EQ(overPage.data().size(), 1u);
    EXPECT_EQ(overPage.data()[0].colorAt({-1, 0}), 0xFF0000u);
    EXPECT_NE(overPage.data()[0].colorAt({-0.5f, 0}), 0xFF0000u);
}

TEST_F(SvgReader, CutsLongDrawingsInsideAPath)
{
    QByteArray path = "<path stroke=\"red\" fill=\"none\" d=\"M0 0";
    for (int i = 1; i <= 3000; ++i)
        path += " L" + QByteArray::number(i % 200) + " " + QByteArray::number(i % 90);
    path += "\"/>";
    const zqBezierCurveObject whole = load(path, zqSvgReader::FitPage);
    EXPECT_EQ(whole.totalPoints(), 3000);
    EXPECT_FALSE(whole.isCut());
    const QByteArray moved = "<g transform='translate(1 1)'>" + path + "</g>";
    const zqBezierCurveObject cut = load(path + moved, zqSvgReader::FitPage);
    EXPECT_EQ(cut.totalPoints(), 3999);
    EXPECT_TRUE(cut.isCut());
}

TEST_F(SvgReader, DropsCurvesFarOutside)
{
    const zqBezierCurveObject drawing
        = load("<path d='M0 0 L50 50 L9e8 50 L60 60 L70 70' stroke='red' fill='none'/>", zqSvgReader::FitPage);
    ASSERT_EQ(drawing.data().size(), 2u);
    EXPECT_EQ(drawing.totalPoints(), 2);
}

TEST_F(SvgReader, SnapJoinsNeighbouringStrokes)
{
    const QByteArray strokes = "<path d='M0 0 L50 50 M50.2 50 L90 0 M95 0 L99 0' stroke='red' fill='none'/>";
    EXPECT_EQ(load(strokes, zqSvgReader::FitPage).data().size(), 3u);
    EXPECT_EQ(load(strokes, zqSvgReader::FitPage, 0.01f).data().size(), 2u);
}

TEST_F(SvgReader, FindsEncipheredFiles)
{
    const QString path = write("b.svg.zqs", page(Line));
    QFile file(path);
    ASSERT_TRUE(file.open(QIODevice::ReadOnly));
    EXPECT_FALSE(file.readAll().contains("path"));
    const QString plain = path.left(path.size() - 4);
    EXPECT_EQ(zqSvgReader::loadSvg(plain, zqSvgReader::FitPage).totalPoints(), 1);
}

TEST_F(SvgReader, RefusesFilesThatWouldHang)
{
    const auto doubled = [](int times, const QByteArray& outline) {
        QByteArray body = "<defs><g id='a0'><path d='M0 0" + outline + "' stroke='red'/></g>";
        for (int i = 1; i <= times; ++i) {
            const QByteArray use = "<use xlink:href='#a" + QByteArray::number(i - 1) + "'/>";
            body += "<g id='a" + QByteArray::number(i) + "'>" + use + use + "</g>";
        }
        return QByteArray(body + "</defs><use xlink:href='#a" + QByteArray::number(times) + "'/>");
    };
    const QByteArray cases[] = {
        doubled(40, "L9 9"),
        doubled(40, "L9 9").replace(" id=", " xml:id="),
        doubled(40, "L9 9").replace("<use ", "<use href='#other' "),
        doubled(14, QByteArray("L9 9L0 5").repeated(4000)),
        "<text class='" + QByteArray(20000, 'x') + "'>" + QByteArray("<tspan x='0'>H</tspan>").repeated(5000)
            + "</text>",
        "<g id='me'><path d='M0 0L9 9' stroke='red'/><use xlink:href='#me'/></g>",
        QByteArray("<g>").repeated(50000) + Line + QByteArray("</g>").repeated(50000),
        "<path d=",
    };
    // A page without a size is measured first, over all that it would paint.
    for (const QByteArray& body : cases)
        EXPECT_TRUE(zqSvgReader::read(page(body).replace("height='100'", "")).paths.empty())
            << body.left(90).constData();
}

TEST_F(SvgReader, ReadsNoOtherFiles)
{
    const QByteArray itself = "width='9' height='9' xlink:href='" + m_dir.filePath("a.svg").toUtf8() + "'/>";
    const QByteArray sheet = write("blue.css", "path { stroke: #0000ff }").toUtf8();
    const QByteArray line = "<style>g > path { stroke: #ff0000 }</style><g><path d='M0 0L9 9' fill='none'/></g>";
    const QByteArray cases[] = {
        page("<s:image xmlns:s='http://www.w3.org/2000/svg' " + itself + line),
        QTextCodec::codecForName("UTF-16")->fromUnicode(page("<image " + itself + line)),
        "<?xml-stylesheet type=\"text/css\" href=\"" + sheet + "\"?>" + page(line + "<path d='M9 0L0 9' fill='none'/>"),
    };
    for (const QByteArray& svg : cases) {
        const zqBezierCurveObject drawing = zqSvgReader::loadSvg(write("a.svg", svg), zqSvgReader::FitPage);
        ASSERT_EQ(drawing.totalPoints(), 1) << svg.constData();
        EXPECT_EQ(drawing.data()[0].color(), 0xFF0000u) << svg.constData();
    }
}

TEST(SvgDir, TakesNumberedFilesInOrder)
{
    QTemporaryDir dir;
    for (const char* name :
        {"walk012.svg", "walk007.svg.zqs", "walk9.svg", "walk1000.svg", "run001.svg", "walk.svg", "walk008.txt"})
        QFile(dir.path() + "/" + name).open(QIODevice::WriteOnly);
    const zqSvgDir guessed(dir.path(), "walk", -1);
    EXPECT_EQ(zqSvgDir(dir.path(), "", -1).filePrefix(), "run");
    EXPECT_EQ(zqSvgDir(dir.path(), "", -1).maskSize(), 3);
    EXPECT_EQ(guessed.maskSize(), 3);
    QStringList names;
    for (const QString& file : guessed.files())
        names.append(QFileInfo(file).fileName());
    EXPECT_EQ(names, QStringList({"walk007.svg.zqs", "walk012.svg", "walk1000.svg"}));
}

TEST(SvgDir, TakesNamesWithDots)
{
    const struct
    {
        QStringList names;
        QString prefix;
        int maskSize;
    } cases[] = {
        {{"scene.0001.svg", "scene.0002.SVG", "scene.0003.svg.zqs"}, "scene.", 4},
        {{"v2.0001.svg", "v2.0002.svg", "v2.0003.svg"}, "v2.", 4},
        {{"walk-001.min.svg", "walk-002.min.svg", "walk-003.min.svg"}, "walk-", 3},
        {{"walk001.v2.svg", "walk002.v2.svg", "walk003.v2.svg"}, "walk", 3},
        {{"1.5x.svg", "2.5x.svg", "10.5x.svg"}, "", 1},
    };
    for (const auto& [names, prefix, maskSize] : cases) {
        const QTemporaryDir dir(QDir::tempPath() + "/XXXXXX.svg");
        for (const QString& name : names)
            QFile(dir.path() + "/" + name).open(QIODevice::WriteOnly);
        const zqSvgDir guessed(dir.path(), "", -1);
        EXPECT_EQ(guessed.filePrefix(), prefix);
        EXPECT_EQ(guessed.maskSize(), maskSize) << prefix.toStdString();
        EXPECT_EQ(guessed.files().size(), names.size()) << prefix.toStdString();
    }
}
