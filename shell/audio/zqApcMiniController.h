#pragma once

#include "zqApcMini.h"
#include "zqMidiNote.h"
#include "zqProperty.h"
#include "zqShortcutItem.h"
#include "zqStoredObject.h"

#include <QHash>

class zqRaveModeHotkeyManager;

/// Plays the show from MIDI devices: notes and faders act on what their hotkeys name, and the pads light up in the
/// colours of their hotkeys. While a hotkey editor waits, the next pad or fader becomes the hotkey.
class zqApcMiniController : public zqStoredObject
{
    Q_OBJECT
    /// Hotkeys of effects and visualizers act and shine only while these are true.
    ZQ_PROPERTY(bool, isActiveEffect, false)
    ZQ_PROPERTY(bool, isActiveVis, false)
    /// Whether the pad of what shows right now blinks.
    ZQ_PROPERTY(bool, isBlinking, false)
public:
    /// Needs the core's MIDI handler and hotkey managers.
    explicit zqApcMiniController(QObject* parent);

    /// Links it to the pages and the effects, which exist by now.
    void init();
    void initRaveHotkeyManager(zqRaveModeHotkeyManager* manager) { m_raveHotkeyManager = manager; }

public slots:
    void onMidiNoteReceived(const zqMidiNote& note);
    void onMidiMessageReceived(const zqMidiCCMessage& message);

signals:
    void buttonActivated(QString buttonUniqueId);
    void effectShortcutActivated(zqShortcutItem item);
    /// The value is a fraction of the slider's range.
    void faderActivated(QString sliderUniqueId, double value);
    void visShortcutActivated(QString id);
    void appShortcutActivated(QString id);
    void raveShortcutActivated(QString id);
    void sliderValueShortcutActivated(zqShortcutItem item);

private:
    /// All pads; once, however many ask for it before the event loop turns.
    void refreshColors();
    void updateApcColors();
    void onShortcutChanged(const zqShortcutItem& item, const QString& shortcut, const QString& oldShortcut);
    zqApcMini::KeyColor getShortcutKeyColor(const zqShortcutItem& item) const;
    bool isShowing(const zqShortcutItem& item) const;
    bool isEnabled(const zqShortcutItem& item) const;
    bool isTrembling(const zqMidiCCMessage& message);
    void moveSlider(const QString& sliderId, double fraction) const;

    struct Fader
    {
        int taken; ///< what its slider went to last
        bool isWavering; ///< has been heard beside it since
    };
    QHash<unsigned char, Fader> m_faders; ///< by their control numbers
    zqApcMini m_apcMini;
    zqRaveModeHotkeyManager* m_raveHotkeyManager = nullptr;
    bool m_isRefreshing = false;
};
