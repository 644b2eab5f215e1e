#pragma once

#include "zqProperty.h"
#include "zqStoredObject.h"
#include "zqVisualizeItem.h"

#include <vector>

class QKeyEvent;
class zqManagerInterface;
class zqShortcutItem;
class zqVisGroup;

/// Base of every page: its identity, its state, and the keys that act while it is the current one.
class zqAbstractApp : public zqStoredObject
{
    Q_OBJECT
    Q_PROPERTY(QString title READ title CONSTANT)
    Q_PROPERTY(QString appId READ appId CONSTANT)
    ZQ_READONLY_PROPERTY(QString, icon, {})
    /// Address of the page's QML file; the window shows no page without one.
    ZQ_READONLY_PROPERTY(QString, qml, {})
    ZQ_READONLY_PROPERTY(QString, contentTitle, {})
    ZQ_READONLY_PROPERTY(QString, contentIcon, {})
    ZQ_PROPERTY(bool, isActive, false)
    /// Whether "Power" dims it. Without, its beam may stand still in full power: it comes in sight in the dark.
    ZQ_READONLY_PROPERTY(bool, hasPower, true)
    /// The arrow keys are the page's own: they draw no new effects.
    ZQ_READONLY_PROPERTY(bool, hasArrowKeys, false)
    /// Place in the autoplay list.
    ZQ_READONLY_PROPERTY(int, order, -1)
    /// Whether autoplay can step through the page's items.
    ZQ_READONLY_PROPERTY(bool, hasAutoMode, false)
    /// Whether autoplay moves the page now.
    ZQ_PROPERTY(bool, isAutoMode, false)
    /// The user's choice that autoplay visits this page; kept in the settings.
    ZQ_PROPERTY(bool, isAutoEnabled, false)
    ZQ_PROPERTY(bool, isAutoSoundEnabled, true)
    /// What would be lost if the page were left now; empty when nothing would be. Otherwise no step leaves it, and the
    /// user is asked first.
    ZQ_READONLY_PROPERTY(QString, leaveWarning, {})
public:
    /// Registers the names that the page's QML uses, before any QML is loaded. Most pages have none.
    static void registerMetaTypes() { }

    /// The id prefixes the page's settings; the title is already translated and names the icon.
    zqAbstractApp(const QString& appId, const QString& title, QObject* parent);

    QString appId() const { return m_appId; }
    QString title() const { return m_title; }
    /// Whether the settings hold the user's choice of `isAutoEnabled`.
    bool hasAutoEnabledSaved() const;

    /// The window's events while this page is current; true when a hotkey or the page took the key.
    bool eventFilter(QObject* watched, QEvent* event) override;

    /// @name What a page fills in
    /// The page's visualizer of that id, invalid when there is none.
    virtual zqVisualizeItem getVisItem(const QString& id) const;
    /// What playlists may draw from.
    virtual std::vector<zqVisGroup*> playlistGroups() const { return {}; }
    /// What steps through the page's items; null where there are none.
    virtual zqManagerInterface* steps() { return nullptr; }
    /// Whether there is something to play: autoplay passes by a page that would stay dark.
    virtual bool hasShow() const { return true; }
    /// A step of autoplay within the page.
    virtual void switchAuto(bool forward);
    virtual void startApp() { }
    /// Afterwards the base takes the page's visualizer off the laser.
    virtual void stopApp() { }
    /// A key without modifiers that is no hotkey; true when the page used it.
    virtual bool handleKeyPress(QKeyEvent* event);
    /// With whatever modifiers: they may have been pressed since. Some releases never come, see `zqHeldKeys`.
    virtual bool handleKeyRelease(QKeyEvent* event);

public slots:
    /// Shows that visualizer; false when the page has none of that id.
    virtual bool setVisById(const QString& id);
    virtual void resetSettings() { }

    bool setEffectFromShortcut(const zqShortcutItem& item);
    bool setSliderValueFromShortcut(const zqShortcutItem& item);
    /// Tells the effect manager whether this page is active, if the page takes part in effects.
    void updateFxActiveState();

protected:
    /// Set by the constructors of pages that take part in effects.
    bool hasFxSupport = false;

private slots:
    void onActiveChanged(bool isActive);

private:
    bool handleHotkey(const QString& shortcut);

    QString m_appId;
    QString m_title;
};
