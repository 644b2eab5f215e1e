#pragma once

#include "zqAbstractGame.h"
#include "zqDemoPlayerVisualizer.h"

class zqGameManager;

/// Lets games play themselves, one after the other. It takes no keys from the user.
class zqDemoPlayer : public zqAbstractGame
{
    Q_OBJECT
    /// Null when none of the games can play itself.
    ZQ_READONLY_PROPERTY(zqAbstractGame*, currentGame, nullptr)
public:
    explicit zqDemoPlayer(QObject* parent);

    void init(const zqGameManager* manager);

    bool handleKeyEvent(QKeyEvent*) override { return false; }

public slots:
    void next() { engine()->keyRight(true); }
    void previous() { engine()->keyLeft(true); }

private:
    zqDemoPlayerVisualizer* engine() const { return static_cast<zqDemoPlayerVisualizer*>(getVisualizer()); }
};
