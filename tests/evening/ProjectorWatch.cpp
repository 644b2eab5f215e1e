#include "ProjectorWatch.h"

#include "zqCore.h"
#include "zqFilterManager.h"
#include "zqRendererOpenlase.h"
#include "zqVisualizationTask.h"
#include "zqVisualizer.h"

#include <QTime>

#include <algorithm>
#include <cstdio>
#include <cstdlib>

using namespace std::chrono;
using namespace std::chrono_literals;

static constexpr auto LongestDrought = 33ms; ///< a frame
static constexpr auto OldestDrought = 400ms; ///< at a look
static constexpr size_t RememberedLooks = 5;
static constexpr int SamplesPerLook = 27000; ///< fewer than come from one look to the next
static constexpr int DwellDistance = 2; ///< of 4095 device steps
static constexpr int LongestDwell = 320; ///< samples: fading ends after 300, and colours come up to 9 later
static constexpr int DimLight = 28; ///< of 255: a tenth, rounded up

ProjectorWatch::ProjectorWatch(const std::atomic<const char*>& deed, const MachineWatch& machine)
    : m_deed(deed)
    , m_machine(machine)
    , m_scheduling{Scheduling::ofAllThreads()}
    , m_thread([this] { run(); })
{
}

ProjectorWatch::~ProjectorWatch()
{
    m_isStopping = true;
    m_thread.join();
}

void ProjectorWatch::run()
{
    for (int look = 1; !m_isStopping; look++) {
        std::this_thread::sleep_for(5ms);
        if (zqCore::instance()->filterManager()->frameModes() & zqRendererOpenlase::SkipStillDimming)
            m_looseAt = Clock::now();
        if (look % 10 == 0)
            lookForDroughts();
        if (look % 190 == 0 && Clock::now() - m_looseAt > 2s)
            lookForStandingBeams();
    }
}

void ProjectorWatch::lookForDroughts()
{
    for (const auto& device : quarrix::simulation::pluggedIn()) {
        if (!device->isOutputEnabled())
            m_fed.erase(device);
        const auto drought = device->takeLongestDrought();
        if (drought <= LongestDrought
            || drought - m_machine.stoodStillSince(Clock::now() - OldestDrought) <= LongestDrought)
            continue;
        m_droughts++;
        std::fprintf(stderr, "%s DRY a projector had no samples for %lld ms, after: %s; threads of late:%s\n",
            qPrintable(QTime::currentTime().toString()),
            static_cast<long long>(duration_cast<milliseconds>(drought).count()), m_deed.load(),
            Scheduling::since(m_scheduling.front()).c_str());
    }
    m_scheduling.push_back(Scheduling::ofAllThreads());
    if (m_scheduling.size() > RememberedLooks)
        m_scheduling.pop_front();
}

static int light(const quarrix::ReceivedSample& sample)
{
    return std::max({sample.greenRed >> 8, sample.greenRed & 255, int(sample.blue)});
}

/// The most samples in a row that lit one place too brightly, after the time in which the beam may fade.
static int longestDwell(const std::vector<quarrix::ReceivedSample>& samples)
{
    quarrix::ReceivedSample anchor;
    int lit = 0, longest = 0;
    for (const auto& sample : samples) {
        if (std::abs(sample.x - anchor.x) > DwellDistance || std::abs(sample.y - anchor.y) > DwellDistance) {
            anchor = sample;
            lit = 0;
        }
        lit += !sample.isDark();
        if (lit > LongestDwell && light(sample) > DimLight)
            longest = std::max(longest, lit);
    }
    return longest;
}

void ProjectorWatch::lookForStandingBeams()
{
    // The latest samples of a projector that has just been switched on may be from before it was switched off, when
    // the content was another one.
    std::map<std::shared_ptr<quarrix::SimulatedDevice>, int> fed;
    for (const auto& device : quarrix::simulation::pluggedIn()) {
        if (!device->isOutputEnabled())
            continue;
        fed[device] = m_fed[device] + 1;
        if (fed[device] < 3)
            continue;
        const int dwell = longestDwell(device->received(SamplesPerLook));
        if (dwell == 0 || Clock::now() - m_looseAt < 2s)
            continue;
        m_standingBeams++;
        const zqVisualizer* content = zqCore::instance()->task()->getTopVisualizer();
        std::fprintf(stderr, "%s STILL a bright beam stood in one place for %d samples, in %s, after: %s\n",
            qPrintable(QTime::currentTime().toString()), dwell,
            content ? qPrintable(content->visualizerName()) : "nothing", m_deed.load());
    }
    m_fed = std::move(fed);
}
