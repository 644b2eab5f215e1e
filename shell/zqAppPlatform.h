#pragma once

#include "zqCore.h"
#include "zqService.h"
#include "zqShortcutManager.h"

#include <QObject>

#include <utility>

class QQmlApplicationEngine;
class zqMidiHandler;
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
    /// All that texts are written in, beside the first one.
    static void addVectorFonts(zqSvgFontManager* fonts);

    ~zqAppPlatform() override;

    /// Whether the storage folder belongs to another running program.
    bool isAnotherInstanceRunning() const;
    zqSingleInstance* singleInstance() const { return m_singleInstance; }

    zqCore* core() const { return m_core; }
    QQmlApplicationEngine* qmlEngine() const { return m_qmlEngine; }
    zqTraceManager* traceManager() const { return findService<zqTraceManager>(); }
    zqSoundInputManager* soundInputManager() const { return findService<zqSoundInputManager>(); }
    zqMidiHandler* midiHandler() const { return findService<zqMidiHandler>(); }
    zqShortcutManager* shortcutManager() const { return findHotkeys(); }

    /// Starts the core and creates the services; false when the core can't run.
    [[nodiscard]] virtual bool initialize();

public slots:
    /// Creates the services in their fixed order.
    virtual void startMainApp();

protected:
    zqAppPlatform(QQmlApplicationEngine* engine, QObject* parent);

    /// Makes a service, a child of this object; from then on everybody finds it.
    template <class Service, class... Arguments> Service* make(Arguments&&... arguments)
    {
        return m_services.enter(new Service(std::forward<Arguments>(arguments)..., this));
    }

    static zqAppPlatform* s_instance;

    zqSingleInstance* m_singleInstance;
    zqCore* m_core;
    QQmlApplicationEngine* m_qmlEngine; ///< not owned
    zqServices m_services;
};
