#include "zqFilterManager.h"
#include "zqFrameBuffer.h"
#include "zqHardware.h"
#include "zqHardwareManager.h"

#include <gmock/gmock.h>

#include <thread>

using namespace std::chrono_literals;
using Clock = std::chrono::steady_clock;

namespace {

class TestDevice : public zqHardware
{
public:
    explicit TestDevice(zqHardwareFilter* filter)
    {
        setFilter(filter);
        setActive(true);
    }
    QString id() const override { return QStringLiteral("test"); }
};

class TestFamily : public zqAbstractHardwareManager
{
public:
    int deviceCount() const override { return int(list.size()); }
    zqHardwareList devices() const override { return list; }
    void setConnectedDevicesActive(bool) override { }

    zqHardwareList list;
};

class FrameBuffer : public testing::Test
{
protected:
    FrameBuffer()
    {
        m_hardware.addHardwareManager(&m_family);
        m_buffer.setHardwareManager(&m_hardware);
        m_filters.hardwareFilter()->setOffset(0);
        m_filters.hardwareFilter2()->setOffset(0);
    }

    std::shared_ptr<TestDevice> addDevice(zqHardwareFilter* filter)
    {
        m_family.list.push_back(std::make_shared<TestDevice>(filter));
        return std::static_pointer_cast<TestDevice>(m_family.list.back());
    }

    /// A lit walk along x, so that each point tells its place.
    static zqVertexFrame walk(int from, int count)
    {
        zqVertexFrame frame;
        for (int i = from; i < from + count; i++)
            frame.emplace_back(float(i) / 10000, 0, 1, 1, 1);
        return frame;
    }

    void commitFrame(const zqVertexFrame& frame)
    {
        m_buffer.pushFrame(frame);
        m_buffer.commit();
    }

    zqVertexFrame read(unsigned count)
    {
        zqVertexFrame out(count);
        out.resize(m_buffer.get(out.data(), count));
        return out;
    }

    std::vector<zqCompressedSample> peek(const zqHardware& device, unsigned count)
    {
        std::vector<zqCompressedSample> out(count);
        m_buffer.peekSamples(&device, out.data(), count);
        return out;
    }

    zqFilterManager m_filters;
    zqHardwareManager m_hardware{&m_filters};
    TestFamily m_family;
    zqFrameBuffer m_buffer;
};

} // namespace

TEST_F(FrameBuffer, ShowsAFrameOnlyAfterItsCommit)
{
    m_buffer.pushFrame(walk(0, 10));
    EXPECT_EQ(m_buffer.getAvailable(), 0u);
    m_buffer.commit();
    EXPECT_EQ(m_buffer.getAvailable(), 10u);
    EXPECT_EQ(read(4).size(), 4u);
    EXPECT_EQ(read(100).size(), 6u);
}

TEST_F(FrameBuffer, PutsTheNextFrameBehindTheUnreadPointsForEveryDevice)
{
    const auto device = addDevice(m_filters.hardwareFilter());
    QObject::connect(&m_buffer, &zqFrameBuffer::isCleaned, [this] { commitFrame(walk(1000, 4000)); });
    commitFrame(walk(0, 1000));
    read(900);
    m_buffer.requestMore();

    ASSERT_EQ(m_buffer.getAvailable(), 4100u);
    const auto samples = peek(*device, 4100);
    const zqVertexFrame points = read(4100);
    for (size_t i = 0; i < points.size(); i++) {
        ASSERT_FLOAT_EQ(points[i].x(), float(900 + i) / 10000);
        ASSERT_NEAR(samples[i].x, 4095 - (points[i].x() + 1) / 2 * 4095, 1);
    }
}

TEST_F(FrameBuffer, CutsALongFrameDarkAndFillsAShortOne)
{
    commitFrame(walk(0, 5000));
    zqVertexFrame points = read(5000);
    ASSERT_EQ(points.size(), zqFrameBuffer::Capacity);
    EXPECT_FALSE(points[3998].isBlank());
    EXPECT_TRUE(points[3999].isBlank());

    m_buffer.push({0.3f, 0.4f, 1, 1, 1});
    m_buffer.commit(1000);
    points = read(5000);
    ASSERT_EQ(points.size(), 1000u);
    EXPECT_TRUE(points.back().isBlank());
    EXPECT_FLOAT_EQ(points.back().x(), 0.3f);
    EXPECT_FLOAT_EQ(points.back().y(), 0.4f);
}

TEST_F(FrameBuffer, CorrectsEachDeviceByItsChainAndPushedPointsForSafetyOnly)
{
    const auto first = addDevice(m_filters.hardwareFilter());
    const auto second = addDevice(m_filters.hardwareFilter2());
    const auto plain = addDevice(nullptr);
    m_filters.hardwareFilter2()->flipFilter()->x = true;

    commitFrame(zqVertexFrame(10, zqVertex(0.05f, 0, 1, 1, 1)));
    EXPECT_NEAR(peek(*first, 10).back().x, 4095 - peek(*second, 10).back().x, 1);
    EXPECT_TRUE(peek(*plain, 10).back().isDark());
    read(10);

    m_buffer.push({0.05f, 0, 1, 1, 1});
    m_buffer.commit();
    EXPECT_EQ(peek(*first, 1)[0].x, peek(*second, 1)[0].x);
    EXPECT_EQ(peek(*first, 1)[0].greenRed, 0xffff);
}

TEST_F(FrameBuffer, ZoomsTheProjectionButNotThePreview)
{
    const auto device = addDevice(m_filters.hardwareFilter());
    m_filters.globalScaleFilter()->setXScale(0.5f);
    commitFrame(zqVertexFrame(10, zqVertex(0.2f, 0, 1, 1, 1)));
    EXPECT_EQ(peek(*device, 10).back().x, zqCompressedSample(zqVertex(0.1f, 0)).x);
    EXPECT_FLOAT_EQ(read(10).back().x(), 0.2f);
}

TEST_F(FrameBuffer, KeepsADeviceInStepThatJoinsLater)
{
    commitFrame(walk(0, 10));
    const auto late = addDevice(m_filters.hardwareFilter());
    commitFrame(walk(10, 10));

    const auto samples = peek(*late, 20);
    EXPECT_TRUE(samples[9].isDark());
    EXPECT_FALSE(samples[10].isDark());
}

TEST_F(FrameBuffer, WaitsForItsFrameAndNoLonger)
{
    std::thread task;
    QObject::connect(
        &m_buffer, &zqFrameBuffer::isCleaned, [&] { task = std::thread([this] { commitFrame(walk(0, 10)); }); });
    const auto start = Clock::now();
    m_buffer.requestMore(1min);
    EXPECT_LT(Clock::now() - start, 1min);
    EXPECT_EQ(m_buffer.getAvailable(), 10u);
    task.join();
}

TEST_F(FrameBuffer, AsksAgainOnlyWhenNobodyAnswersForLong)
{
    std::vector<Clock::time_point> requests;
    QObject::connect(&m_buffer, &zqFrameBuffer::isCleaned, [&] { requests.push_back(Clock::now()); });
    const auto start = Clock::now();
    while (requests.size() < 2)
        m_buffer.requestMore();
    EXPECT_GE(requests[1] - start, zqFrameBuffer::RequestAgain);
}
