#pragma once

#include "zqAbstractApp.h"
#include "zqMidiKeyVisualizer.h"
#include "zqOutputHold.h"

/// The page that lights the keys of a real keyboard as they are played.
class zqMidiKeyApp : public zqAbstractApp
{
    Q_OBJECT
    /// The arrow keys place the keys' lights.
    ZQ_PROPERTY(bool, isEditModeEnabled, false)
    ZQ_RANGE_PROPERTY(int, editSensibility, 0, 0, 100)
    /// How fast a key's light dies away.
    ZQ_RANGE_PROPERTY(int, releasedDecay, 150, 10, 250)
    ZQ_RANGE_PROPERTY(int, pressedDecay, 20, 10, 250)
    ZQ_RANGE_PROPERTY(int, sustainedDecay, 20, 10, 250)
public:
    static void registerMetaTypes();

    explicit zqMidiKeyApp(QObject* parent);

    void startApp() override;
    void stopApp() override;
    /// While a key is being placed, no hotkey acts.
    bool eventFilter(QObject* watched, QEvent* event) override;

private:
    zqMidiKeyVisualizer m_visualizer;
    zqOutputHold m_hold{zqOutputHold::SoundGate}; ///< who plays with headphones sees the keys, too
};
