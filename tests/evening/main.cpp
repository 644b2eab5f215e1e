#include "Crashes.h"
#include "Guest.h"
#include "MainThreadWatch.h"
#include "ProjectorWatch.h"
#include "StageBrowser.h"
#include "StagedWeb.h"
#include "Stops.h"
#include "pages.h"
#include "zqAppCore.h"
#include "zqApplication.h"
#include "zqQmlContextObject.h"

#include <QCommandLineParser>
#include <QDir>
#include <QElapsedTimer>
#include <QFile>
#include <QTemporaryDir>
#include <QTimer>

#include <atomic>
#include <cstdio>
#include <memory>
#include <vector>

#include <unistd.h>

static constexpr int SettlingMs = 4000; ///< the start-up logo
static constexpr int MemoryLookMs = 10000;
static constexpr int LongestQuitMs = 2000;

/// The program's own memory in MiB.
static int ownMemory()
{
    QFile status("/proc/self/status");
    status.open(QIODevice::ReadOnly);
    for (const QByteArray& line : status.readAll().split('\n'))
        if (line.startsWith("RssAnon:"))
            return line.simplified().split(' ')[1].toInt() / 1024;
    return 0;
}

static std::atomic<int> s_complaints{0};

/// Counts what the QML engine and Qt find wrong with the program, besides logging it.
static void countComplaints()
{
    static const QtMessageHandler log
        = qInstallMessageHandler([](QtMsgType type, const QMessageLogContext& context, const QString& message) {
              const bool isOnOurCode = message.contains(".qml:") || message.startsWith("QObject");
              if (type == QtCriticalMsg || (type == QtWarningMsg && isOnOurCode)) {
                  s_complaints++;
                  std::fprintf(stderr, "COMPLAINT %s\n", qPrintable(message));
              }
              log(type, context, message);
          });
}

/// A party of that many minutes, from the first frame on.
class Evening : public QObject
{
public:
    Evening(const QCommandLineParser& options, const QString& folder, Surroundings& surroundings)
        : m_guest(options.value("seed").toUInt(), folder, surroundings)
        , m_projector(options.value("projector"))
    {
        connect(QCoreApplication::instance(), &QCoreApplication::aboutToQuit, this, &Evening::stopWatching);
        QTimer::singleShot(SettlingMs, this, [this] { begin(); });
        QTimer::singleShot(SettlingMs + int(options.value("minutes").toDouble() * 60000), this, [this] { end(); });
    }

    /// False when something was not as it should be.
    bool report(int quitMs) const
    {
        std::fprintf(stderr,
            "EVENING contents shown %d of %d, late answers %d (slowest %d ms; %d more for want of a machine that "
            "stood still %d times), droughts %d, standing beams %d, "
            "complaints %d, quit in %d ms\nMEMORY in MiB, every %d s:",
            m_guest.tour().shownContents(), m_guest.tour().knownContents(), m_lateAnswers, m_slowestAnswer,
            m_excusedAnswers, m_machine.pauses(), m_droughts, m_standingBeams, s_complaints.load(), quitMs,
            MemoryLookMs / 1000);
        for (const int size : m_memory)
            std::fprintf(stderr, " %d", size);
        std::fprintf(stderr, "\n");
        return m_isOver && m_lateAnswers + m_droughts + m_standingBeams + s_complaints == 0 && quitMs < LongestQuitMs;
    }
    QElapsedTimer quitClock;

private:
    void begin()
    {
        countComplaints();
        if (!m_projector.isEmpty())
            emit zqAppCore::instance()->qmlContextObject()->networkLaserRequested(m_projector);
        m_mainThread = std::make_unique<MainThreadWatch>(m_guest.deed(), m_machine);
        m_projectors = std::make_unique<ProjectorWatch>(m_guest.deed(), m_machine);
        m_guest.start();
        connect(&m_memoryTimer, &QTimer::timeout, this, [this] { m_memory.push_back(ownMemory()); });
        m_memoryTimer.start(MemoryLookMs);
    }

    void end()
    {
        m_isOver = true;
        stopWatching();
        QCoreApplication::quit();
    }

    /// Before the program ends, also when somebody ends it early.
    void stopWatching()
    {
        if (!m_mainThread)
            return;
        m_lateAnswers = m_mainThread->lateAnswers();
        m_slowestAnswer = int(m_mainThread->slowestAnswer().count());
        m_excusedAnswers = m_mainThread->excusedAnswers();
        m_droughts = m_projectors->droughts();
        m_standingBeams = m_projectors->standingBeams();
        m_mainThread.reset();
        m_projectors.reset();
        quitClock.start();
    }

    StageBrowser m_browser;
    Guest m_guest;
    const QString m_projector; ///< on the network
    MachineWatch m_machine;
    std::unique_ptr<MainThreadWatch> m_mainThread;
    std::unique_ptr<ProjectorWatch> m_projectors;
    QTimer m_memoryTimer;
    std::vector<int> m_memory;
    bool m_isOver = false;
    int m_lateAnswers = 0;
    int m_slowestAnswer = 0;
    int m_excusedAnswers = 0;
    int m_droughts = 0;
    int m_standingBeams = 0;
};

/// A home of its own, with all pages, whose web is the one at that port.
static void furnish(const QString& home, quint16 webPort)
{
    qputenv("HOME", home.toUtf8());
    qputenv("XDG_DATA_HOME", home.toUtf8());
    qputenv("XDG_CONFIG_HOME", home.toUtf8());
    // Where no desktop runs, the gamepads' library would start a message bus first.
    qputenv("DBUS_SESSION_BUS_ADDRESS", "disabled:");
    QDir().mkpath(home + "/Ravelin");
    QFile config(home + "/Ravelin/config.ini");
    config.open(QIODevice::WriteOnly);
    config.write("[setup]\nburnPages=true\n[web]\nstage=" + QByteArray::number(webPort) + "\n");
}

static int playEvening(zqApplication& application, zqPageTable& pages, const QCommandLineParser& options)
{
    const QTemporaryDir home;
    const quint16 webPort = freePort();
    furnish(home.path(), webPort);
    Surroundings surroundings(webPort);
    surroundings.addCameras(pages);
    Evening evening(options, home.path(), surroundings);
    const int exitCode = application.run(pages);
    return !evening.report(int(evening.quitClock.elapsed())) || exitCode != 0;
}

int main(int argc, char** argv)
{
    zqPageTable pages = ravelinPages();
    zqApplication::preinit(pages);
    zqApplication application(argc, argv);
    QCommandLineParser options;
    options.setApplicationDescription("Plays Ravelin for a long evening, with a guest at every control.");
    options.addHelpOption();
    options.addOption({"minutes", "How long the evening is.", "number", "10"});
    options.addOption({"seed", "Chooses what the guest does.", "number", "1"});
    options.addOption({"projector", "Plays to a projector on the network as well.", "address"});
    options.addOption(
        {"stops", "In place of an evening: kills and freezes one that often, and looks for light.", "number"});
    options.addOption({"crashes", "In place of an evening: kills the program that often while it writes.", "number"});
    options.addOption({"writer", "The program that is killed."});
    options.process(application);
    // Without one, what tidies up there would do so in the current folder.
    if (const QTemporaryDir home; !home.isValid()) {
        std::fprintf(stderr, "The evening can't have a home: %s\n", qPrintable(home.errorString()));
        return 1;
    }

    if (options.isSet("stops"))
        return !staysDarkWhenStopped(options.value("stops").toInt(), options.value("seed").toUInt());
    if (options.isSet("crashes"))
        return !surviveCrashes(options.value("crashes").toInt());
    if (options.isSet("writer")) {
        const auto writer = makeRestlessWriter();
        return application.run(pages);
    }
    const int exitCode = playEvening(application, pages, options);
    alarm(0); // a sanitizer's look for leaks lasts longer than the program's end may
    return exitCode;
}
