#include "zqApplication.h"

#include "zqAppCore.h"
#include "zqBlackout.h"
#include "zqLogger.h"
#include "zqSettingsWrapper.h"
#include "zqSingleInstance.h"
#include "zqTempoTracker.h"
#include "zqTools.h"

#include <QFile>
#include <QIcon>
#include <QLocale>
#include <QMessageBox>
#include <QOpenGLContext>
#include <QProxyStyle>
#include <QQmlApplicationEngine>
#include <QQuickWindow>
#include <QSocketNotifier>
#include <QSslSocket>
#include <QThreadPool>
#include <QTimer>

#include <atomic>
#include <clocale>
#include <csignal>
#include <malloc.h>
#include <memory>
#include <unistd.h>

static constexpr unsigned EndSeconds = 10; ///< a busy machine takes a while to tidy up
static constexpr int GiveBackMs = 60000;

/// Freed memory goes back to the system. By itself the C library learns from every large picture to keep that much: in
/// the end 50 MB for each thread that ever worked on one. So a large piece, as of a page's pictures, always lies by
/// itself and goes back at once; whoever needs one in every frame keeps it. The threads share four heaps: most of the
/// forty would have one of their own, and keep there twice as much as the whole program uses. With two, the window
/// waited while a page's pictures were drawn.
static void returnFreedMemory()
{
    mallopt(M_ARENA_MAX, 4);
    mallopt(M_MMAP_THRESHOLD, 1 << 20);
    mallopt(M_TRIM_THRESHOLD, 16 << 20);
}

/// Small pieces that were freed leave holes all over the heaps: after an hour as much as half of the program's memory.
static void giveBackHoles()
{
    QThreadPool::globalInstance()->start([] { malloc_trim(0); });
}

/// Without a desktop's message bus, as for root, the first library that looks for one would start it: by a copy of the
/// program, whose memory then has to be divided page by page, for a tenth of a second in the middle of a show.
static void leaveOutMissingBus()
{
    const QString bus = qEnvironmentVariable("XDG_RUNTIME_DIR") + "/bus"; // where libraries look by themselves
    if (qEnvironmentVariableIsEmpty("DBUS_SESSION_BUS_ADDRESS") && !QFile::exists(bus))
        qputenv("DBUS_SESSION_BUS_ADDRESS", "disabled:");
}

static constexpr char Platforms[] = "xcb;wayland";
static constexpr char ScaleSwitch[] = "QT_AUTO_SCREEN_SCALE_FACTOR";
static QByteArray s_scaleSwitch;

/// Icons of a Wayland window get the wrong size when it moves to a screen of another scale, until the next start.
static void preferX11()
{
    if (!qEnvironmentVariableIsEmpty("QT_QPA_PLATFORM") || qEnvironmentVariableIsEmpty("DISPLAY"))
        return;
    qputenv("QT_QPA_PLATFORM", Platforms);
    // Rounded, KDE's 150 % would be 200 %, and the window larger than a laptop's screen. Elsewhere Qt may have to
    // measure the scale, and a factor such as 1.001 would blur everything.
    if (!qEnvironmentVariableIsEmpty("WAYLAND_DISPLAY") && qgetenv("XDG_CURRENT_DESKTOP") == "KDE") {
        QGuiApplication::setHighDpiScaleFactorRoundingPolicy(Qt::HighDpiScaleFactorRoundingPolicy::PassThrough);
        // KDE forbids Qt to scale, as it tells Wayland windows by other means: an X11 one would be drawn at 100 %.
        s_scaleSwitch = qgetenv(ScaleSwitch);
        qunsetenv(ScaleSwitch);
    }
}

void zqApplication::preinit(const zqPageTable& pages)
{
    zqLogger::letNobodyWaitForStandardError();
    leaveOutMissingBus();
    preferX11();
    returnFreedMemory();
    QLocale::setDefault(QLocale(QLocale::English, QLocale::UnitedStates));
    zqAppPlatform::initResources();
    zqAppCore::registerMetaTypes();
    pages.registerMetaTypes();
    qputenv("QT_GAMEPAD", "sdl2");
    // The window is compiled into the program. A start on a full disk would leave a cache that crashes the next ones.
    qputenv("QML_DISABLE_DISK_CACHE", "1");
    setAttribute(Qt::AA_EnableHighDpiScaling);
    // A closed window hides; the laser goes on.
    setQuitOnLastWindowClosed(false);
    // The desktop's question whether to log out would close the window, also for who then stays.
    setFallbackSessionManagementEnabled(false);
    setApplicationName("Ravelin");
    setDesktopFileName("ravelin"); // a session finds the window's name and icon there
    setApplicationVersion(RAVELIN_VERSION);
}

/// For the few windows that are no QML: no white box may flash up beside a dark stage.
static QPalette darkPalette()
{
    const QColor surface(24, 24, 27);
    const QColor text(222, 222, 226);
    QPalette palette(text, QColor(40, 40, 45), QColor(70, 70, 76), QColor(12, 12, 14), QColor(54, 54, 60), text, text,
        QColor(16, 16, 18), surface);
    palette.setColor(QPalette::Disabled, QPalette::ButtonText, QColor(110, 110, 116));
    return palette;
}

/// Qt's own software drawing touches only what changes. A graphics card would show a window that nobody sees, behind
/// another one or on a screen that sleeps, once a second: the main thread would wait for it, and the laser go dark.
static void drawInSoftware()
{
    if (!qEnvironmentVariableIsEmpty("QT_QUICK_BACKEND"))
        return;
    QQuickWindow::setSceneGraphBackend(QSGRendererInterface::Software);
    // File dialogs would load the card's drivers all the same: a tenth of a second in the middle of a show. Qt looks
    // for them once.
    if (qEnvironmentVariableIsEmpty("QT_XCB_GL_INTEGRATION")) {
        qputenv("QT_XCB_GL_INTEGRATION", "none");
        QOpenGLContext::supportsThreadedOpenGL();
        qunsetenv("QT_XCB_GL_INTEGRATION");
    }
}

zqApplication::zqApplication(int& argc, char** argv)
    : QApplication(argc, argv)
{
    // Qt has just taken the user's locale, in which the C library may expect a decimal comma.
    std::setlocale(LC_NUMERIC, "C");
    // The browser that opens for a link gets what the desktop has set.
    if (qgetenv("QT_QPA_PLATFORM") == Platforms)
        qunsetenv("QT_QPA_PLATFORM");
    if (!s_scaleSwitch.isNull())
        qputenv(ScaleSwitch, s_scaleSwitch);
    setStyle(new QProxyStyle("fusion"));
    setPalette(darkPalette());
    setWindowIcon(QIcon(":/image/ravelin.svg"));
    drawInSoftware();
    quitOnSignals();
    auto* memoryTimer = new QTimer(this);
    connect(memoryTimer, &QTimer::timeout, &giveBackHoles);
    memoryTimer->start(GiveBackMs);
    // Without its display Qt calls exit() in the midst of everything.
    zqBlackout::precedeExit();
}

/// A thread that never ends, or never began as there was no memory for it, would hold the program and its projectors
/// for ever. The system keeps the time: there may be no thread left to do it.
static void limitEnd()
{
    static std::atomic_flag isLimited = ATOMIC_FLAG_INIT;
    if (isLimited.test_and_set())
        return;
    std::signal(SIGALRM, [](int) { zqBlackout::endProgram(); });
    alarm(EndSeconds);
}

/// The way to the end waits for whatever work is under way: meanwhile the window would stand there frozen, and the
/// laser shine with nobody to switch it off.
void zqApplication::beginEnd()
{
    zqBlackout::begin();
    limitEnd();
    for (QWindow* window : topLevelWindows())
        window->hide();
}

static int s_signalPipe[2];

/// Whoever ends the program from outside gets the same dark output as with the quit key.
void zqApplication::quitOnSignals()
{
    if (pipe(s_signalPipe) != 0)
        return;
    auto* notifier = new QSocketNotifier(s_signalPipe[0], QSocketNotifier::Read, this);
    connect(notifier, &QSocketNotifier::activated, this, &zqApplication::beginEnd);
    connect(notifier, &QSocketNotifier::activated, this, &QCoreApplication::quit);
    connect(this, &QCoreApplication::aboutToQuit, this, limitEnd);
    const auto wakeUp = [](int) {
        zqBlackout::begin();
        limitEnd();
        const char byte = 0;
        [[maybe_unused]] const auto written = write(s_signalPipe[1], &byte, 1);
    };
    // All that would end the program by default, crashes aside.
    for (const int signal :
        {SIGINT, SIGTERM, SIGHUP, SIGUSR1, SIGUSR2, SIGALRM, SIGVTALRM, SIGPROF, SIGIO, SIGPWR, SIGSTKFLT, SIGXCPU})
        std::signal(signal, wakeUp);
    // The show goes on when the log's reader ends or the disk's limit is reached, and no terminal may suspend it: the
    // beam would be left standing.
    for (const int signal : {SIGPIPE, SIGXFSZ, SIGTSTP, SIGTTIN, SIGTTOU})
        std::signal(signal, SIG_IGN);
    zqBlackout::precedeCrashes();
}

void zqApplication::deleteWindow(const QQmlApplicationEngine& engine)
{
    qDeleteAll(engine.rootObjects());
    QCoreApplication::sendPostedEvents(nullptr, QEvent::DeferredDelete);
}

int zqApplication::run(const zqPageTable& pages)
{
    auto engine = std::make_unique<QQmlApplicationEngine>();
    // No file has variants for other systems: looking for them costs most of what it takes to show a picture.
    engine->setUrlInterceptor(nullptr);
    connect(engine.get(), &QQmlEngine::quit, this, &zqApplication::beginEnd);
    auto core = std::make_unique<zqAppCore>(engine.get(), nullptr);
    const int exitCode = runCore(core.get(), pages);
    beginEnd(); // also of a start that failed
    // The window looks at the services until it is gone.
    deleteWindow(*engine);
    engine.reset();
    return exitCode;
}

int zqApplication::runCore(zqAppCore* core, const zqPageTable& pages)
{
    if (core->isAnotherInstanceRunning()) {
        qWarning() << "!!! Another instance is running...";
        if (core->singleInstance()->isOtherOutOfReach())
            QMessageBox::warning(nullptr, tr("Ravelin already runs"),
                tr("It uses your files, perhaps on another computer.\nEnd it there with Ctrl+Q first."));
        return 0;
    }
    connect(core, &zqAppCore::initializationFinished, this, [this, core, &pages] { launchMainApp(core, pages); });
    if (!core->initialize()) {
        qCritical() << "The laser output can't start";
        return 1;
    }
    const int exitCode = exec();
    // Before anything that may wait for ever.
    zqSettingsWrapper::instance()->sync();
    return exitCode;
}

/// What the first web page and the first music need takes a while to load: later than the window, so that it doesn't
/// wait, and before anybody misses it.
static void loadLateLibraries()
{
    QThreadPool::globalInstance()->start([] {
        if (!QSslSocket::supportsSsl())
            qWarning() << "SSL support is missing!";
        zqTempoTracker::loadLibrary();
    });
}

/// The second half of the start, once every service exists.
void zqApplication::launchMainApp(zqAppCore* core, const zqPageTable& pages)
{
    core->setAppManager(new zqAppManager(pages, core));
    if (!core->initQmlEngine()) {
        qCritical() << "The main window can't be loaded";
        // By way of the event loop, so that everything that runs hears of the end.
        QTimer::singleShot(0, this, [] { exit(1); });
    }

    const QString downloads = zqTools::storageLocation() + "/downloads";
    if (QFile::exists(downloads) && !zqTools::removeFolder(downloads))
        qWarning() << "Can't remove downloadable content" << downloads;
    loadLateLibraries();
    qDebug().noquote() << applicationName() << "is ready";
}
