#include "Stops.h"

#include "Chance.h"
#include "NetworkProjector.h"
#include "quarrixsimulation.h"
#include "zqRealtime.h"

#include <QCoreApplication>
#include <QDir>
#include <QFile>
#include <QProcess>
#include <QTemporaryDir>

#include <algorithm>
#include <csignal>
#include <cstdio>
#include <memory>
#include <sys/ptrace.h>
#include <sys/wait.h>
#include <vector>

using namespace std::chrono;
using namespace std::chrono_literals;
using Clock = steady_clock;

static constexpr auto Patience = 60s; ///< until the program shines
static constexpr auto LongestShow = 3000ms; ///< before it is stopped
static constexpr auto SwitchWait = 10s;
static constexpr auto Look = 500us;
static constexpr auto KillWatch = 500ms;
static constexpr auto FreezeWatch = 3s; ///< the output waits 2 s for the main thread

namespace {
/// All that have ever been plugged in, as the wall shows them.
class UsbProjectors
{
public:
    explicit UsbProjectors(const QDir& folder)
    {
        for (const QString& name : folder.entryList(QDir::Files)) {
            m_files.push_back(std::make_unique<QFile>(folder.filePath(name)));
            m_files.back()->open(QIODevice::ReadOnly);
            const uchar* memory = m_files.back()->map(0, sizeof(quarrix::RingBuffer));
            if (memory)
                m_rings.push_back(reinterpret_cast<const quarrix::RingBuffer*>(memory));
        }
    }

    bool isLit(Clock::time_point now) const
    {
        return std::any_of(m_rings.begin(), m_rings.end(), [now](auto* ring) { return !ring->shown(now).isDark(); });
    }
    bool isAnyOn() const
    {
        return std::any_of(m_rings.begin(), m_rings.end(), [](auto* ring) { return ring->isOutputEnabled.load(); });
    }

private:
    std::vector<std::unique_ptr<QFile>> m_files;
    std::vector<const quarrix::RingBuffer*> m_rings;
};

/// How the program may be stopped, and what came of it.
struct Fate
{
    const char* name;
    void (*stop)(pid_t program);
    void (*release)(pid_t program);
    milliseconds watch;
    int count = 0;
    int lit = 0; ///< of these, where a projector shone at that moment
    milliseconds longestUsb{0}; ///< light after it
    milliseconds longestNetwork{0};
};

class Stops
{
public:
    explicit Stops(unsigned seed)
        : m_chance(seed)
    {
        zqRealtime::raiseThisThread(); // a busy machine would seem to prolong the light
        m_projectors.mkpath(".");
        qputenv("QUARRIX_PROJECTORS", m_projectors.path().toUtf8());
        // Killed programs leave their homes behind.
        qputenv("TMPDIR", m_home.path().toUtf8());
    }
    ~Stops()
    {
        m_program.kill();
        m_program.waitForFinished();
    }

    /// False when the program didn't shine.
    bool stopOnce()
    {
        if (m_program.state() == QProcess::NotRunning)
            start();
        if (!waitFor([](const UsbProjectors& usb) { return usb.isLit(Clock::now()); }, Patience))
            return false;
        if (m_chance.any(2))
            std::this_thread::sleep_for(LongestShow * m_chance.any(1000) / 1000);
        else
            awaitSwitch();
        watch(m_fates[size_t(m_chance.any(int(m_fates.size())))]);
        return true;
    }

    /// Returns whether all was dark.
    bool report() const
    {
        for (const Fate& fate : m_fates)
            std::fprintf(stderr,
                "STOPS %s %d times, %d of them lit; longest light after it %d ms by USB, %d ms by network\n", fate.name,
                fate.count, fate.lit, int(fate.longestUsb.count()), int(fate.longestNetwork.count()));
        std::fprintf(stderr, "STANDING beams %d\n", m_standing);
        return m_standing == 0;
    }

private:
    void start()
    {
        for (const QString& former : m_projectors.entryList(QDir::Files))
            QFile::remove(m_projectors.filePath(former));
        m_program.setProcessChannelMode(QProcess::ForwardedChannels);
        m_program.start(QCoreApplication::applicationFilePath(),
            {"--minutes", "600", "--seed", QString::number(m_chance.any(1000000)), "--projector",
                NetworkProjector::Address});
    }

    template <class Condition> bool waitFor(Condition&& isReached, Clock::duration patience)
    {
        for (const auto end = Clock::now() + patience; Clock::now() < end; std::this_thread::sleep_for(1ms))
            if (isReached(UsbProjectors(m_projectors)))
                return true;
        return false;
    }

    /// The moments around a switch of the laser are few, and the most delicate ones.
    void awaitSwitch()
    {
        const bool wasOn = UsbProjectors(m_projectors).isAnyOn();
        waitFor([wasOn](const UsbProjectors& usb) { return usb.isAnyOn() != wasOn; }, SwitchWait);
        std::this_thread::sleep_for(microseconds(m_chance.any(10000)));
    }

    void watch(Fate& fate)
    {
        const pid_t program = pid_t(m_program.processId());
        const UsbProjectors usb(m_projectors);
        const bool wasLit = usb.isLit(Clock::now()) || m_network.isLit(Clock::now());
        fate.stop(program);
        const auto begin = Clock::now();
        milliseconds usbLight{0}, networkLight{0};
        for (auto now = begin; now < begin + fate.watch; now = Clock::now()) {
            if (usb.isLit(now))
                usbLight = ceil<milliseconds>(now - begin);
            if (m_network.isLit(now))
                networkLight = ceil<milliseconds>(now - begin);
            std::this_thread::sleep_for(Look);
        }
        const bool stands = usb.isLit(Clock::now()) || m_network.isLit(Clock::now());
        fate.release(program);
        if (fate.stop == kill)
            m_program.waitForFinished();

        fate.count++;
        fate.lit += wasLit;
        fate.longestUsb = std::max(fate.longestUsb, usbLight);
        fate.longestNetwork = std::max(fate.longestNetwork, networkLight);
        m_standing += stands;
        std::fprintf(stderr, "STOP %s, lit for %d ms by USB, %d ms by network%s\n", fate.name, int(usbLight.count()),
            int(networkLight.count()), stands ? ": LIGHT STANDS" : "");
    }

    static void kill(pid_t program) { ::kill(program, SIGKILL); }
    static void stayDead(pid_t) { }
    static void freeze(pid_t program)
    {
        ::kill(program, SIGSTOP);
        waitpid(program, nullptr, WUNTRACED); // a busy machine takes its time
    }
    static void thaw(pid_t program) { ::kill(program, SIGCONT); }
    /// The other threads run on.
    static void holdMainThread(pid_t program)
    {
        if (ptrace(PTRACE_SEIZE, program, nullptr, nullptr) != 0)
            return std::perror("STOP impossible");
        ptrace(PTRACE_INTERRUPT, program, nullptr, nullptr);
        waitpid(program, nullptr, __WALL);
    }
    static void releaseMainThread(pid_t program) { ptrace(PTRACE_DETACH, program, nullptr, nullptr); }

    const QTemporaryDir m_home;
    const QDir m_projectors{m_home.filePath("projectors")};
    Chance m_chance;
    NetworkProjector m_network;
    QProcess m_program;
    std::vector<Fate> m_fates{{"killed", kill, stayDead, KillWatch}, {"frozen", freeze, thaw, FreezeWatch},
        {"held in its main thread", holdMainThread, releaseMainThread, FreezeWatch}};
    int m_standing = 0;
};
} // namespace

bool staysDarkWhenStopped(int count, unsigned seed)
{
    Stops stops(seed);
    for (int i = 0; i < count; i++) {
        if (!stops.stopOnce()) {
            std::fprintf(stderr, "STOP %d: the program doesn't shine\n", i);
            return false;
        }
    }
    return stops.report();
}
