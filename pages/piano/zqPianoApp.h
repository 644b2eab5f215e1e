#pragma once

#include "zqAbstractApp.h"
#include "zqDeviceChoice.h"
#include "zqFluidSynthPlayer.h"
#include "zqHeldKeys.h"
#include "zqMidiInput.h"
#include "zqOutputHold.h"

#include <array>
#include <map>
#include <memory>
#include <set>

class zqVisualizer;

/// The page that shows what a keyboard plays: the computer's letter keys, the keys on screen, or a MIDI device.
class zqPianoApp : public zqAbstractApp
{
    Q_OBJECT
    /// Of the lowest letter key; the shift is in half tones.
    Q_PROPERTY(int noteOctave READ noteOctave CONSTANT)
    Q_PROPERTY(int noteShift READ noteShift CONSTANT)
    /// Names of the visualizers, in the order of `Visualizer`.
    Q_PROPERTY(QStringList modes READ modes CONSTANT)
    /// Where notes come from; row 0 stands for the letter keys.
    Q_PROPERTY(zqSoundDeviceInfoModel* soundInputModel READ soundInputModel CONSTANT)
    Q_PROPERTY(int currentSoundInputIndex READ get_currentSoundInputIndex WRITE set_currentSoundInputIndex NOTIFY
            currentSoundInputIndexChanged)
    Q_PROPERTY(zqFluidSynthPlayer* player READ player CONSTANT)
public:
    enum Visualizer
    {
        Staff,
        Notes,
        Beams,
        Circle,
        Cube,
        Slate
    };
    Q_ENUM(Visualizer)
    ZQ_RANGE_PROPERTY(int, currentVisualizer, Staff, Staff, Slate)

public:
    static void registerMetaTypes();

    /// The input is taken over; null for one that listens to the machine's devices.
    explicit zqPianoApp(QObject* parent, zqMidiInput* input = nullptr);
    ~zqPianoApp() override;

    static int noteOctave() { return 4; }
    static int noteShift() { return 5; }
    QStringList modes() const;
    zqSoundDeviceInfoModel* soundInputModel() const { return m_source->model(); }
    int get_currentSoundInputIndex() const { return m_source->get_row(); }
    zqFluidSynthPlayer* player() const { return m_player; }

    /// The letter key of a note, in upper case when it takes Shift; empty when there is none.
    Q_INVOKABLE static QString getKey(int note);

    void startApp() override;
    void stopApp() override;
    /// Letter keys play before they are the page's hotkeys.
    bool eventFilter(QObject* watched, QEvent* event) override;

public slots:
    bool set_currentSoundInputIndex(int index) { return m_source->set_row(index); }
    void playNote(int note, bool on);
    void resetSettings() override;

signals:
    void currentSoundInputIndexChanged(int currentSoundInputIndex);
    void notePlayed(int note, bool played);

private:
    bool handleLetter(QKeyEvent* event);
    void showVisualizer();
    void onSourceChosen();
    void listenToSource();
    void releaseNotes();

    zqFluidSynthPlayer* m_player;
    zqMidiInput* m_input;
    zqDeviceChoice* m_source;
    zqHeldKeys* m_keys;
    int m_pressedNote = 0; ///< of the letter key that is being pressed
    std::map<int, int> m_noteOfKey; ///< of the letter keys that are down
    std::set<int> m_heldNotes; ///< of letter keys and keys on screen
    zqOutputHold m_hold{zqOutputHold::SoundGate}; ///< who plays with headphones sees the notes, too
    std::array<std::unique_ptr<zqVisualizer>, Slate + 1> m_visualizers;
};
