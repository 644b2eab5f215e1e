#pragma once

#include "zqAppPlatform.h"
#include "zqFxManager.h"

#include <memory>

class zqAbstractApp;
class zqApcMiniController;
class zqAutoApp;
class zqAutoPlayCtrl;
class zqBaseAppManager;
class zqButtonHotkeyManager;
class zqCustomFxEditor;
class zqHotkeyManager;
class zqNetworkDataWorker;
class zqNotificationManager;
class zqQmlContextObject;
class zqSetup;
class zqSliderHotkeyManager;
class zqUpdateChecker;
class zqVisSetup;

/// Makes and owns every service of the program. Who needs one finds it by its own header, with `findService`: this one
/// is for the start, for QML and for tests of the whole program.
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

    zqSetup* setup() const { return findService<zqSetup>(); }
    zqUpdateChecker* updateChecker() const { return findService<zqUpdateChecker>(); }
    zqNotificationManager* notificationManager() const { return findService<zqNotificationManager>(); }
    zqHotkeyManager* hotkeyManager() const { return findService<zqHotkeyManager>(); }
    zqButtonHotkeyManager* buttonHotkeyManager() const { return findService<zqButtonHotkeyManager>(); }
    zqSliderHotkeyManager* sliderHotkeyManager() const { return findService<zqSliderHotkeyManager>(); }
    zqAutoPlayCtrl* autoPlayCtrl() const { return findService<zqAutoPlayCtrl>(); }
    zqApcMiniController* apcMiniController() const { return findService<zqApcMiniController>(); }
    zqCustomFxEditor* customFxEditor() const { return findService<zqCustomFxEditor>(); }
    zqFxManager* fxManager() const { return findService<zqFxManager>(); }
    zqAutoApp* autoApp() const { return findService<zqAutoApp>(); }
    zqVisSetup* visSetup() const { return findService<zqVisSetup>(); }
    zqBaseAppManager* appManager() const { return findService<zqBaseAppManager>(); }
    /// The page on show; null before the pages exist.
    zqAbstractApp* currentApp() const;
    zqQmlContextObject* qmlContextObject() const { return findService<zqQmlContextObject>(); }

    bool initialize() override;

public slots:
    void startMainApp() override;
    void setAppManager(zqBaseAppManager* manager) { m_services.enter(manager); }
    /// Loads the main window; false when its file does not load.
    [[nodiscard]] bool initQmlEngine();

signals:
    /// Every service exists; the pages may be built.
    void initializationFinished();

protected:
    zqSetup* makeSetup();
    zqFxManager* makeEffects();

    std::unique_ptr<zqNetworkDataWorker> m_networkDataWorker; ///< feeds projectors on the network

private:
    void setupNetworkDataWorker();
    void removeNetworkDataWorker();
};
