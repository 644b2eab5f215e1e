#include "zqBurnGrid.h"

#include <QPainter>

#include <gtest/gtest.h>

#include <numeric>

static QImage plain(int width, int height, int grey)
{
    QImage picture(width, height, QImage::Format_RGB32);
    picture.fill(qRgb(grey, grey, grey));
    return picture;
}

static zqBurnGrid gridOf(const QImage& picture, int dithering, bool isNegative = false, int columns = 16, int rows = 16)
{
    return zqBurnGrid::ofPicture(picture, {columns, rows, dithering, isNegative});
}

static double meanOf(const zqBurnGrid& grid)
{
    double sum = 0;
    for (int y = 0; y < grid.rows(); ++y)
        for (int x = 0; x < grid.columns(); ++x)
            sum += grid.at(x, y);
    return sum / (grid.columns() * grid.rows());
}

TEST(BurnGrid, BurnsWhatIsDarkOrItsNegativeAndNeverTheBarsBeside)
{
    // Black on the left, white on the right, half as high as wide.
    QImage picture = plain(64, 32, 255);
    QPainter(&picture).fillRect(0, 0, 32, 32, Qt::black);
    for (const bool isNegative : {false, true}) {
        const zqBurnGrid grid = gridOf(picture, zqBurnGrid::Greyscale, isNegative, 32, 16);
        EXPECT_EQ(grid.at(2, 8), isNegative ? 0 : 255);
        EXPECT_EQ(grid.at(29, 8), isNegative ? 255 : 0);
        for (const int bar : {0, 2, 13, 15})
            for (int x = 0; x < grid.columns(); ++x)
                EXPECT_EQ(grid.at(x, bar), 0) << x << "," << bar;
    }
}

TEST(BurnGrid, BurnsALogoAndNotTheNothingAroundIt)
{
    const struct
    {
        QColor color;
        bool isNegative;
        int logo, ground;
    } cases[] = {{Qt::black, false, 255, 0}, {Qt::black, true, 0, 255}, {Qt::yellow, false, 128, 0},
        {Qt::white, false, 0, 0}, {Qt::white, true, 255, 0}};
    for (const auto& [color, isNegative, burnt, ground] : cases) {
        QImage logo(64, 64, QImage::Format_ARGB32);
        logo.fill(Qt::transparent);
        QPainter(&logo).fillRect(0, 0, 32, 64, color);
        const zqBurnGrid grid = gridOf(logo, zqBurnGrid::Greyscale, isNegative);
        EXPECT_EQ(grid.at(2, 8), burnt) << color.name().toStdString() << isNegative;
        EXPECT_EQ(grid.at(13, 8), ground) << color.name().toStdString() << isNegative;
    }
}

TEST(BurnGrid, KeepsThinLinesAtAnyDensity)
{
    QImage picture = plain(1000, 1000, 255);
    QPainter painter(&picture);
    for (int x = 3; x < 1000; x += 10)
        painter.fillRect(x, 0, 2, 1000, Qt::black);
    painter.end();
    for (const int density : {16, 33, 50})
        EXPECT_NEAR(meanOf(gridOf(picture, zqBurnGrid::Greyscale, false, density, density)), 51, 2) << density;
}

TEST(BurnGrid, DithersGreys)
{
    struct Case
    {
        int dithering;
        int burn; ///< of the whole picture
        double mean; ///< of the cells
    };
    for (const Case& c : {Case{zqBurnGrid::BlackAndWhite, 127, 0}, Case{zqBurnGrid::BlackAndWhite, 128, 255},
             Case{99, 128, 255}, // a mode of a later version
             Case{zqBurnGrid::Checkerboard, 85, 0}, Case{zqBurnGrid::Checkerboard, 100, 127.5},
             Case{zqBurnGrid::Checkerboard, 170, 127.5}, Case{zqBurnGrid::Checkerboard, 171, 255},
             Case{zqBurnGrid::Greyscale, 77, 77}}) {
        EXPECT_EQ(meanOf(gridOf(plain(20, 20, 255 - c.burn), c.dithering)), c.mean) << c.dithering << " " << c.burn;
    }
    for (const int burn : {20, 64, 100, 200}) {
        const zqBurnGrid grid = gridOf(plain(20, 20, 255 - burn), zqBurnGrid::Diffuse, false, 100, 100);
        EXPECT_NEAR(meanOf(grid), burn, 6);
        EXPECT_TRUE(grid.at(50, 50) == 0 || grid.at(50, 50) == 255);
    }
    EXPECT_EQ(gridOf(plain(20, 20, 155), zqBurnGrid::Checkerboard).at(0, 0), 0);
    EXPECT_EQ(gridOf(plain(20, 20, 155), zqBurnGrid::Checkerboard).at(1, 0), 255);
}

TEST(BurnGrid, HasATestPatternOfAllIntensities)
{
    zqBurnGrid grid = zqBurnGrid::ofTestPattern({10, 300, zqBurnGrid::Greyscale, false});
    ASSERT_EQ(grid.columns(), 16);
    ASSERT_EQ(grid.rows(), 256);
    const int left = 1;
    const int top = 121;
    EXPECT_EQ(grid.at(left + 1, top + 1), 255);
    EXPECT_GT(grid.at(left + 6, top + 6), grid.at(left + 10, top + 6));
    EXPECT_EQ(grid.at(left + 6, top + 11), grid.at(left + 11, top + 6));
    EXPECT_EQ(grid.at(left + 13, top), 0);
    const int middle = grid.at(left + 6, top + 6);

    grid = zqBurnGrid::ofTestPattern({16, 256, zqBurnGrid::Greyscale, true});
    EXPECT_EQ(grid.at(left + 6, top + 6), 255 - middle);
    EXPECT_EQ(grid.at(left + 12, top + 12), 255) << "the frame stays";
    EXPECT_EQ(grid.at(0, 0), 0) << "so does what is around it";
}

TEST(BurnGrid, ShowsTheBurnedMaterial)
{
    QImage picture = plain(32, 32, 255);
    QPainter(&picture).fillRect(0, 0, 16, 16, Qt::black);
    const QImage preview = gridOf(picture, zqBurnGrid::BlackAndWhite, false, 16, 64).preview();
    EXPECT_EQ(preview.size(), QSize(256, 256));
    EXPECT_EQ(preview.pixel(100, 100), qRgb(0, 0, 0));
    EXPECT_EQ(preview.pixel(200, 100), qRgb(255, 255, 255));
    EXPECT_EQ(preview.pixel(100, 200), qRgb(255, 255, 255));
    const zqBurnGrid nothing = gridOf({}, zqBurnGrid::BlackAndWhite);
    EXPECT_EQ(nothing.columns(), 0);
    EXPECT_TRUE(nothing.preview().isNull());
    EXPECT_TRUE(nothing.reduced(9, 9).preview().isNull());
}
