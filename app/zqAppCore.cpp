#include "zqAppCore.h"
#include "zqFxManager.h"
#include "zqSetup.h"

#include "zqApcMiniController.h"
#include "zqAutoApp.h"
#include "zqAutoPlayCtrl.h"
#include "zqBaseAppManager.h"
#include "zqButtonHotkeyManager.h"
#include "zqCustomFxEditor.h"
#include "zqDataDispatcher.h"
#include "zqDialogs.h"
#include "zqDiskWatch.h"
#include "zqGarbageTimer.h"
#include "zqHotkeyManager.h"
#include "zqLogger.h"
#include "zqMidiHandler.h"
#include "zqNetworkDataWorker.h"
#include "zqNotificationManager.h"
#include "zqQmlContextObject.h"
#include "zqSettingsFile.h"
#include "zqSettingsWrapper.h"
#include "zqSimpleCrypt.h"
#include "zqSingleInstance.h"
#include "zqSliderHotkeyManager.h"
#include "zqUpdateChecker.h"
#include "zqVisSetup.h"
#include "zqVisualizationTask.h"

#include <QCoreApplication>
#include <QDateTime>
#include <QFileInfo>
#include <QLocale>
#include <QQmlApplicationEngine>
#include <QQmlComponent>
#include <QQmlContext>
#include <QQuickStyle>
#include <QSysInfo>
#include <QTimer>
#include <qqml.h>

static constexpr int SettledMs = 2000; ///< the window stands, and the settings were written once

void zqAppCore::registerMetaTypes()
{
    zqAppPlatform::registerMetaTypes();
    zqQmlContextObject::registerMetaTypes();
}

static void logVersion()
{
    const QDateTime built = QFileInfo(QCoreApplication::applicationFilePath()).lastModified();
    qDebug() << QCoreApplication::applicationName() << "version:" << QCoreApplication::applicationVersion() << ";"
             << "Build date:" << qPrintable(QLocale::c().toString(built, "MMM d yyyy")) << ","
             << qPrintable(built.toString("hh:mm:ss")) << "; platform: " << QSysInfo::prettyProductName()
             << QSysInfo::kernelVersion() << "; ABI: " << QSysInfo::buildAbi();
}

zqAppCore::zqAppCore(QQmlApplicationEngine* engine, QObject* parent)
    : zqAppPlatform(engine, parent)
{
    qmlRegisterAnonymousType<zqUpdateChecker>("Corvane", 1);
    qmlRegisterAnonymousType<zqVisSetup>("Corvane", 1);
    zqLogger::install();
    logVersion();
}

/// Content that was enciphered with another key than the program's own needs that one, in hexadecimal digits.
static quint64 contentKey()
{
    bool isValid = false;
    const quint64 key = appSettings()->value("contentKey").toString().toULongLong(&isValid, 16);
    return isValid ? key : zqSimpleCrypt::DefaultKey;
}

bool zqAppCore::initialize()
{
    if (!zqAppPlatform::initialize())
        return false;
    // Connected before any page, so that the light is out before anything else takes its time to end.
    connect(qApp, &QCoreApplication::aboutToQuit, m_core->dataDispatcher(),
        [this] { m_core->dataDispatcher()->setActiveTransfer(false); });
    zqSimpleCrypt::instance()->setKey(contentKey());
    qRegisterMetaType<Qt::ApplicationState>();
    setupNetworkDataWorker();
    m_qmlEngine->addImportPath("qrc:///qml");
    startMainApp();
    return true;
}

void zqAppCore::setupNetworkDataWorker()
{
    zqDataDispatcher* dispatcher = m_core->dataDispatcher();
    m_networkDataWorker = std::make_unique<zqNetworkDataWorker>(
        m_core->bufferManager(), m_core->hardwareManager(), dispatcher->simulatorEngine());
    dispatcher->setAdditionalDataWorker(m_networkDataWorker.get());
}

void zqAppCore::removeNetworkDataWorker()
{
    m_core->dataDispatcher()->setAdditionalDataWorker(nullptr);
    m_networkDataWorker.reset();
}

/// The order is fixed: a service may use those before it.
void zqAppCore::startMainApp()
{
    qDebug() << "startMainApp";
    zqAppPlatform::startMainApp();
    m_setup = new zqSetup(this);
    m_midiHandler = new zqMidiHandler(this);

    m_updateChecker = new zqUpdateChecker(this);
    connect(m_setup, &zqSetup::isCheckUpdateChanged, m_updateChecker, &zqUpdateChecker::setEnabled);
    m_updateChecker->setEnabled(m_setup->get_isCheckUpdate());

    m_notificationManager = new zqNotificationManager(this);
    m_shortcutManager = new zqShortcutManager(this);
    m_hotkeyManager = new zqHotkeyManager(this);
    m_buttonHotkeyManager = new zqButtonHotkeyManager(this);
    m_sliderHotkeyManager = new zqSliderHotkeyManager(this);
    m_autoPlayCtrl = new zqAutoPlayCtrl(this);
    m_apcMiniController = new zqApcMiniController(this);
    m_customFxEditor = new zqCustomFxEditor(this);
    m_fxManager = new zqFxManager("global_fx", this);
    connect(m_setup, &zqSetup::isEffectsBlockedChanged, m_fxManager,
        [this](bool isBlocked) { m_fxManager->block(m_setup, isBlocked); });
    m_visSetup = new zqVisSetup(this);
    m_autoApp = new zqAutoApp(this);
    emit initializationFinished();
}

zqAbstractApp* zqAppCore::currentApp() const
{
    return m_appManager ? m_appManager->currentApp() : nullptr;
}

bool zqAppCore::initQmlEngine()
{
    // Set here, where it goes before the style that the desktop asks for: the window does not load with another.
    QQuickStyle::setStyle(":/qml/ZqControls");
    m_qmlContextObject = new zqQmlContextObject(this, this);
    connect(m_qmlContextObject, &zqQmlContextObject::networkLaserRequested, m_networkDataWorker->deviceManager(),
        &zqNetworkHardwareManager::connectToHost);
    m_qmlEngine->rootContext()->setContextObject(m_qmlContextObject);
    // A property of the root context, so that tool tips, which stand outside the window's tree, find it too.
    QQmlComponent style(m_qmlEngine, QUrl("qrc:/qml/ZqBaseModule/ZqStyle.qml"));
    QObject* styleObject = style.create();
    if (!styleObject) {
        qCritical() << style.errors();
        return false;
    }
    styleObject->setParent(m_qmlContextObject);
    m_qmlEngine->rootContext()->setContextProperty("zqStyle", styleObject);
    m_qmlEngine->load(QUrl("qrc:/qml/main.qml"));
    if (m_qmlEngine->rootObjects().isEmpty())
        return false;
    watchDisk();
    connect(m_core->task(), &zqVisualizationTask::baseVisualizerChanged, new zqGarbageTimer(m_qmlEngine),
        &zqGarbageTimer::schedule);
    m_apcMiniController->init(this);
    return true;
}

/// From when the window can show it.
void zqAppCore::watchDisk()
{
    const auto* watch = zqDiskWatch::instance();
    const QString hint = tr("Nothing can be saved in %1\nPlease check free space and permissions");
    connect(watch, &zqDiskWatch::troubled, m_notificationManager,
        [=](const QString& folder) { m_notificationManager->showMessage(hint.arg(folder)); });
    connect(watch, &zqDiskWatch::replaced, m_notificationManager, [](const QString& folder) {
        zqDialogs::instance()->warn(tr("Your files were replaced"),
            tr("There are others in %1 now.\nTo use them, end Ravelin with Ctrl+Q and start it again.\n"
               "Until then they stay as they are.")
                .arg(folder));
    });
    // Who copies a show to a program that waits out of sight wants to see it now.
    connect(singleInstance(), &zqSingleInstance::messageReceived, m_notificationManager, [this] {
        const QString settings = m_core->storageDir() + "/config.ini";
        if (zqSettingsFile::isReplaced(settings))
            zqDiskWatch::instance()->report(settings, false);
    });

    // What goes wrong at the start would be over before anybody looks.
    QTimer::singleShot(SettledMs, m_notificationManager, [=] {
        if (!watch->troubledFolder().isEmpty())
            zqDialogs::instance()->warn(tr("Your changes can't be saved"), hint.arg(watch->troubledFolder()));
        if (!watch->damagedFiles().isEmpty())
            zqDialogs::instance()->warn(tr("Some files can't be read"),
                tr("Ravelin goes on with copies from before, or with what it could read of them:\n%1")
                    .arg(watch->damagedFiles().join('\n')));
    });
}

zqAppCore::~zqAppCore()
{
    // From here on a destructor finds no core: what it wanted to say no longer matters.
    s_instance = nullptr;
    if (m_core->task()) {
        qDebug() << "Quit...";
        removeNetworkDataWorker();
        m_core->shutdown();
    }
    while (!children().isEmpty())
        delete children().constLast();
    zqSettingsWrapper::instance()->sync();
}
