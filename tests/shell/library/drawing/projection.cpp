#include "../../../figures/support/Stage.h"
#include "zqProjectionVisualizer.h"

#include <QTemporaryDir>

#include <gtest/gtest.h>
#include <set>

static zqProjectionLayer ring(unsigned color, bool highPriority)
{
    zqProjectionLayer layer;
    layer.highPriority = highPriority;
    layer.polylines.emplace_back();
    for (int i = 0; i <= 40; ++i) {
        const float angle = float(i) / 20 * float(M_PI);
        layer.polylines[0].push_back({0.8f * std::cos(angle), 0.8f * std::sin(angle), 0, color});
    }
    return layer;
}

class Projection : public testing::Test
{
protected:
    /// What the next frame shows.
    std::set<unsigned> colors()
    {
        std::set<unsigned> found;
        for (const zqVertex& v : stage.nextFrame()) {
            if (!v.isBlank())
                found.insert(unsigned(v.r() * 255) << 16 | unsigned(v.g() * 255) << 8 | unsigned(v.b() * 255));
        }
        return found;
    }
    using Colors = std::set<unsigned>;

    Stage stage;
};

TEST_F(Projection, ShowsADrawingFile)
{
    const QTemporaryDir folder;
    QFile file(folder.filePath("ring.zqdr1"));
    zqProjectionScene scene;
    scene.layers = {ring(0xFF0000, true)};
    ASSERT_TRUE(scene.saveFile(file.fileName()) && file.open(QIODevice::Append));
    ASSERT_TRUE(file.setFileTime(QDateTime::currentDateTime().addSecs(-60), QFile::FileModificationTime));
    auto& drawing = stage.show<zqProjectionVisualizer>(file.fileName());
    EXPECT_EQ(colors(), Colors({0xFF0000}));

    ASSERT_TRUE(file.remove());
    drawing.prepare();
    EXPECT_EQ(colors(), Colors({0xFF0000})) << "what has gone is still here";
    scene.layers = {ring(0x00FF00, true)};
    ASSERT_TRUE(scene.saveFile(file.fileName()));
    drawing.prepare();
    EXPECT_EQ(colors(), Colors({0x00FF00})) << "a new drawing of the same name";
}

TEST_F(Projection, GivesLayersOfLowPriorityTheRoomThatIsLeft)
{
    auto& drawing = stage.show<zqProjectionVisualizer>(QString());
    zqProjectionScene scene;
    for (const unsigned color : {0xFF0000, 0x00FF00, 0x0000FF, 0xFFFF00, 0xFF00FF})
        scene.layers.push_back(ring(color, false));
    drawing.setScene(scene);
    EXPECT_EQ(colors().size(), 3u);

    for (zqProjectionLayer& layer : scene.layers)
        layer.highPriority = true;
    scene.layers.push_back(ring(0x00FFFF, false));
    scene.layers.push_back(ring(0xFFFFFF, false));
    drawing.setScene(scene);
    EXPECT_EQ(colors().size(), 6u) << "one of the others always has its turn";
}

TEST_F(Projection, IsNeverDarkForLongWithoutMusic)
{
    using Layer = zqProjectionLayer;
    stage.tone = [](double) {
        return zqVec2();
    };
    for (const bool hasInput : {false, true}) {
        stage.hasSound = hasInput;
        for (const int flashing : {Layer::None, Layer::Auto, Layer::Blink, Layer::Flash, Layer::Pulse, Layer::Glow}) {
            for (const int drawing : {Layer::Normal, Layer::Fade, Layer::Sparks, Layer::Snakes, Layer::Lights}) {
                auto& visualizer = stage.show<zqProjectionVisualizer>(QString());
                zqProjectionScene scene;
                scene.layers = {ring(0xFF0000, true)};
                scene.layers[0].flashingStyle = flashing;
                scene.layers[0].drawingStyle = drawing;
                visualizer.setScene(scene);
                const double start = stage.seconds();
                while (colors().empty() && stage.seconds() < start + 10) { }
                EXPECT_LT(stage.seconds(), start + 10) << hasInput << flashing << drawing;
            }
        }
    }
}

TEST_F(Projection, GlowsInFullLightWithoutMusic)
{
    stage.hasSound = false;
    auto& drawing = stage.show<zqProjectionVisualizer>(QString());
    zqProjectionScene scene;
    scene.layers = {ring(0xFF0000, true)};
    scene.layers[0].flashingStyle = zqProjectionLayer::Glow;
    drawing.setScene(scene);
    for (int i = 0; i < 60; ++i)
        ASSERT_EQ(colors(), Colors({0xFF0000}));
}

TEST_F(Projection, BlinksANewlySelectedLayerAlone)
{
    auto& drawing = stage.show<zqProjectionVisualizer>(QString());
    zqProjectionScene scene;
    scene.layers = {ring(0xFF0000, true), ring(0x00FF00, true)};
    scene.selectedLayerIndex = 1;
    drawing.setScene(scene);
    EXPECT_EQ(colors(), Colors({0x00FF00}));
    stage.play(0.25);
    EXPECT_EQ(colors(), Colors());
    stage.play(0.25);
    EXPECT_EQ(colors(), Colors({0x00FF00}));
    stage.play(1.5);
    EXPECT_EQ(colors(), Colors({0xFF0000, 0x00FF00}));
    stage.play(1);
    EXPECT_EQ(colors(), Colors({0xFF0000, 0x00FF00}));
}
