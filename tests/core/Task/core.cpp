#include "../../figures/support/AllocationCount.h"
#include "content.h"
#include "zqBufferManager.h"
#include "zqCore.h"
#include "zqDataDispatcher.h"
#include "zqFilterManager.h"
#include "zqFrameBuffer.h"
#include "zqHardware.h"
#include "zqHardwareManager.h"
#include "zqSimulatorEngine.h"
#include "zqTaskManager.h"
#include "zqVisualizationTask.h"

#include <QCoreApplication>
#include <QDir>
#include <QElapsedTimer>
#include <QTest>

#include <atomic>
#include <gtest/gtest.h>
#include <thread>

/// The whole core with its threads, and without a projector.
class Core : public testing::Test
{
protected:
    Core()
        : core(zqCore::create(nullptr))
    {
        core->setStorageDir(QDir::tempPath());
        EXPECT_TRUE(core->initialize());
        core->task()->setIsShowLogo(false);
    }
    ~Core() override
    {
        core.reset();
        EXPECT_EQ(zqCore::instance(), nullptr);
    }

    std::unique_ptr<zqCore> core;
};

static bool isRedLine(const zqVertex& v)
{
    return v.r() > 0.5f && v.g() == 0 && std::abs(v.y() - 0.25f) < 0.01f;
}

TEST_F(Core, CarriesAVisualizerToThePreview)
{
    TestVisualizer visualizer;
    core->task()->setVisualizer(&visualizer, 0);
    const auto isShown = [&] {
        zqVertexFrame points;
        core->dataDispatcher()->simulatorEngine()->latest(points, 1200);
        return std::any_of(points.begin(), points.end(), isRedLine);
    };
    EXPECT_TRUE(QTest::qWaitFor(isShown, 3000));
    core->task()->setVisualizer(nullptr, 0);
    EXPECT_TRUE(QTest::qWaitFor([&] { return !isShown(); }, 3000));
}

class TestHardware : public zqHardware
{
public:
    QString id() const override { return "test"; }
};

class TestFamily : public zqAbstractHardwareManager
{
public:
    int deviceCount() const override { return 1; }
    zqHardwareList devices() const override { return {device}; }
    void setConnectedDevicesActive(bool active) override { device->setActive(active); }

    std::shared_ptr<TestHardware> device = std::make_shared<TestHardware>();
};

TEST_F(Core, CorrectsFramesForEachDevice)
{
    TestFamily family;
    family.device->setFilter(core->filterManager()->hardwareFilter());
    family.device->setActive(true);
    core->filterManager()->hardwareFilter()->flipFilter()->y = true;
    core->hardwareManager()->addHardwareManager(&family);

    TestVisualizer visualizer;
    core->task()->setVisualizer(&visualizer, 0);
    zqFrameBuffer buffer;
    buffer.setHardwareManager(core->hardwareManager());
    core->bufferManager()->registerBuffer(&buffer);
    for (int i = 0; i < 300 && buffer.getAvailable() == 0; ++i)
        buffer.requestMore();
    ASSERT_GE(buffer.getAvailable(), 600u);

    std::vector<zqCompressedSample> samples(600);
    buffer.peekSamples(family.device.get(), samples.data(), 600);
    const uint16_t flipped = zqCompressedSample(zqVertex(0, -0.25f)).y;
    EXPECT_TRUE(std::any_of(samples.begin(), samples.end(),
        [&](const zqCompressedSample& s) { return (s.greenRed & 0xFF) > 100 && std::abs(s.y - flipped) <= 1; }));

    core->bufferManager()->unregisterBuffer(&buffer);
    core->hardwareManager()->removeHardwareManager(&family);
    core->task()->setVisualizer(nullptr, 0);
}

TEST_F(Core, EndsWhileDataThreadsAskForFrames)
{
    TestVisualizer visualizer;
    core->task()->setVisualizer(&visualizer, 0);
    zqFrameBuffer buffer;
    core->bufferManager()->registerBuffer(&buffer);
    std::atomic<bool> isRunning{true};
    std::thread dataThread([&] {
        while (isRunning)
            buffer.reset();
    });
    EXPECT_TRUE(QTest::qWaitFor([&] { return visualizer.frames > 5; }, 3000));

    QElapsedTimer clock;
    clock.start();
    core->shutdown();
    core->shutdown();
    EXPECT_LT(clock.elapsed(), 1000);
    EXPECT_TRUE(core->taskManager()->thread()->isFinished());
    const int frames = visualizer.frames;
    QTest::qWait(30);
    EXPECT_EQ(visualizer.frames, frames);

    isRunning = false;
    dataThread.join();
    core->bufferManager()->unregisterBuffer(&buffer);
    core->task()->setVisualizer(nullptr, 0); // pages leave after the threads
    EXPECT_EQ(visualizer.log.last(), "stop");
}

TEST_F(Core, GoesDarkAsSoonAsTheProgramQuits)
{
    QCoreApplication::processEvents();
    core->dataDispatcher()->setActiveTransfer(true);
    ASSERT_TRUE(core->dataDispatcher()->isActiveTransfer());
    QMetaObject::invokeMethod(qApp, "aboutToQuit");
    EXPECT_FALSE(core->dataDispatcher()->isActiveTransfer());
}

TEST_F(Core, WaitsForTheFrameUnderWayBeforeABufferMayGo)
{
    std::atomic<bool> isDrawing{false};
    TestVisualizer visualizer;
    visualizer.onDraw = [&](zqRendererOpenlase*) {
        isDrawing = true;
        QThread::msleep(20);
        isDrawing = false;
    };
    core->dataDispatcher()->stop();
    core->task()->setVisualizer(&visualizer, 0);
    auto buffer = std::make_unique<zqFrameBuffer>();
    core->bufferManager()->registerBuffer(buffer.get());
    buffer->reset();
    core->bufferManager()->unregisterBuffer(buffer.get());
    EXPECT_FALSE(isDrawing);
    buffer.reset();
    core->task()->setVisualizer(nullptr, 0);
}

/// Whoever has the heap's lock may be without a processor.
TEST_F(Core, CallsForFramesWithoutTakingMemory)
{
    core->dataDispatcher()->stop();
    zqFrameBuffer buffer;
    core->bufferManager()->registerBuffer(&buffer);
    const auto drawFrame = [&] {
        buffer.reset();
        return QTest::qWaitFor([&] { return buffer.getAvailable() > 0; }, 3000);
    };
    ASSERT_TRUE(drawFrame()); // the first call makes room for all later ones

    const long before = s_allocations;
    buffer.reset();
    EXPECT_EQ(s_allocations, before);
    EXPECT_TRUE(drawFrame());
    core->bufferManager()->unregisterBuffer(&buffer);
}
