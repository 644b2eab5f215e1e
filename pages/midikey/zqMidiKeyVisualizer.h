#pragma once

#include "zqFigure.h"
#include "zqGatheredSettings.h"
#include "zqMidiNote.h"

#include <map>
#include <memory>
#include <vector>

class QKeyEvent;

/// Light on the very keys of a real keyboard: each shines when it is struck and dies away like its string. Where a key
/// lies before the laser, the user shows in edit mode; a file of its own keeps it.
/// Notes, keys and setters belong to the main thread.
class zqMidiKeyVisualizer : public zqFigure
{
    Q_OBJECT
public:
    zqMidiKeyVisualizer();

    QString visualizerName() const override { return QStringLiteral("Midi keys"); }
    /// Reads the places of the keys, the first time.
    void prepare() override;
    void onShouldStart() override;
    void onShouldStop() override;
    void draw() override;

    /// In edit mode a struck key shows whether its place is saved: green, else red. The one struck last is selected,
    /// and doesn't fade.
    void setEditModeEnabled(bool isEnabled);
    /// The arrow keys move by finer steps, 0 to 100.
    void setEditSensibility(int sensibility);
    /// @name What a key loses in a 30th of a second, of a brightness of 1000
    void setReleasedDecay(int decay);
    void setPressedDecay(int decay);
    void setSustainedDecay(int decay);

    /// Arrows move the selected key, with Shift they size it, and S saves it. A release acts like its press. True when
    /// a key is selected: it takes all keys then.
    bool handleKeyEvent(QKeyEvent* event);

public slots:
    void onNoteReceived(const zqMidiNote& note);
    void onMessageReceived(const zqMidiCCMessage& message);

private:
    /// In laser coordinates.
    struct Place
    {
        double x1, y1, x2, y2;
    };
    struct pianoKey
    {
        int note = 0;
        bool isBlack = false;
        Place place{};
        bool placed = false; ///< a place of it is saved
        bool isMoved = false; ///< since then
        bool pressed = false;
        float brightness = 0; ///< 0 dark to 1000
        float force = 1; ///< of the stroke, 0 to 1
    };

    void initmidi();
    bool save(const QString& name, const Place& place);
    void addKey(const QString& name, int note);
    void calcnewkeypostionandsize(pianoKey& key) const;
    void moveSelected(int key, bool isSizing);

    void drawGuides();
    void drawKey(const pianoKey& key, unsigned color);
    unsigned colorOf(const pianoKey& key) const;
    void fade(pianoKey& key) const;

    std::map<QString, pianoKey> m_keys; ///< by the names of their notes
    std::unique_ptr<zqGatheredSettings> m_file; ///< null until a place is saved
    std::vector<pianoKey*> m_lit; ///< of one frame
    QString m_selected; ///< empty for none
    bool m_isLoaded = false;
    bool m_isEditing = false;
    bool m_isSizing = false; ///< by the arrow key that is down; Shift may go up first
    bool m_isSustained = false; ///< the pedal is down
    int m_sensibility = 0;
    int m_releasedDecay = 150;
    int m_pressedDecay = 20;
    int m_sustainedDecay = 20;
};
