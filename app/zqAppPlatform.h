#pragma once

#include "zqCore.h"
#include "zqService.h"
#include "zqShortcutManager.h"

#include <QObject>

class QQmlApplicationEngine;
class zqMidiHandler;
class zqPreviewProvider;
class zqSingleInstance;
class zqSoundInputManager;
class zqTraceManager;

/// The lower half of the program's services: the core, the fonts, sound and MIDI input, hotkeys.
/// Services of this class and of `zqAppCore` may use those created before them, never those after.
class zqAppPlatform : public QObject
{
    Q_OBJECT
    Q_PROPERTY(zqCore* core READ core CONSTANT)
    Q_PROPERTY(zqShortcutManager* shortcutManager READ shortcutManager CONSTANT)
    Q_PROPERTY(zqTraceManager* traceManager READ traceManager CONSTANT)
public:
    /// Null before it exists and once the program ends; destructors must cope with that.
    static zqAppPlatform* instance() { return s_instance; }
    /// Before the application object exists.
    static void initResources();
    static void registerMetaTypes();

    ~zqAppPlatform() override;

    /// Whether the storage folder belongs to another running program.
    bool isAnotherInstanceRunning() const;
    zqSingleInstance* singleInstance() const { return m_singleInstance; }

    zqCore* core() const { return m_core; }
    QQmlApplicationEngine* qmlEngine() const { return m_qmlEngine; }
    zqTraceManager* traceManager() const { return m_traceManager; }
    zqPreviewProvider* previewProvider() const { return m_previewProvider; }
    zqSoundInputManager* soundInputManager() const { return m_soundInputManager; }
    zqMidiHandler* midiHandler() const { return m_midiHandler; }
    zqShortcutManager* shortcutManager() const { return m_shortcutManager; }

    /// Starts the core and creates the services; false when the core can't run.
    virtual bool initialize();

public slots:
    /// Creates the services in their fixed order.
    virtual void startMainApp();

protected:
    zqAppPlatform(QQmlApplicationEngine* engine, QObject* parent);

    static zqAppPlatform* s_instance;

    zqSingleInstance* m_singleInstance;
    zqCore* m_core;
    QQmlApplicationEngine* m_qmlEngine; ///< not owned
    zqTraceManager* m_traceManager = nullptr;
    zqPreviewProvider* m_previewProvider = nullptr;
    zqSoundInputManager* m_soundInputManager = nullptr;
    zqMidiHandler* m_midiHandler = nullptr;
    zqShortcutManager* m_shortcutManager = nullptr;

private:
    void addVectorFonts();
};

/// The hotkeys; null when no program runs.
inline zqShortcutManager* findHotkeys()
{
    return findService(&zqAppPlatform::shortcutManager);
}
