#include "OutputTest.h"
#include "zqBlackout.h"
#include "zqDataDispatcher.h"
#include "zqHardware.h"
#include "zqHardwareManager.h"
#include "zqLaserController.h"
#include "zqPointRate.h"
#include "zqUsbHardware.h"
#include "zqUsbHardwareManager.h"

#include <array>
#include <csignal>
#include <map>
#include <sys/wait.h>

using namespace std::chrono_literals;

namespace {

class UsbOutput : public OutputTest
{
protected:
    void switchOn(zqUsbDataWorker& worker)
    {
        m_hardware.setConnectedDevicesActive(true);
        worker.setActiveTransfer(true);
    }

    /// One controller, lit for a moment.
    std::shared_ptr<quarrix::SimulatedDevice> startShow(zqUsbDataWorker& worker)
    {
        auto device = quarrix::simulation::plugIn("A");
        run(worker, 20ms);
        switchOn(worker);
        run(worker, 100ms);
        return device;
    }

    /// Two controllers, lit for a moment.
    std::array<std::shared_ptr<quarrix::SimulatedDevice>, 2> startLargeShow(zqUsbDataWorker& worker)
    {
        auto first = quarrix::simulation::plugIn("A");
        auto second = quarrix::simulation::plugIn("B");
        run(worker, 20ms);
        switchOn(worker);
        run(worker, 10ms);
        EXPECT_TRUE(m_hardware.usb()->setFirst(0));
        switchOn(worker);
        run(worker, 50ms);
        return {first, second};
    }

    /// What a projector shows from now on: nothing, or the picture of one of the places above.
    std::string pictureOf(zqUsbDataWorker& worker, const quarrix::SimulatedDevice& device)
    {
        std::string picture = "dark";
        for (int look = 0; look < 100; look++) {
            run(worker, 1ms);
            const auto sample = device.shown();
            if (sample.greenRed >> 8 > 60 && sample.x > 2100)
                return "second";
            if (!sample.isDark())
                picture = "first";
        }
        return picture;
    }

    void switchOff(zqUsbDataWorker& worker)
    {
        m_hardware.setConnectedDevicesActive(false);
        worker.setActiveTransfer(false);
    }

    template <class Condition> static bool waitFor(Condition&& condition)
    {
        for (int i = 0; i < 5000; i++) {
            if (condition())
                return true; // a moment later the beam may be elsewhere
            std::this_thread::sleep_for(1ms);
        }
        return false;
    }

    static size_t litSamples(const quarrix::SimulatedDevice& device)
    {
        const auto samples = device.received();
        return size_t(std::count_if(samples.begin(), samples.end(), [](const auto& s) { return !s.isDark(); }));
    }

    zqHardwareManager m_hardware{&m_filters};
};

} // namespace

TEST_F(UsbOutput, FeedsAControllerWithoutGaps)
{
    zqUsbDataWorker worker(&m_hardware, &m_buffers, &m_simulator);
    const auto device = quarrix::simulation::plugIn("A");
    run(worker, 20ms);
    ASSERT_EQ(m_hardware.deviceCount(), 1u);
    EXPECT_EQ(device->ildaRate(), 30000u);
    EXPECT_TRUE(device->received().empty());

    switchOn(worker);
    run(worker, 1000ms);
    EXPECT_TRUE(device->isOutputEnabled());
    EXPECT_EQ(device->underruns(), 0u);
    const auto samples = device->received();
    EXPECT_NEAR(double(samples.size()), 30000 + 600, 200);
    // The frame that was under way when the laser came on stays dark.
    int dark = 0;
    int mostAtOnePlace = 0;
    std::map<std::pair<int, int>, int> darkAt;
    for (size_t i = 1100; i < samples.size(); i++) {
        ASSERT_LT(std::abs(samples[i].x - samples[i - 1].x), 20);
        ASSERT_FALSE(samples[i].isDark() && samples[i - 1].isDark());
        if (!samples[i].isDark())
            continue;
        dark++;
        mostAtOnePlace = std::max(mostAtOnePlace, ++darkAt[std::pair(samples[i].x, samples[i].y)]);
    }
    EXPECT_LE(mostAtOnePlace, 6) << "of 30 frames: a gap stands in the picture";
    EXPECT_LT(dark, int(samples.size() / 50)) << "nobody sees the gaps in which the program may end";
}

TEST_F(UsbOutput, LeavesNoBeamStandingWhateverStopsTheProgram)
{
    const auto device = quarrix::simulation::plugIn("A");
    quarrix::simulation::releaseTime();
    const auto playShow = [this](size_t darkPoints) {
        m_darkPoints = darkPoints;
        zqUsbDataWorker worker(&m_hardware, &m_buffers, &m_simulator);
        switchOn(worker);
        worker.setActive(true);
        std::this_thread::sleep_for(10min);
    };
    for (int round = 0; round < 40; round++) {
        device->setOutputEnabled(false); // what the last round has left
        const int fate = round % 2 ? SIGKILL : SIGSTOP;
        const pid_t program = fork();
        if (program == 0)
            playShow(size_t(round) % 3 * 100);
        EXPECT_TRUE(waitFor([&] { return !device->shown().isDark(); }));
        std::this_thread::sleep_for(1ms + round * 370us); // at any packet of a transfer
        kill(program, fate);
        waitpid(program, nullptr, WUNTRACED); // a busy machine takes its time
        std::this_thread::sleep_for(40ms); // longer than its ring buffer lasts
        EXPECT_TRUE(device->shown().isDark()) << (fate == SIGSTOP ? "frozen" : "killed") << " in round " << round;
        if (fate == SIGSTOP) {
            kill(program, SIGKILL);
            waitpid(program, nullptr, 0);
        }
    }
}

TEST_F(UsbOutput, ShinesAndEndsDarkWhateverPacketsAControllerNames)
{
    struct Misled : quarrix::SimulatedDevice
    {
        using SimulatedDevice::SimulatedDevice;
        bool readSetup(quarrix::Setup& setup) override
        {
            const bool isRead = SimulatedDevice::readSetup(setup);
            setup.bulkPacketSampleCount = packetSize;
            return isRead;
        }
        unsigned packetSize = 0;
    };
    for (const unsigned packetSize : {1u, 512u}) {
        const auto device = std::make_shared<Misled>("A");
        device->packetSize = packetSize;
        zqUsbHardware controller(device);
        ASSERT_TRUE(controller.setUp());
        std::vector<zqCompressedSample> light(640, zqCompressedSample(zqVertex(0, 0, 1, 1, 1)));
        ASSERT_TRUE(controller.send(light.data(), unsigned(light.size())));
        EXPECT_GE(litSamples(*device), 500u) << packetSize;
        EXPECT_LE(litSamples(*device), 630u) << packetSize;
    }
}

TEST_F(UsbOutput, IsDarkAtEachStepOfSwitchingOff)
{
    struct Watched : quarrix::SimulatedDevice
    {
        using SimulatedDevice::SimulatedDevice;
        bool clearRingBuffer() override
        {
            const bool isCleared = SimulatedDevice::clearRingBuffer();
            left = shown();
            return isCleared;
        }
        quarrix::ReceivedSample left; ///< by a program that is killed there
    };
    const auto device = std::make_shared<Watched>("A");
    zqUsbHardware controller(device);
    ASSERT_TRUE(controller.setUp());
    std::vector<zqCompressedSample> light(100, zqCompressedSample(zqVertex(0, 0, 1, 1, 1)));
    ASSERT_TRUE(controller.send(light.data(), unsigned(light.size())));
    quarrix::simulation::advance(1ms);
    ASSERT_FALSE(device->shown().isDark());

    controller.goDark();
    EXPECT_TRUE(device->left.isDark());
}

TEST_F(UsbOutput, SwitchesOffUntilNothingIsLeftToShine)
{
    struct Busy : quarrix::SimulatedDevice
    {
        using SimulatedDevice::SimulatedDevice;
        bool clearRingBuffer() override { return !std::exchange(isBusy, false) && SimulatedDevice::clearRingBuffer(); }
        bool isBusy = false;
    };
    const auto device = std::make_shared<Busy>("A");
    zqUsbHardware controller(device);
    ASSERT_TRUE(controller.setUp());
    std::vector<zqCompressedSample> light(600, zqCompressedSample(zqVertex(0, 0, 1, 1, 1)));
    ASSERT_TRUE(controller.send(light.data(), unsigned(light.size())));

    device->isBusy = true;
    controller.goDark();
    EXPECT_TRUE(device->shown().isDark());
    controller.goDark(); // in the next turn
    ASSERT_TRUE(controller.updateFill());
    EXPECT_EQ(controller.fill(), 1u) << "the dark sample alone";
}

TEST_F(UsbOutput, EndsDark)
{
    zqUsbDataWorker worker(&m_hardware, &m_buffers, &m_simulator);
    const auto device = startShow(worker);

    m_hardware.setConnectedDevicesActive(false);
    worker.setActiveTransfer(false);
    run(worker, 10ms);
    EXPECT_FALSE(device->isOutputEnabled());
    EXPECT_TRUE(device->received().back().isDark());
    const size_t count = device->received().size();
    run(worker, 100ms);
    EXPECT_EQ(device->received().size(), count);
}

TEST_F(UsbOutput, SendsDarknessWhenNoFrameComes)
{
    zqUsbDataWorker worker(&m_hardware, &m_buffers, &m_simulator);
    const auto device = startShow(worker);

    m_isDrawing = false;
    run(worker, 200ms);
    EXPECT_EQ(device->underruns(), 0u);
    EXPECT_TRUE(device->received().back().isDark());
    const size_t lit = litSamples(*device);
    EXPECT_LE(lit, 5000u);

    m_isDrawing = true;
    std::this_thread::sleep_for(zqFrameBuffer::RequestAgain);
    run(worker, 100ms);
    EXPECT_GT(litSamples(*device), lit);
}

TEST_F(UsbOutput, NeverWaitsForAFrameUntilTheBeamStands)
{
    zqUsbDataWorker worker(&m_hardware, &m_buffers, &m_simulator);
    const auto device = startShow(worker);

    m_isDrawing = false;
    run(worker, 100ms);
    // The quickest of many turns: a busy machine delays some.
    auto quickest = zqUsbDataWorker::Clock::duration::max();
    for (int i = 0; i < 50; i++) {
        const auto start = zqUsbDataWorker::Clock::now();
        run(worker, zqUsbDataWorker::DeviceTick);
        quickest = std::min(quickest, zqUsbDataWorker::Clock::now() - start);
    }
    unsigned fill = 0;
    device->readBufferFill(fill);
    EXPECT_LT(quickest, fill * 1000000us / zqPointRate);
}

TEST_F(UsbOutput, FillsUpWithDarknessWhenFramesAreShortAndSlow)
{
    zqUsbDataWorker worker(&m_hardware, &m_buffers, &m_simulator);
    const auto device = startShow(worker);

    // 2 ms of light that take 5 ms to draw.
    m_framePoints = 60;
    m_drawingTime = 5ms;
    const size_t lit = litSamples(*device);
    run(worker, 100ms);
    EXPECT_LT(device->takeLongestDrought(), 15ms);
    EXPECT_GT(litSamples(*device), lit + 500);
}

TEST_F(UsbOutput, TakesAProjectorBackThatWasAwayForSomeSecondsOnly)
{
    limitFirstPlace();
    zqUsbDataWorker worker(&m_hardware, &m_buffers, &m_simulator);
    auto [first, second] = startLargeShow(worker);

    first->failNextSend();
    run(worker, 10ms);
    ASSERT_EQ(m_hardware.deviceCount(), 1u);
    EXPECT_FALSE(first->isOutputEnabled());
    EXPECT_TRUE(first->received().back().isDark());
    run(worker, 1500ms);
    EXPECT_EQ(pictureOf(worker, *first), "first") << "it missed a call";

    for (const auto& [away, picture] : {std::pair(8s, "first"), std::pair(11s, "dark")}) {
        quarrix::simulation::pullOut(first);
        run(worker, away);
        EXPECT_EQ(pictureOf(worker, *second), "second");
        first = quarrix::simulation::plugIn("A");
        run(worker, 1500ms);
        EXPECT_EQ(pictureOf(worker, *first), picture) << away.count() << " s";
    }
    EXPECT_EQ(m_hardware.deviceCount(), 1u) << "nobody looks for more beside a show that is whole";
    EXPECT_EQ(second->underruns(), 0u);

    switchOff(worker);
    switchOn(worker);
    EXPECT_EQ(pictureOf(worker, *first), "first");
    EXPECT_EQ(pictureOf(worker, *second), "second");
}

TEST_F(UsbOutput, TellsOfAProjectorThatStaysDarkBesideTheOthers)
{
    int told = 0;
    QObject::connect(m_hardware.usb(), &zqUsbHardwareManager::cameTooLate, m_hardware.usb(), [&] { told++; });
    zqUsbDataWorker worker(&m_hardware, &m_buffers, &m_simulator);
    const auto [first, second] = startLargeShow(worker);
    quarrix::simulation::pullOut(second);
    run(worker, 20ms);
    const auto returned = quarrix::simulation::plugIn("B");
    run(worker, 3s);
    EXPECT_EQ(told, 0) << "only its cable had slipped";
    quarrix::simulation::pullOut(returned);
    run(worker, 20ms);
    quarrix::simulation::plugIn("C");
    run(worker, 3s);
    EXPECT_EQ(told, 1);
    EXPECT_EQ(first->underruns(), 0u);
}

TEST_F(UsbOutput, EndsTheShowWhenTheOnlyProjectorIsAwayForTooLong)
{
    int ends = 0;
    QObject::connect(m_hardware.usb(), &zqUsbHardwareManager::wentDark, m_hardware.usb(), [&] { ends++; });
    zqUsbDataWorker worker(&m_hardware, &m_buffers, &m_simulator);
    const auto device = startShow(worker);
    quarrix::simulation::pullOut(device);
    run(worker, 9s);
    EXPECT_EQ(ends, 0);
    run(worker, 2s);
    EXPECT_EQ(ends, 1);
    const auto late = quarrix::simulation::plugIn("A");
    run(worker, 5s);
    EXPECT_EQ(litSamples(*late), 0u);

    switchOff(worker);
    switchOn(worker);
    run(worker, 100ms);
    quarrix::simulation::pullOut(late);
    run(worker, 20ms);
    quarrix::simulation::plugIn("B");
    run(worker, 1500ms);
    EXPECT_EQ(ends, 2) << "somebody else stands there now";
}

TEST_F(UsbOutput, LeavesProjectorsDarkThatNobodyWatchedForTooLong)
{
    zqUsbDataWorker worker(&m_hardware, &m_buffers, &m_simulator);
    const auto [first, second] = startLargeShow(worker);
    m_hardware.setExplicitActiveDevice(zqPlaces::Second);
    run(worker, 50ms);
    quarrix::simulation::pullOut(first);
    run(worker, 11s);
    const auto returned = quarrix::simulation::plugIn("A");
    m_hardware.setExplicitActiveDevice(zqPlaces::None);
    run(worker, 1500ms);
    EXPECT_EQ(litSamples(*returned), 0u) << "it rested while the other one showed its zones";
    EXPECT_TRUE(second->isOutputEnabled());

    m_now += 1h;
    run(worker, 50ms);
    EXPECT_FALSE(second->isOutputEnabled()) << "the machine slept";
}

TEST_F(UsbOutput, SwitchesOffUntilTheControllerConfirmsIt)
{
    zqUsbDataWorker worker(&m_hardware, &m_buffers, &m_simulator);
    const auto [first, second] = startLargeShow(worker);
    const auto isOnAfterDeafness = [&](quarrix::SimulatedDevice& device) {
        device.setDeaf(true);
        run(worker, 50ms);
        EXPECT_TRUE(device.isOutputEnabled());
        device.setDeaf(false);
        run(worker, 200ms);
        return device.isOutputEnabled();
    };

    EXPECT_FALSE(isOnAfterDeafness(*first)) << "dropped, while the show goes on";
    worker.setActiveTransfer(false);
    EXPECT_FALSE(isOnAfterDeafness(*second)) << "the laser was switched off";
}

TEST_F(UsbOutput, SendsToTheExplicitControllerAlone)
{
    zqUsbDataWorker worker(&m_hardware, &m_buffers, &m_simulator);
    const auto [first, second] = startLargeShow(worker);
    EXPECT_TRUE(first->isOutputEnabled() && second->isOutputEnabled());

    m_hardware.setExplicitActiveDevice(1);
    run(worker, 50ms);
    EXPECT_FALSE(first->isOutputEnabled());
    EXPECT_TRUE(second->isOutputEnabled());

    // Back in the show, the empty ring buffer catches up with the full one.
    m_hardware.setExplicitActiveDevice(-1);
    run(worker, 500ms);
    EXPECT_TRUE(first->isOutputEnabled());
    EXPECT_EQ(first->underruns() + second->underruns(), 0u);
}

TEST_F(UsbOutput, ShowsOnNobodyElseWhatIsMeantForAProjectorThatCameTooLate)
{
    for (const auto& [moment, away] :
        {std::pair("during the show", 1s), std::pair("once nobody looks any more", 11s)}) {
        quarrix::simulation::pullOutAll();
        zqUsbDataWorker worker(&m_hardware, &m_buffers, &m_simulator);
        const auto [first, second] = startLargeShow(worker);
        quarrix::simulation::pullOut(second);
        run(worker, away);
        const auto spare = quarrix::simulation::plugIn("C");
        run(worker, 1500ms);
        EXPECT_TRUE(first->isOutputEnabled()) << moment;
        m_hardware.setExplicitActiveDevice(zqPlaces::Second);
        run(worker, 1500ms);
        EXPECT_FALSE(first->isOutputEnabled()) << moment;
        EXPECT_FALSE(spare->isOutputEnabled()) << moment;
        m_hardware.setExplicitActiveDevice(zqPlaces::None);
        switchOff(worker);
        run(worker, 20ms);
    }
}

TEST_F(UsbOutput, LeavesTheOthersDarkInFramesForTheExplicitController)
{
    m_darkPoints = m_framePoints;
    zqUsbDataWorker worker(&m_hardware, &m_buffers, &m_simulator);
    const auto [first, second] = startLargeShow(worker);

    m_hardware.setExplicitActiveDevice(1);
    m_darkPoints = 0;
    run(worker, 50ms);
    EXPECT_GT(litSamples(*second), 0u);

    // The last one still waits in the buffer.
    m_darkPoints = m_framePoints;
    m_hardware.setExplicitActiveDevice(-1);
    run(worker, 100ms);
    EXPECT_TRUE(first->isOutputEnabled());
    EXPECT_EQ(litSamples(*first), 0u);
}

TEST_F(UsbOutput, FeedsThePreviewByTheClockWithoutAController)
{
    int frames = 0;
    QObject::connect(&m_buffers, &zqBufferManager::bufferNeedsContent, &m_buffers, [&] { frames++; });
    zqUsbDataWorker worker(&m_hardware, &m_buffers, &m_simulator);
    run(worker, 10ms);
    frames = 0;
    run(worker, 2000ms);
    EXPECT_NEAR(frames, 60, 1);

    // After a long pause, a frame at most is made up for.
    m_now += 10s;
    frames = 0;
    worker.turn(m_now);
    EXPECT_LE(frames, 1);

    worker.setPreviewFeed(false);
    run(worker, 1000ms);
    EXPECT_LE(frames, 1);
}

TEST_F(UsbOutput, LaserControllerSwitchesTheRunningOutput)
{
    const auto device = quarrix::simulation::plugIn("A");
    zqDataDispatcher dispatcher(&m_hardware, &m_buffers);
    zqLaserController controller(&m_hardware, &dispatcher);
    dispatcher.start();
    ASSERT_TRUE(waitFor([&] { return m_hardware.deviceCount() == 1; }));

    controller.togglePlay();
    EXPECT_TRUE(controller.get_isActive());
    EXPECT_TRUE(waitFor([&] { return device->isOutputEnabled(); }));

    dispatcher.stop();
    EXPECT_FALSE(controller.get_isActive());
    EXPECT_FALSE(device->isOutputEnabled());
    EXPECT_TRUE(device->received().back().isDark());

    quarrix::simulation::pullOut(device);
    dispatcher.start();
    controller.togglePlay();
    EXPECT_TRUE(waitFor([&] {
        QCoreApplication::processEvents();
        return !controller.get_isActive();
    })) << "there is nobody to light";
}

TEST_F(UsbOutput, GoesDarkBeforeItWritesToTheLog)
{
    quarrix::simulation::plugIn("A");
    zqDataDispatcher dispatcher(&m_hardware, &m_buffers);
    zqLaserController controller(&m_hardware, &dispatcher);
    dispatcher.start();
    controller.togglePlay();
    static const zqHardwareManager* hardware = nullptr;
    hardware = &m_hardware;
    ASSERT_TRUE(waitFor([] { return hardware->usb()->hasActiveDevices(); }));

    static int litLines = 0;
    const auto log = qInstallMessageHandler(
        [](QtMsgType, const QMessageLogContext&, const QString&) { litLines += hardware->usb()->hasActiveDevices(); });
    controller.togglePlay();
    qInstallMessageHandler(log);
    EXPECT_EQ(litLines, 0) << "the disk may keep a line waiting";
}

TEST_F(UsbOutput, IsDarkWhileTheMainThreadHangs)
{
    const auto device = quarrix::simulation::plugIn("A");
    std::atomic<bool> isUnwatched{false};
    QObject::connect(
        &m_buffers, &zqBufferManager::bufferNeedsContent, &m_buffers,
        [&](zqFrameBuffer* buffer) { isUnwatched = buffer->isUnwatched(); }, Qt::DirectConnection);
    zqUsbDataWorker worker(&m_hardware, &m_buffers, &m_simulator);
    worker.setActive(true);
    ASSERT_TRUE(waitFor([&] { return m_hardware.deviceCount() == 1; }));
    switchOn(worker);
    ASSERT_TRUE(waitFor([&] { return device->isOutputEnabled(); }));
    EXPECT_FALSE(isUnwatched);

    EXPECT_TRUE(waitFor([&] { return !device->isOutputEnabled(); }));
    EXPECT_TRUE(waitFor([&] { return isUnwatched.load(); })) << "a burn would go on in the dark";
    QCoreApplication::processEvents();
    std::this_thread::sleep_for(50ms);
    EXPECT_FALSE(device->isOutputEnabled()) << "the key that switches the laser off may still wait";
    EXPECT_TRUE(waitFor([&] {
        QCoreApplication::processEvents();
        return device->isOutputEnabled();
    }));

    bool isOver = false;
    QObject::connect(&worker, &zqUsbDataWorker::awoke, &worker, [&] { isOver = true; });
    std::this_thread::sleep_for(zqUsbDataWorker::LongestPause + zqMainThreadPulse::LongestPause + 500ms);
    ASSERT_TRUE(waitFor([&] {
        QCoreApplication::processEvents();
        return isOver;
    }));
    std::this_thread::sleep_for(50ms);
    EXPECT_FALSE(device->isOutputEnabled()) << "nobody knows who stands in the beam by now";
}

TEST_F(UsbOutput, GoesDarkBeforeACrashEndsTheProgram)
{
    static std::shared_ptr<quarrix::SimulatedDevice> device;
    const auto crashWhileLit = [this] {
        device = quarrix::simulation::plugIn("A");
        std::signal(SIGABRT, [](int) {
            // A busy machine may need longer than a crash waits.
            for (int i = 0; i < 500 && device->isOutputEnabled(); i++)
                std::this_thread::sleep_for(10ms);
            _exit(device->isOutputEnabled() ? 1 : 0);
        });
        zqBlackout::precedeCrashes();
        zqUsbDataWorker worker(&m_hardware, &m_buffers, &m_simulator);
        switchOn(worker);
        worker.setActive(true);
        while (!device->isOutputEnabled())
            std::this_thread::sleep_for(2ms);
        std::raise(SIGABRT);
        _exit(2);
    };
    GTEST_FLAG_SET(death_test_style, "threadsafe");
    EXPECT_EXIT(crashWhileLit(), testing::ExitedWithCode(0), "");
}

TEST(Blackout, LeavesIgnoredSignalsAlone)
{
    const auto quit = [] {
        std::signal(SIGQUIT, SIG_IGN);
        zqBlackout::precedeCrashes();
        std::raise(SIGQUIT);
        _exit(zqBlackout::hasBegun() ? 1 : 0);
    };
    GTEST_FLAG_SET(death_test_style, "threadsafe");
    EXPECT_EXIT(quit(), testing::ExitedWithCode(0), "");
}

TEST(Blackout, PrecedesTheEndOfStaticData)
{
    const auto exitInUse = [] {
        zqBlackout::precedeExit();
        struct UsedByThreads
        {
            ~UsedByThreads() { _exit(2); }
        };
        static UsedByThreads madeLater;
        std::exit(0);
    };
    GTEST_FLAG_SET(death_test_style, "threadsafe");
    EXPECT_EXIT(exitInUse(), testing::ExitedWithCode(1), "");
}
