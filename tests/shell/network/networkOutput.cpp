#include "zqBufferManager.h"
#include "zqDataDispatcher.h"
#include "zqFilterManager.h"
#include "zqHardwareManager.h"
#include "zqLaserController.h"
#include "zqNetworkDataWorker.h"
#include "zqSimulatorEngine.h"

#include <QUdpSocket>
#include <QtEndian>
#include <gmock/gmock.h>

using namespace std::chrono_literals;
using testing::Each;

namespace {

quint16 freePort()
{
    QUdpSocket socket;
    socket.bind(QHostAddress(QHostAddress::LocalHost)); // the bare name is a number: a port, which only root may take
    return socket.localPort();
}

/// A projector on an address of this machine's own.
class Projector
{
public:
    Projector(const QString& address, quint16 port)
        : address(address)
    {
        EXPECT_TRUE(m_socket.bind(QHostAddress(address), port, QAbstractSocket::ShareAddress));
    }

    /// The sizes of the datagrams that came since the last look, in samples.
    std::vector<int> receive()
    {
        std::vector<int> sizes;
        while (m_socket.hasPendingDatagrams()) {
            last.resize(int(m_socket.pendingDatagramSize()));
            m_socket.readDatagram(last.data(), last.size());
            sizes.push_back(last.size() / int(sizeof(zqCompressedSample)));
            EXPECT_EQ(last.right(8).left(4), QByteArray(4, 0)) << "the beam would stand if nothing more came";
        }
        return sizes;
    }
    void report(const QByteArray& status) { m_socket.writeDatagram(status, QHostAddress::LocalHost, port()); }
    void reportFill(quint32 samples)
    {
        samples = qToLittleEndian(samples);
        report({reinterpret_cast<const char*>(&samples), sizeof samples});
    }

    const QString address;
    QByteArray last; ///< datagram

private:
    quint16 port() const { return m_socket.localPort(); }
    QUdpSocket m_socket;
};

/// The way from the frame buffer to projectors on the loopback, in time that the test moves.
struct NetworkOutput : testing::Test
{
    NetworkOutput()
    {
        QObject::connect(
            &buffers, &zqBufferManager::bufferNeedsContent, &buffers,
            [this](zqFrameBuffer* buffer) {
                if (frames++ == lastFrame)
                    return;
                buffer->pushFrame(zqVertexFrame(frameSize, zqVertex(0, 0, 1, 1, 1)));
                buffer->commit();
            },
            Qt::DirectConnection);
    }

    void switchOn(zqNetworkDataWorker& sender)
    {
        for (const Projector* projector : {&first, &second})
            sender.deviceManager()->connectToHost(projector->address);
        hardware.setConnectedDevicesActive(true);
        sender.setActiveTransfer(true);
    }

    /// What the first projector gets in this time.
    std::vector<int> run(std::chrono::milliseconds time)
    {
        std::vector<int> sizes;
        for (const auto end = now + time; now < end;) {
            now += worker.turn(now);
            for (const int size : first.receive())
                sizes.push_back(size);
        }
        return sizes;
    }

    const quint16 port = freePort();
    Projector first{"127.0.0.2", port};
    Projector second{"127.0.0.3", port};
    std::atomic<int> frames{0};
    int lastFrame = -1; ///< nothing is drawn after this one
    size_t frameSize = 1000;
    zqFilterManager filters;
    zqBufferManager buffers;
    zqHardwareManager hardware{&filters};
    zqSimulatorEngine simulator;
    zqNetworkDataWorker worker{&buffers, &hardware, &simulator, nullptr, port};
    zqNetworkDataWorker::Clock::time_point now{1h};
};

} // namespace

TEST_F(NetworkOutput, SendsTheScanRateToEveryProjector)
{
    switchOn(worker);
    const auto sizes = run(100ms);
    EXPECT_EQ(sizes.size(), 20u);
    EXPECT_THAT(sizes, Each(150));
    EXPECT_EQ(second.receive(), sizes);
    // White in the centre.
    EXPECT_EQ(first.last.left(8), QByteArray::fromHex("ffffff000008ff07"));
}

TEST_F(NetworkOutput, MakesUpForLateTicksButNotForAPause)
{
    switchOn(worker);
    run(10ms);
    now += 25ms;
    EXPECT_EQ(run(25ms).size(), 10u);
    now += 500ms;
    EXPECT_EQ(run(50ms).size(), 10u);
}

TEST_F(NetworkOutput, StaysDarkAfterTheMachineHasSlept)
{
    int awakenings = 0;
    QObject::connect(&worker, &zqNetworkDataWorker::awoke, &worker, [&] { awakenings++; });
    switchOn(worker);
    EXPECT_FALSE(run(50ms).empty());
    now += 13s;
    EXPECT_TRUE(run(5s).empty());
    EXPECT_EQ(awakenings, 1);

    worker.setActiveTransfer(false);
    run(50ms);
    now += 13s;
    worker.setActiveTransfer(true);
    EXPECT_FALSE(run(50ms).empty()) << "somebody is there to switch it on";
}

TEST_F(NetworkOutput, SendsWhatThereIsOfAShortFrame)
{
    switchOn(worker);
    frameSize = 120;
    lastFrame = 1;
    EXPECT_EQ(run(10ms), std::vector<int>{120});
}

TEST_F(NetworkOutput, HoldsWhileAProjectorsBufferIsFull)
{
    switchOn(worker);
    run(10ms);
    for (const auto& [fill, holds] : {std::pair(901u, true), {900u, false}, {0x80000000u, true}, {0u, false}}) {
        second.reportFill(fill);
        EXPECT_EQ(run(50ms).empty(), holds) << fill;
    }

    second.reportFill(5000);
    second.report("abc");
    EXPECT_TRUE(run(900ms).empty());
    EXPECT_FALSE(run(200ms).empty()) << "a projector that fell silent holds nobody up";

    Projector("127.0.0.4", port).reportFill(5000);
    EXPECT_FALSE(run(50ms).empty()) << "nobody has added this address";
}

TEST_F(NetworkOutput, IsNotHeldUpByAFloodOfStrangers)
{
    switchOn(worker);
    run(10ms);
    QUdpSocket stranger;
    for (int i = 0; i < 100; i++)
        stranger.writeDatagram("flood", 5, QHostAddress::LocalHost, port);
    second.reportFill(5000);
    EXPECT_FALSE(run(10ms).empty()) << "it was read to its end first";
    EXPECT_TRUE(run(10ms).empty());
}

TEST_F(NetworkOutput, GoesOnInThePreviewOnly)
{
    switchOn(worker);
    run(50ms);
    worker.setActiveTransfer(false);
    frames = 0;
    EXPECT_TRUE(run(200ms).empty());
    EXPECT_NEAR(frames, 6, 1);
}

TEST_F(NetworkOutput, KnowsEachAddressOnceAndNeverSendsToNames)
{
    zqNetworkHardwareManager* projectors = worker.deviceManager();
    for (const char* address : {"projector.local", "::1", "::1"})
        projectors->connectToHost(address);
    EXPECT_EQ(hardware.deviceCount(), 2u);

    projectors->setConnectedDevicesActive(true);
    const auto devices = projectors->devices();
    EXPECT_FALSE(devices[0]->isActive());
    EXPECT_TRUE(devices[1]->isActive());
    EXPECT_EQ(devices[1]->id(), "::1");
}

TEST_F(NetworkOutput, FollowsTheLaserSwitchAndLeavesNothingBehind)
{
    const auto waitFor = [](auto&& condition) {
        for (int i = 0; i < 500; i++, std::this_thread::sleep_for(2ms)) {
            if (condition())
                return true;
        }
        return false;
    };
    auto sender = std::make_unique<zqNetworkDataWorker>(&buffers, &hardware, &simulator, nullptr, port);
    zqDataDispatcher dispatcher(&hardware, &buffers);
    zqLaserController controller(&hardware, &dispatcher);
    dispatcher.setAdditionalDataWorker(sender.get());
    dispatcher.start();
    sender->deviceManager()->connectToHost(first.address);

    controller.togglePlay();
    EXPECT_TRUE(waitFor([&] { return !first.receive().empty(); }));
    sender->deviceManager()->connectToHost(second.address);
    first.receive();
    EXPECT_TRUE(waitFor([&] { return first.receive().size() > 1; }));
    EXPECT_TRUE(second.receive().empty()) << "nobody has switched it on";
    controller.togglePlay();
    controller.togglePlay();
    EXPECT_TRUE(waitFor([&] { return !second.receive().empty(); }));

    emit sender->awoke();
    EXPECT_FALSE(controller.get_isActive());
    dispatcher.setAdditionalDataWorker(nullptr);
    sender.reset();
    EXPECT_EQ(hardware.deviceCount(), 0u);
}
