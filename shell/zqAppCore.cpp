#include "zqAppCore.h"
#include "zqFxManager.h"
#include "zqSetup.h"

#include "quarrixlib.h"
#include "zqApcMiniController.h"
#include "zqAutoApp.h"
#include "zqAutoPlayCtrl.h"
#include "zqBaseAppManager.h"
#include "zqButtonHotkeyManager.h"
#include "zqCustomFxEditor.h"
#include "zqDataDispatcher.h"
#include "zqFileNews.h"
#include "zqGarbageTimer.h"
#include "zqHardwareManager.h"
#include "zqHotkeyManager.h"
#include "zqLogger.h"
#include "zqMidiHandler.h"
#include "zqNetworkDataWorker.h"
#include "zqNotificationManager.h"
#include "zqQmlContextObject.h"
#include "zqSettingsWrapper.h"
#include "zqSimpleCrypt.h"
#include "zqSingleInstance.h"
#include "zqSliderHotkeyManager.h"
#include "zqUpdateChecker.h"
#include "zqUsbHardwareManager.h"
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
#include <qqml.h>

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
    // Not before this: a second start must leave the projectors of the first alone.
    if (!quarrix::deviceManager().canFindDevices())
        qWarning() << "USB projectors stay unknown: this build lacks their maker's library, see README.md";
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
    const zqSetup* setup = makeSetup();
    make<zqMidiHandler>();

    auto* updateChecker = make<zqUpdateChecker>();
    connect(setup, &zqSetup::isCheckUpdateChanged, updateChecker, &zqUpdateChecker::setEnabled);
    updateChecker->setEnabled(setup->get_isCheckUpdate());

    make<zqNotificationManager>();
    make<zqShortcutManager>();
    make<zqHotkeyManager>();
    make<zqButtonHotkeyManager>();
    make<zqSliderHotkeyManager>();
    make<zqAutoPlayCtrl>();
    make<zqApcMiniController>();
    make<zqCustomFxEditor>();
    makeEffects();
    make<zqVisSetup>();
    make<zqAutoApp>();
    emit initializationFinished();
}

zqSetup* zqAppCore::makeSetup()
{
    auto* setup = make<zqSetup>();
    m_services.enter(setup->sliderManager());
    return setup;
}

/// They know no settings: what concerns them is handed over.
zqFxManager* zqAppCore::makeEffects()
{
    auto* effects = make<zqFxManager>("global_fx");
    effects->setEffectsQuantity(setup()->get_effectsQuantity());
    connect(setup(), &zqSetup::effectsQuantityChanged, effects, &zqFxManager::setEffectsQuantity);
    connect(setup(), &zqSetup::isEffectsBlockedChanged, effects,
        [effects, setup = setup()](bool isBlocked) { effects->block(setup, isBlocked); });
    return effects;
}

zqAbstractApp* zqAppCore::currentApp() const
{
    return appManager() ? appManager()->currentApp() : nullptr;
}

bool zqAppCore::initQmlEngine()
{
    // Set here, where it goes before the style that the desktop asks for: the window does not load with another.
    QQuickStyle::setStyle(":/qml/ZqControls");
    auto* context = make<zqQmlContextObject>(this);
    connect(context, &zqQmlContextObject::networkLaserRequested, m_networkDataWorker->deviceManager(),
        &zqNetworkHardwareManager::connectToHost);
    m_qmlEngine->rootContext()->setContextObject(context);
    // A property of the root context, so that tool tips, which stand outside the window's tree, find it too.
    QQmlComponent style(m_qmlEngine, QUrl("qrc:/qml/ZqBaseModule/ZqStyle.qml"));
    QObject* styleObject = style.create();
    if (!styleObject) {
        qCritical() << style.errors();
        return false;
    }
    styleObject->setParent(context);
    m_qmlEngine->rootContext()->setContextProperty("zqStyle", styleObject);
    m_qmlEngine->load(QUrl("qrc:/qml/main.qml"));
    if (m_qmlEngine->rootObjects().isEmpty())
        return false;
    new zqFileNews(singleInstance(), notificationManager());
    connect(m_core->hardwareManager()->usb(), &zqUsbHardwareManager::cameTooLate, notificationManager(), [this] {
        notificationManager()->showMessage(
            tr("The projector that was plugged in stays dark.\nTo light it, switch the laser off and on again"));
    });
    connect(m_core->task(), &zqVisualizationTask::baseVisualizerChanged, new zqGarbageTimer(m_qmlEngine),
        &zqGarbageTimer::schedule);
    apcMiniController()->init();
    return true;
}

zqAppCore::~zqAppCore()
{
    // From here on a destructor finds no service: what it wanted to say no longer matters.
    s_instance = nullptr;
    m_services.withdraw();
    const bool wasStarted = m_core->task() != nullptr;
    if (wasStarted) {
        qDebug() << "Quit...";
        removeNetworkDataWorker();
        m_core->shutdown();
    }
    while (!children().isEmpty())
        delete children().constLast();
    if (wasStarted) // else another program may run, and the settings are its own
        zqSettingsWrapper::instance()->sync();
}
