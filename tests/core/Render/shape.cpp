#include "zqRendererOpenlase.h"
#include "zqShader.h"
#include "zqShape.h"
#include "zqVisualizer.h"

#include <cmath>
#include <gtest/gtest.h>
#include <limits>

/// Shows where a node draws a point of its own.
class PointShape : public zqShape
{
public:
    explicit PointShape(float x, float y)
        : m_x(x)
        , m_y(y)
    {
        setContentSize({2, 2});
    }
    void draw() override { m_renderer->dot(m_x, m_y, 1, 0xFFFFFF); }

private:
    float m_x, m_y;
};

class Renderer : public testing::Test
{
protected:
    Renderer()
    {
        EXPECT_TRUE(renderer.init());
        renderer.setRenderParamsRaw();
    }

    /// The lit points of the frame drawn so far.
    zqVertexFrame litPoints()
    {
        zqVertexFrame lit;
        for (const zqVertex& v : renderer.renderFrame(renderer.rate())) { // without spare time to fill
            if (!v.isBlank())
                lit.push_back(v);
        }
        return lit;
    }

    zqRendererOpenlase renderer;
};

TEST_F(Renderer, ShapesDrawAboutTheirAnchor)
{
    const struct
    {
        const char* what;
        void (*change)(zqShape&);
        float x, y; ///< where the point (0.5, 0) lands
    } cases[] = {
        {"centred",
            [](zqShape& s) {
                s.setPosition({1, 1});
            },
            0.5f, 0},
        {"at the corner", [](zqShape&) {}, -0.5f, -1},
        {"half size",
            [](zqShape& s) {
                s.setPosition({1, 1});
                s.setScale(0.5f);
            },
            0.75f, 0.5f},
        {"quarter turn clockwise",
            [](zqShape& s) {
                s.setPosition({0, 0});
                s.setRotation(90);
            },
            -1, 0.5f},
    };
    for (const auto& c : cases) {
        PointShape shape(0.5f, 0);
        shape.setRenderer(&renderer);
        c.change(shape);
        shape.visit();
        const zqVertexFrame lit = litPoints();
        ASSERT_EQ(lit.size(), 1u) << c.what;
        EXPECT_NEAR(lit[0].x(), c.x, 1e-5f) << c.what;
        EXPECT_NEAR(lit[0].y(), c.y, 1e-5f) << c.what;
    }
}

/// Moves points to the right and paints them.
class Painter : public zqShader
{
public:
    Painter(float step, unsigned color)
        : m_step(step)
        , m_color(color)
    {
    }
    void ShaderFunc(float* x, float*, unsigned* color) override
    {
        *x += m_step;
        *color = m_color;
    }

private:
    float m_step;
    unsigned m_color;
};

TEST_F(Renderer, TheInnermostShaderHoldsUntilItIsTakenBack)
{
    Painter outer(0.1f, 0xFF0000);
    Painter inner(0.2f, 0x00FF00);
    PointShape shape(0, 0);
    shape.setPosition({1, 1});
    shape.setRenderer(&renderer);
    shape.setPixelShader(&inner);

    renderer.shaders().pushPixelShader(&outer);
    shape.visit();
    renderer.dot(0, 0, 1, 0xFFFFFF);
    renderer.shaders().popPixelShader();
    renderer.dot(0, 0, 1, 0x0000FF);
    renderer.shaders().popPixelShader(); // unpaired

    const zqVertexFrame lit = litPoints();
    ASSERT_EQ(lit.size(), 3u);
    EXPECT_FLOAT_EQ(lit[0].x(), 0.2f);
    EXPECT_EQ(lit[0].g(), 1);
    EXPECT_FLOAT_EQ(lit[1].x(), 0.1f);
    EXPECT_EQ(lit[1].r(), 1);
    EXPECT_EQ(lit[2].x(), 0);
    EXPECT_EQ(lit[2].b(), 1);
}

TEST_F(Renderer, CirclesLeadInAndOutInTheDark)
{
    renderer.drawCircle(0.1f, 0, 0.5f, 0xFFFFFF, 0, 8, 40, 3);
    const zqVertexFrame& frame = renderer.renderFrame(1000);
    const zqVertexFrame lit = [&] {
        zqVertexFrame points;
        for (const zqVertex& v : frame) {
            if (!v.isBlank())
                points.push_back(v);
        }
        return points;
    }();
    ASSERT_EQ(lit.size(), 21u); // 20 steps, closed
    for (const zqVertex& v : lit)
        EXPECT_NEAR(std::hypot(v.x() - 0.1f, v.y()), 0.5f, 1e-5f);
    EXPECT_EQ(frame.size(), 30u); // filled

    renderer.drawCircle(0, 0, 0, 0xFFFFFF, 0, 0, 0, 0); // a dot, without dividing by its steps
    EXPECT_EQ(litPoints().size(), 2u);
    renderer.drawCircle(0, 0, NAN, 0xFFFFFF);
    EXPECT_TRUE(litPoints().empty());
}

TEST_F(Renderer, NobodyCanAskForMoreThanAFrameHolds)
{
    constexpr int Endless = std::numeric_limits<int>::max();
    renderer.begin(OL_POINTS);
    renderer.vertex(0, 0, 0xFFFFFF, Endless);
    renderer.vertex3(0, 0, 0, 0xFFFFFF, Endless);
    renderer.end();
    renderer.dot(0, 0, Endless, 0xFFFFFF);
    renderer.drawPoints(0, 0, 0xFFFFFF, Endless, 0.1f);
    renderer.drawCircle(0, 0, 0.5f, 0xFFFFFF, 0, Endless, 0, Endless);
    EXPECT_EQ(renderer.renderFrame(30).size(), 4000u);
}

TEST_F(Renderer, FramesFollowThePointRate)
{
    renderer.setRate(20000);
    renderer.setRate(25000); // refused
    EXPECT_EQ(renderer.rate(), 20000);
    EXPECT_EQ(renderer.renderFrame(40).size(), 500u);
    EXPECT_FLOAT_EQ(renderer.getLastFrameDeltaSeconds(), 0.025f);
}

TEST_F(Renderer, PresetsTradeDetailForTime)
{
    const auto points = [&](void (zqRendererOpenlase::*preset)()) {
        (renderer.*preset)();
        renderer.rect(-0.5f, -0.5f, 1, 1, 0xFFFFFF);
        return litPoints().size();
    };
    const size_t raw = points(&zqRendererOpenlase::setRenderParamsRaw);
    const size_t speed = points(&zqRendererOpenlase::setRenderParamsSpeed);
    const size_t quality = points(&zqRendererOpenlase::setRenderParamsQuality);
    EXPECT_EQ(raw, 10u);
    EXPECT_LT(raw, speed);
    EXPECT_LT(speed, quality);
}

/// Writes down what happens to it.
class Recorder : public zqVisualizer
{
public:
    explicit Recorder(int rate) { m_rate = rate; }
    void onShouldStart() override { log += "start " + QString::number(m_renderer->rate()) + " "; }
    void onShouldStop() override { log += "stop "; }
    void clearBuffer() override { log += "clear "; }
    void onUpdate(zqSoundData*, float) override { log += "sound "; }

    QString log;
};

TEST_F(Renderer, VisualizersBringTheirOwnPointRate)
{
    Recorder visualizer(20000);
    visualizer.setRenderer(&renderer);
    visualizer.start();
    EXPECT_TRUE(visualizer.isRunning());
    EXPECT_EQ(renderer.renderParams().rate, 20000);
    EXPECT_FLOAT_EQ(renderer.renderParams().on_speed, 0.025f);
    visualizer.updateWith(nullptr, 0);
    visualizer.stop();
    EXPECT_FALSE(visualizer.isRunning());
    EXPECT_EQ(renderer.rate(), 30000);
    EXPECT_EQ(visualizer.log, "start 20000 clear stop ");
}
