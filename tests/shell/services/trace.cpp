#include "zqAudioDecoder.h"
#include "zqFilterManager.h"
#include "zqTraceManager.h"
#include "zqTraceSupport.h"
#include "zqVisualizationTask.h"
#include "zqVisualizer.h"

#include <gtest/gtest.h>

struct Drawing : zqVisualizer, zqTraceSupport
{
    void draw() override { }
    bool set_isTrace(const bool& value) override { return std::exchange(isTrace, value) != value; }
    void updateTraceDuration(int seconds) override { duration = seconds; }
    void updateTraceFade(int seconds) override { fade = seconds; }

    bool isTrace = false;
    int duration = 0;
    int fade = 0;
};

struct Plain : zqVisualizer
{
    void draw() override { }
};

TEST(Trace, ReachesTheDrawingOnShow)
{
    zqAudioDecoder decoder;
    zqFilterManager filters;
    zqVisualizationTask task(nullptr, &decoder, nullptr, &filters);
    zqTraceManager trace(&task, nullptr);
    EXPECT_FALSE(trace.get_isTraceAvailable());

    Drawing first;
    task.setVisualizer(&first, 0);
    EXPECT_TRUE(trace.get_isTraceAvailable());
    trace.set_traceDuration(9);
    trace.set_isTrace(true);
    EXPECT_TRUE(first.isTrace);
    EXPECT_EQ(first.duration, 9);
    EXPECT_EQ(first.fade, -1);

    Drawing second;
    task.setVisualizer(&second, 0);
    EXPECT_TRUE(second.isTrace);
    EXPECT_EQ(second.duration, 9);
    EXPECT_FALSE(trace.set_traceDuration(0));
    EXPECT_FALSE(trace.set_traceFade(31));
    EXPECT_TRUE(trace.set_traceFade(3));
    EXPECT_EQ(second.fade, 3);

    Plain plain;
    task.setVisualizer(&plain, 0);
    EXPECT_FALSE(trace.get_isTraceAvailable());
    task.setVisualizer(nullptr, 0);
}
