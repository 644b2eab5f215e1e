#include "zq3dTextLabelOne.h"
#include "zqRendererOpenlase.h"
#include "zqSvgFontManager.h"
#include "zqTicker.h"

#include <gtest/gtest.h>

#include <algorithm>

namespace {

/// Texts that move, drawn by the real renderer.
struct MovingText : testing::Test
{
    MovingText()
        : fonts(RESOURCES_DIR)
    {
        EXPECT_TRUE(renderer.init());
        renderer.setRenderParamsRaw();
    }

    /// Size of what one frame shows.
    template <typename Draw> zqVec2 drawnSize(Draw draw)
    {
        draw();
        zqRect box;
        bool isFirst = true;
        for (const zqVertex& v : renderer.renderFrame(30)) {
            if (v.isBlank())
                continue;
            const zqRect point(v.x(), v.y(), 0, 0);
            box = isFirst ? point : box.united(point);
            isFirst = false;
        }
        return {box.width(), box.height()};
    }

    zqSvgFontManager fonts;
    zqRendererOpenlase renderer;
};
} // namespace

TEST_F(MovingText, TickerRunsItsMessagesInTurn)
{
    zqTicker ticker;
    ticker.setSpeed(0.1f);
    ticker.setMessages({"I", "", "-"});
    std::string shown;
    for (int frame = 0; frame < 40; ++frame) {
        const char message = drawnSize([&] { ticker.draw(&renderer); }).y > 0.1f ? 'I' : '-';
        if (shown.empty() || shown.back() != message)
            shown += message;
    }
    EXPECT_EQ(shown, "I-I-") << "each begins when the last one has left";
}

TEST_F(MovingText, TickerRunsAtOneSpeedHoweverLongAFrameLasts)
{
    renderer.setRenderParamsQuality();
    for (const char* text : {"I", "I@@@@@@@@@@@@@@@@@@@@@@@@@@@@@@"}) {
        zqTicker ticker;
        ticker.setMessages({text});
        float seconds = 0;
        const auto leftAfter = [&](float end) {
            float left = 1;
            while (seconds < end) {
                seconds += renderer.getLastFrameDeltaSeconds();
                ticker.draw(&renderer);
                left = 1;
                for (const zqVertex& v : renderer.renderFrame(30))
                    if (!v.isBlank())
                        left = std::min(left, v.x());
            }
            return left;
        };
        const float first = leftAfter(0.5f);
        const float start = seconds;
        const float last = leftAfter(1);
        EXPECT_NEAR((first - last) / (seconds - start), 2 * 30 * 0.025f, 0.01f) << text;
    }
    EXPECT_GT(renderer.getLastFrameDeltaSeconds(), 1.1f / 30);
}

TEST_F(MovingText, LabelInSpaceIsReadFromLeftToRightAllRound)
{
    zq3dTextLabelOne label("I---", 0.1f);
    label.setModeRotate(true);
    for (int frame = 0; frame < 200; ++frame) {
        label.innerDraw(&renderer);
        float tall = 0;
        float highest = 0;
        float right = -1;
        for (const zqVertex& v : renderer.renderFrame(30)) {
            if (v.isBlank())
                continue;
            right = std::max(right, v.x());
            if (v.y() > highest) {
                highest = v.y();
                tall = v.x();
            }
        }
        EXPECT_LE(tall, right) << frame;
        EXPECT_LE(tall, 0.01f) << frame;
    }
}

TEST_F(MovingText, LabelInSpaceSwaysOrTurns)
{
    for (const bool isRotating : {false, true}) {
        zq3dTextLabelOne label("HHHH", 0.1f);
        label.setModeRotate(isRotating);
        float narrowest = 2;
        float widest = 0;
        for (int frame = 0; frame < 200; ++frame) {
            const float width = drawnSize([&] { label.innerDraw(&renderer); }).x;
            narrowest = std::min(narrowest, width);
            widest = std::max(widest, width);
        }
        EXPECT_NEAR(widest, 2 * label.getWidth(), 0.02f);
        if (isRotating)
            EXPECT_LT(narrowest / widest, 0.1f);
        else
            EXPECT_NEAR(narrowest / widest, std::cos(30 * 3.14159f / 180), 0.02f);
    }
}
