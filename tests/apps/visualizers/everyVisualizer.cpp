#include "../../app/visualizers/support/Stage.h"
#include "visualizerTable.h"
#include "zqSoundData.h"

#include <atomic>
#include <cstdlib>
#include <gtest/gtest.h>
#include <new>

static thread_local long s_allocations = 0;

void* operator new(size_t size)
{
    ++s_allocations;
    if (void* memory = std::malloc(size))
        return memory;
    throw std::bad_alloc();
}
void operator delete(void* memory) noexcept
{
    std::free(memory);
}
void operator delete(void* memory, size_t) noexcept
{
    std::free(memory);
}

/// What holds for each visualizer of the page, while a dance track plays.
class EveryVisualizer : public testing::Test
{
protected:
    template <class Check> void forEach(Check check)
    {
        for (zqVisualizer* visualizer : createVisualizers()) {
            SCOPED_TRACE(visualizer->visualizerName().toStdString());
            stage.show(std::unique_ptr<zqVisualizer>(visualizer));
            stage.play(1);
            check(*visualizer);
        }
    }

    Stage stage;
};

TEST_F(EveryVisualizer, MovesWithoutFlicker)
{
    forEach([this](zqVisualizer&) {
        constexpr int Seconds = 2;
        const double end = stage.seconds() + Seconds;
        int frames = 0;
        int changes = 0;
        int litFrames = 0;
        zqVertexFrame last;
        for (; stage.seconds() < end; ++frames) {
            const zqVertexFrame& frame = stage.nextFrame();
            litFrames += std::any_of(frame.begin(), frame.end(), [](const zqVertex& v) { return !v.isBlank(); });
            changes += !std::equal(frame.begin(), frame.end(), last.begin(), last.end(),
                [](const zqVertex& a, const zqVertex& b) { return a.x() == b.x() && a.y() == b.y(); });
            last = frame;
        }
        EXPECT_GE(frames, 25 * Seconds);
        EXPECT_GT(litFrames, frames / 2);
        EXPECT_GT(changes, frames / 2);
    });
}

TEST_F(EveryVisualizer, AllocatesNothingWhileItPlays)
{
    zqSoundData sound;
    forEach([&](zqVisualizer& visualizer) {
        const auto step = [&] {
            visualizer.onUpdate(&sound, 1.0f / 60);
            visualizer.draw();
        };
        step(); // the renderer makes room for the strokes
        stage.core->task()->renderer()->discardFrame();
        const long before = s_allocations;
        step();
        EXPECT_EQ(s_allocations - before, 0);
        stage.core->task()->renderer()->discardFrame();
    });
}
