#include "burning.h"
#include "zqBurnDotsVisualizer.h"
#include "zqBurnLinesVisualizer.h"
#include "zqBurnVisualizer.h"

#include <QPainter>

static double lightOf(const zqVertex& point)
{
    return double(point.r() + point.g() + point.b()) / 3;
}

/// Seconds of the preview that give the material the light of the fastest burn.
static double secondsToMark(Stage& stage, zqBurner& burner)
{
    burner.setSpeeds(1, 1);
    stage.nextFrame();
    double preview = 0;
    const double start = stage.seconds();
    while (stage.seconds() < start + 0.5)
        for (const zqVertex& point : stage.nextFrame())
            preview += lightOf(point);
    const double perSecond = preview / (stage.seconds() - start);
    EXPECT_GT(perSecond, 0);
    double burnt = 0;
    burnAll(stage, burner, [&](const zqVertex& point) { burnt += lightOf(point); });
    return burnt / perSecond;
}

TEST(BurnPreview, TakesLongToMarkTheMaterial)
{
    constexpr double Least = 8;
    Stage stage;
    auto& lines = stage.show<zqBurnVisualizer>();
    for (const float length : {0.1f, 1.0f}) {
        lines.setLines({{{0, 0, 0, 0xFFFFFF}, {length, 0, 0, 0xFFFFFF}}});
        EXPECT_GT(secondsToMark(stage, lines), Least) << length;
    }
    for (const bool isDots : {false, true}) {
        zqRasterBurner& burner = isDots ? static_cast<zqRasterBurner&>(stage.show<zqBurnDotsVisualizer>())
                                        : stage.show<zqBurnLinesVisualizer>();
        for (const int cells : {16, 50}) {
            burner.setParams({cells, cells, zqBurnGrid::Checkerboard, false});
            burner.loadTestPattern();
            EXPECT_GT(secondsToMark(stage, burner), Least) << isDots << cells;
            for (const int size : {30, 100, 200}) {
                QImage picture(200, 200, QImage::Format_RGB32);
                picture.fill(Qt::white);
                QPainter(&picture).fillRect(100 - size / 2, 100 - size / 2, size, size, Qt::black);
                burner.loadImage(picture);
                EXPECT_GT(secondsToMark(stage, burner), Least) << isDots << cells << size;
            }
        }
    }
}
