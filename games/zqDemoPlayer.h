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
    zqAbstractGameVisualizer* getGameVisualizer() const override { return m_engine.get(); }

public slots:
    void next() { m_engine->keyRight(true); }
    void previous() { m_engine->keyLeft(true); }

private:
    std::unique_ptr<zqDemoPlayerVisualizer> m_engine = std::make_unique<zqDemoPlayerVisualizer>();
};
