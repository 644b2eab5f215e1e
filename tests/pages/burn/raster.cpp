#include "burning.h"
#include "zqBurnDotsVisualizer.h"
#include "zqBurnLinesVisualizer.h"

#include <QPainter>

static constexpr int Cells = 16; ///< a side

/// A white square of this size, with a black and a grey one in it, in pixels that are cells.
static QImage picture()
{
    QImage image(Cells, Cells, QImage::Format_RGB32);
    image.fill(Qt::white);
    QPainter painter(&image);
    painter.fillRect(2, 3, 5, 2, Qt::black);
    painter.fillRect(9, 3, 5, 2, QColor(128, 128, 128));
    painter.fillRect(0, Cells - 1, 1, 1, Qt::black);
    return image;
}

struct Burn : BurnRecord
{
    int light[Cells][Cells] = {}; ///< white points by column and row
};

static Burn burnAll(Stage& stage, zqBurner& burner)
{
    Burn burn;
    static_cast<BurnRecord&>(burn) = burnAll(stage, burner, [&](const zqVertex& point) {
        const auto column = size_t((point.x() + 1) / 2 * (Cells - 1) + 0.01f);
        ++burn.light[column][std::lround((1 - point.y()) / 2 * (Cells - 1))];
    });
    return burn;
}

struct RasterBurn : testing::Test
{
    template <class Burner> Burner& show(int dithering = zqBurnGrid::Greyscale)
    {
        Burner& burner = stage.show<Burner>();
        EXPECT_TRUE(burner.setParams({Cells, Cells, dithering, false}));
        burner.loadImage(picture());
        return burner;
    }

    Stage stage;
};

TEST_F(RasterBurn, LinesGiveEachPlaceItsLight)
{
    zqBurner& burner = show<zqBurnLinesVisualizer>();
    burner.setSpeeds(1, 0.7f);
    const Burn burn = burnAll(stage, burner);
    const int black = burn.light[4][3];
    EXPECT_NEAR(black, 1 / (250e-6 * std::pow(10, -0.9) * Cells), 3);
    EXPECT_NEAR(burn.light[4][4], black, 3);
    EXPECT_GT(burn.light[11][3], black / 2);
    EXPECT_LT(burn.light[11][3], black * 2 / 3);
    for (const int column : {0, 8, 14})
        EXPECT_LE(burn.light[column][3], 1) << column;
    EXPECT_GT(burn.light[0][Cells - 1], black / 4);
}

TEST_F(RasterBurn, DotsGiveEachPlaceItsLight)
{
    zqBurner& burner = show<zqBurnDotsVisualizer>();
    burner.setSpeeds(0.9f, 1);
    const Burn burn = burnAll(stage, burner);
    const int black = burn.light[2][3];
    EXPECT_NEAR(black, 15 * std::pow(10, 0.2) * 33, 33);
    EXPECT_EQ(burn.light[0][Cells - 1], black);
    EXPECT_EQ(burn.light[6][4], black);
    EXPECT_LT(burn.light[9][3], black * 0.85);
    EXPECT_EQ(burn.light[8][3], 0);
    EXPECT_EQ(burn.light[2][5], 0);
}

TEST_F(RasterBurn, TakesAsLongAsItSaysBeforehand)
{
    for (const zqVec2 speeds : {zqVec2(1, 1), {1, 0.7f}, {0.6f, 0.6f}}) {
        for (const int dithering : {zqBurnGrid::Greyscale, zqBurnGrid::Checkerboard}) {
            for (const bool isDots : {false, true}) {
                zqBurner& burner = isDots ? static_cast<zqBurner&>(show<zqBurnDotsVisualizer>(dithering))
                                          : show<zqBurnLinesVisualizer>(dithering);
                burner.setSpeeds(speeds.x, speeds.y);
                const Burn burn = burnAll(stage, burner);
                if (isDots) { // with a second in reserve
                    EXPECT_LT(burn.points, burn.expected - 29000) << dithering << speeds.y;
                    EXPECT_GT(burn.points, (burn.expected - 30000) * 0.7) << dithering << speeds.y;
                    EXPECT_EQ(burner.progress(), 1);
                    continue;
                }
                EXPECT_NEAR(burn.points, burn.expected, burn.expected * 0.005 + 400) << dithering << speeds.y;
                EXPECT_LT(burn.worstProgress, 0.02f) << dithering << speeds.y;
                EXPECT_EQ(burner.progress(), 0);
            }
        }
    }
}

TEST_F(RasterBurn, KeepsItsPictureWhileSlidersMove)
{
    for (const bool isDots : {false, true}) {
        zqRasterBurner& burner
            = isDots ? static_cast<zqRasterBurner&>(show<zqBurnDotsVisualizer>()) : show<zqBurnLinesVisualizer>();
        const float seconds = burner.estimate();
        burner.beginBurn();
        while (burner.progress() < 0.5f)
            stage.nextFrame();
        EXPECT_FALSE(burner.setParams({200, 200, zqBurnGrid::Checkerboard, true}));
        EXPECT_EQ(burner.estimate(), seconds);
        burner.setSpeeds(0.8f, 0.8f);
        EXPECT_GT(burner.estimate(), seconds);
        stage.nextFrame();
        EXPECT_NEAR(burner.progress(), 0.5f, 0.1f);

        burner.loadTestPattern();
        EXPECT_EQ(burner.state(), zqBurner::Idle);
        EXPECT_TRUE(burner.setParams({200, 200, zqBurnGrid::Checkerboard, true}));
    }
}

TEST_F(RasterBurn, RefusesToBurnNothing)
{
    zqRasterBurner& lines = stage.show<zqBurnLinesVisualizer>();
    EXPECT_EQ(lines.estimate(), 0);
    lines.loadImage({});
    lines.beginBurn();
    EXPECT_EQ(lines.state(), zqBurner::Idle);
    stage.nextFrame();

    QImage white(20, 20, QImage::Format_RGB32);
    white.fill(Qt::white);
    zqRasterBurner& dots = stage.show<zqBurnDotsVisualizer>();
    dots.loadImage(white);
    dots.beginBurn();
    EXPECT_EQ(dots.state(), zqBurner::Idle);
    EXPECT_FALSE(dots.previewPicture().isNull());
    stage.nextFrame();
}
