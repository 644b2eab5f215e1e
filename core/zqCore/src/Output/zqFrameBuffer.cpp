#include "zqFrameBuffer.h"

#include "zqFilterManager.h"
#include "zqHardware.h"
#include "zqHardwareManager.h"

#include <algorithm>

zqFrameBuffer::zqFrameBuffer(QObject* parent)
    : QObject(parent)
{
    m_frame.reserve(Capacity);
    m_points.reserve(2 * Capacity);
}

unsigned zqFrameBuffer::getAvailable() const
{
    std::lock_guard lock(m_mutex);
    return unsigned(m_points.size() - m_read);
}

unsigned zqFrameBuffer::get(zqVertex* out, unsigned count)
{
    std::lock_guard lock(m_mutex);
    count = std::min(count, unsigned(m_points.size() - m_read));
    std::copy_n(m_points.begin() + long(m_read), count, out);
    m_read += count;
    return count;
}

void zqFrameBuffer::peekSamples(const zqHardware* device, zqCompressedSample* out, unsigned count) const
{
    std::lock_guard lock(m_mutex);
    size_t copied = 0;
    for (const Lane& lane : m_lanes) {
        if (lane.device.get() == device && lane.chain == device->filter()) {
            copied = std::min<size_t>(count, lane.samples.size() - m_read);
            std::copy_n(lane.samples.begin() + long(m_read), copied, out);
        }
    }
    std::fill(out + copied, out + count, zqCompressedSample(zqVertex()));
}

void zqFrameBuffer::requestMore(std::chrono::steady_clock::duration patience)
{
    using Clock = std::chrono::steady_clock;

    std::unique_lock lock(m_mutex);
    if (m_points.size() - m_read >= Capacity)
        return;
    if (!m_isRequested || Clock::now() - m_requestedAt >= RequestAgain) {
        m_isRequested = true;
        m_requestedAt = Clock::now();
        lock.unlock();
        emit isCleaned();
        lock.lock();
    }
    m_committed.wait_for(lock, patience, [this] { return !m_isRequested; });
}

void zqFrameBuffer::reset()
{
    {
        std::lock_guard lock(m_mutex);
        m_read = m_points.size();
    }
    requestMore();
}

void zqFrameBuffer::push(const zqVertex& point)
{
    if (m_frame.size() >= Capacity)
        return;
    m_frame.push_back(point);
    m_correction = Correction::SafetyOnly;
}

void zqFrameBuffer::pushFrame(const zqVertexFrame& frame)
{
    correct();
    const size_t room = Capacity - m_frame.size();
    m_frame.insert(m_frame.end(), frame.begin(), frame.begin() + long(std::min(room, frame.size())));
    if (frame.size() > room)
        m_frame.back().clearColor();
    m_correction = Correction::Full;
    correct();
}

void zqFrameBuffer::commit(unsigned minimum)
{
    if (!m_frame.empty())
        m_end = zqVertex(m_frame.back().x(), m_frame.back().y());
    m_frame.resize(std::max<size_t>(m_frame.size(), std::min(minimum, Capacity)), m_end);
    correct();
    publish();
    // Not under the lock: on a busy machine the data thread takes the processor at once, and would wait for whoever has
    // the lock until that gets it back.
    m_committed.notify_all();

    m_frame.clear();
    m_frameLanes.clear();
    m_corrected = 0;
}

/// Runs the frame's new points through the chain of every device that takes part.
void zqFrameBuffer::correct()
{
    const size_t from = m_corrected;
    m_corrected = m_frame.size();
    if (!m_hardware || from == m_corrected)
        return;

    zqFilterManager* filters = m_hardware->filters();
    const int frameModes = filters->frameModes();
    m_data.assign(m_frame.begin() + long(from), m_frame.end());
    if (m_correction == Correction::Full)
        filters->processData(m_data);
    for (const std::shared_ptr<zqHardware>& device : m_hardware->devices()) {
        zqHardwareFilter* chain = device->isActive() ? device->filter() : nullptr;
        zqSafeOutput& safeOutput = device->safeOutput(chain); // begins as its samples do: dark, in the middle
        if (!chain)
            continue;

        m_scratch = m_data;
        if (m_correction == Correction::Full)
            chain->processFrame(m_scratch, frameModes, safeOutput);
        else
            chain->processSafety(m_scratch, frameModes, safeOutput);

        std::vector<zqCompressedSample>& samples = laneOf(device, chain, m_frameLanes).samples;
        samples.resize(from, zqCompressedSample(m_scratch.front()).dark());
        for (const zqVertex& point : m_scratch)
            samples.emplace_back(point);
    }
}

zqFrameBuffer::Lane& zqFrameBuffer::laneOf(
    const std::shared_ptr<zqHardware>& device, const zqHardwareFilter* chain, std::vector<Lane>& lanes)
{
    for (Lane& lane : lanes) {
        if (lane.device == device && lane.chain == chain)
            return lane;
    }
    lanes.push_back({device, chain, {}});
    return lanes.back();
}

/// Puts the frame behind the unread points, in the plain points and in every device's samples alike.
void zqFrameBuffer::publish()
{
    std::lock_guard lock(m_mutex);
    m_isRequested = false;

    const size_t kept = m_points.size() - m_read;
    if (kept >= Capacity || m_frame.empty())
        return;
    m_points.erase(m_points.begin(), m_points.begin() + long(m_read));
    m_points.insert(m_points.end(), m_frame.begin(), m_frame.end());

    for (Lane& lane : m_frameLanes) {
        std::vector<zqCompressedSample>& old = laneOf(lane.device, lane.chain, m_lanes).samples;
        old.erase(old.begin(), old.begin() + long(std::min(m_read, old.size())));
        old.resize(kept, lane.samples.front().dark());
        old.insert(old.end(), lane.samples.begin(), lane.samples.end());
        old.resize(m_points.size(), old.back().dark());
        lane.samples.swap(old);
    }
    m_lanes.swap(m_frameLanes);
    m_read = 0;
}
