#pragma once

#include "zqAppPlatform.h"
#include "zqFxManager.h"

#include <memory>

class zqAbstractApp;
class zqAbstractHotkeyManager;
class zqApcMiniController;
class zqAutoApp;
class zqAutoPlayCtrl;
class zqBaseAppManager;
class zqButtonHotkeyManager;
class zqCustomFxEditor;
class zqSetup;
class zqNetworkDataWorker;
class zqNotificationManager;
class zqQmlContextObject;
class zqSliderHotkeyManager;
class zqUpdateChecker;
class zqVisGroupManager;
class zqVisSetup;

/// Owner of every service of the program, and the way to reach them. A service that the program is built without
/// is null: callers check.
class zqAppCore : public zqAppPlatform
{
    Q_OBJECT
    Q_PROPERTY(zqAutoApp* autoApp READ autoApp CONSTANT)
    Q_PROPERTY(zqFxManager* fxManager READ fxManager CONSTANT)
    Q_PROPERTY(zqUpdateChecker* updateChecker READ updateChecker CONSTANT)
    Q_PROPERTY(zqVisSetup* visSetup READ visSetup CONSTANT)
public:
    static zqAppCore* instance() { return qobject_cast<zqAppCore*>(zqAppPlatform::instance()); }
    static void registerMetaTypes();

    zqAppCore(QQmlApplicationEngine* engine, QObject* parent);
    /// Ends the threads, then the pages, the services from the last to the first, and the core. The QML engine must
    /// be gone.
    ~zqAppCore() override;

    zqSetup* setup() const { return m_setup; }
    zqUpdateChecker* updateChecker() const { return m_updateChecker; }
    zqNotificationManager* notificationManager() const { return m_notificationManager; }
    zqAbstractHotkeyManager* hotkeyManager() const { return m_hotkeyManager; }
    zqButtonHotkeyManager* buttonHotkeyManager() const { return m_buttonHotkeyManager; }
    zqSliderHotkeyManager* sliderHotkeyManager() const { return m_sliderHotkeyManager; }
    zqAutoPlayCtrl* autoPlayCtrl() const { return m_autoPlayCtrl; }
    zqApcMiniController* apcMiniController() const { return m_apcMiniController; }
    zqCustomFxEditor* customFxEditor() const { return m_customFxEditor; }
    zqFxManager* fxManager() const { return m_fxManager; }
    zqAutoApp* autoApp() const { return m_autoApp; }
    zqVisSetup* visSetup() const { return m_visSetup; }
    zqBaseAppManager* appManager() const { return m_appManager; }
    /// The page on show; null before the pages exist.
    zqAbstractApp* currentApp() const;
    zqQmlContextObject* qmlContextObject() const { return m_qmlContextObject; }

    bool initialize() override;

public slots:
    void startMainApp() override;
    void setAppManager(zqBaseAppManager* manager) { m_appManager = manager; }
    /// Loads the main window; false when its file does not load.
    bool initQmlEngine();

signals:
    /// Every service exists; the pages may be built.
    void initializationFinished();

protected:
    zqSetup* m_setup = nullptr;
    zqUpdateChecker* m_updateChecker = nullptr;
    zqNotificationManager* m_notificationManager = nullptr;
    zqAbstractHotkeyManager* m_hotkeyManager = nullptr;
    zqButtonHotkeyManager* m_buttonHotkeyManager = nullptr;
    zqSliderHotkeyManager* m_sliderHotkeyManager = nullptr;
    zqAutoPlayCtrl* m_autoPlayCtrl = nullptr;
    zqApcMiniController* m_apcMiniController = nullptr;
    zqCustomFxEditor* m_customFxEditor = nullptr;
    zqFxManager* m_fxManager = nullptr;
    zqAutoApp* m_autoApp = nullptr;
    zqVisSetup* m_visSetup = nullptr;
    zqBaseAppManager* m_appManager = nullptr;
    zqQmlContextObject* m_qmlContextObject = nullptr;
    std::unique_ptr<zqNetworkDataWorker> m_networkDataWorker; ///< feeds projectors on the network

private:
    void watchDisk();
    void setupNetworkDataWorker();
    void removeNetworkDataWorker();
};
