#pragma once

#include "zqAbstractApp.h"
#include "zqDrawCanvas.h"
#include "zqOutputHold.h"

class zqHeldKeys;

/// The page on which people draw on the beam, with the mouse, or with the arrow keys and the space bar.
class zqDrawApp : public zqAbstractApp
{
    Q_OBJECT
    Q_PROPERTY(zqDrawCanvas* canvas READ canvas CONSTANT)
    /// Fonts for texts, by the index that the canvas takes.
    Q_PROPERTY(QStringList fontList READ fontList CONSTANT)
public:
    static void registerMetaTypes() { zqDrawCanvas::registerMetaTypes(); }

    explicit zqDrawApp(QObject* parent);

    zqDrawCanvas* canvas() const { return m_canvas; }
    QStringList fontList() const;

    void startApp() override;
    void stopApp() override;
    bool handleKeyPress(QKeyEvent* event) override;
    bool handleKeyRelease(QKeyEvent* event) override;

public slots:
    void resetSettings() override;

private:
    void holdOutput();

    zqDrawCanvas* m_canvas;
    zqHeldKeys* m_keys;
    /// The line stays under the pointer, and shows in silence, too.
    zqOutputHold m_hold{zqOutputHold::SoundGate | zqOutputHold::Effects};
};
