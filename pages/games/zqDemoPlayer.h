#pragma once

#include "zqAbstractGame.h"
#include "zqDemoPlayerVisualizer.h"
#include "zqRandomDelegator.h"
#include "zqRandomSupport.h"

class zqGameManager;

/// Lets games play themselves, one after the other. It takes no keys from the user.
class zqDemoPlayer : public zqAbstractGame, private zqRandomSupport
{
    Q_OBJECT
    /// Null when none of the games can play itself.
    ZQ_READONLY_PROPERTY(zqAbstractGame*, currentGame, nullptr)
public:
    explicit zqDemoPlayer(QObject* parent);

    void init(const zqGameManager* manager);

    bool handleKeyEvent(QKeyEvent*) override { return false; }
    /// Autoplay's, which may come at random.
    zqRandomDelegator* steps() { return &m_steps; }

public slots:
    void next() { engine()->keyRight(true); }
    void previous() { engine()->keyLeft(true); }

private:
    zqDemoPlayerVisualizer* engine() const { return static_cast<zqDemoPlayerVisualizer*>(getVisualizer()); }

    // Games are known by their titles, as ids may repeat.
    QStringList ids() const override { return engine()->titles(); }
    bool isIgnoredInRandom(const QString&) const override { return false; }
    void setCurrentId(const QString& title) override { engine()->showGame(title); }
    QString currentId() const override { return m_currentGame ? m_currentGame->title() : QString(); }

    zqRandomDelegator m_steps{this, nullptr};
};
