#include "zqHybridFlash.h"
#include "zqLayerStyles.h"
#include "zqMusic.h"
#include "zqProjectionLayer.h"
#include "zqRendererOpenlase.h"

#include <gtest/gtest.h>

class LayerStyles : public testing::Test
{
protected:
    using Layer = zqProjectionLayer;

    LayerStyles()
    {
        EXPECT_TRUE(renderer.init());
        renderer.setRenderParamsRaw();
        layer.polylines = {{{-1, 0.1f, 0, Drawn}, {1, 0.1f, 0, Drawn}}};
    }

    /// The vertices that shine.
    zqVertexFrame draw(int index = 0)
    {
        drawLayer(layer, index, music, flash, &renderer);
        zqVertexFrame lit = renderer.renderFrame(renderer.rate()); // without spare time to fill
        lit.erase(std::remove_if(lit.begin(), lit.end(), [](const zqVertex& v) { return v.isBlank(); }), lit.end());
        return lit;
    }

    static constexpr unsigned Drawn = 0x0000FF;
    zqMusic music;
    zqHybridFlash flash;
    zqRendererOpenlase renderer;
    Layer layer;
};

TEST_F(LayerStyles, KeepTheDrawnColourOrTakeTheMusics)
{
    const struct
    {
        int style;
        float hue;
        float r, g, b;
    } cases[] = {{Layer::Manual, 0.33f, 0, 0, 1}, {Layer::Primary, 0.335f, 0, 1, 0}, {Layer::Secondary, 0.17f, 0, 0, 1},
        {Layer::Secondary, 0.7f, 1, 0, 0}};
    for (const auto& c : cases) {
        layer.colorStyle = c.style;
        flash.hue[1] = c.hue;
        const zqVertexFrame points = draw(17); // 16 slots
        ASSERT_FALSE(points.empty());
        EXPECT_NEAR(points[0].r(), c.r, 0.05f) << c.style << ' ' << c.hue;
        EXPECT_NEAR(points[0].g(), c.g, 0.05f) << c.style << ' ' << c.hue;
        EXPECT_NEAR(points[0].b(), c.b, 0.05f) << c.style << ' ' << c.hue;
    }
}

TEST_F(LayerStyles, FlashWithTheMusic)
{
    layer.flashingStyle = Layer::Flash;
    music.reactor4.signal = 0.5f;
    EXPECT_NEAR(draw().at(0).b(), 0.5f, 0.01f);

    layer.flashingStyle = Layer::Blink;
    music.tempo20.pulse = 0.5f;
    EXPECT_EQ(drawLayer(layer, 0, music, flash, nullptr), 0);
    music.tempo20.pulse = 0.51f;
    EXPECT_GT(drawLayer(layer, 0, music, flash, nullptr), 0);
}

TEST_F(LayerStyles, SendSparksAlongTheLine)
{
    layer.drawingStyle = Layer::Sparks;
    music.reactor2.walkPhase = 0.5f;
    zqVertexFrame sparks = draw();
    ASSERT_EQ(sparks.size(), 8u * 3);
    EXPECT_NEAR(sparks.front().x(), -1 + 0.125f, 1e-4f);
    EXPECT_NEAR(sparks.back().x(), 1 - 0.125f, 1e-4f);

    layer.polylines = {{{0, 0, 0, Drawn}, {0.1f, 0, 0, Drawn}}};
    EXPECT_EQ(draw().size(), 1u * 3);
}

TEST_F(LayerStyles, SlideASnakeOverTheLine)
{
    layer.drawingStyle = Layer::Snakes;
    const std::pair<float, float> cases[] = {{0, 0}, {0.25f, 0.5f}, {0.5f, 1}, {0.75f, 0.5f}, {1, 0}};
    for (const auto& [phase, share] : cases) {
        music.reactor3.spin = phase;
        EXPECT_NEAR(float(draw().size()) / 60, share, 0.04f) << phase;
    }
}

TEST_F(LayerStyles, ShowAClickWithoutAMoveAsADot)
{
    for (const int style : {Layer::Normal, Layer::Fade, Layer::Sparks, Layer::Lights}) {
        layer.drawingStyle = style;
        layer.polylines = {{{0.5f, 0.5f, 0, Drawn}, {0.5f, 0.5f, 0, Drawn}}, {}};
        const zqVertexFrame dot = draw();
        ASSERT_FALSE(dot.empty()) << style;
        EXPECT_FLOAT_EQ(dot[0].x(), 0.5f);
        EXPECT_EQ(dot[0].b(), 1);
    }
}
