#pragma once

#include "zqAbstractApp.h"
#include "zqAutoPlayListener.h"
#include "zqDemoPlayer.h"
#include "zqGameManager.h"
#include "zqManagerInterface.h"
#include "zqOutputHold.h"

/// The page of the games. The user plays the chosen one; under autoplay they play themselves.
class zqGamesApp : public zqAbstractApp, public zqManagerInterface
{
    Q_OBJECT
    Q_PROPERTY(zqGameManager* gameManager READ gameManager CONSTANT)
    Q_PROPERTY(zqDemoPlayer* demoPlayer READ demoPlayer CONSTANT)
    /// Of the games that the user plays; kept in the settings.
    ZQ_PROPERTY(bool, soundEnabled, false)
    /// Kept in the settings.
    ZQ_PROPERTY(bool, isJoystick, false)
    ZQ_RANGE_PROPERTY(int, mode, Play, Play, Demo)
    Q_PROPERTY(zqAutoPlayListener* autoPlayListener READ autoPlayListener CONSTANT)
public:
    enum Mode
    {
        Play,
        Demo
    };

    static void registerMetaTypes() { zqGameManager::registerMetaTypes(); }

    zqGamesApp(const std::vector<zqGameMaker>& games, QObject* parent);

    zqGameManager* gameManager() const { return m_gameManager; }
    zqDemoPlayer* demoPlayer() const { return m_demoPlayer; }
    zqAutoPlayListener* autoPlayListener() const { return m_autoPlayListener; }

    bool handleKeyPress(QKeyEvent* event) override;
    bool handleKeyRelease(QKeyEvent* event) override;
    zqManagerInterface* steps() override { return this; }
    void startApp() override;
    void stopApp() override;

public slots:
    void next() override;
    void previous() override;
    void nextInSequence() override;
    void previousInSequence() override;
    void resetSettings() override;

private:
    void updateMode();
    void updateActivity();
    /// Names the game on show on the page.
    void updateContent();

    zqGameManager* m_gameManager;
    zqDemoPlayer* m_demoPlayer;
    zqAutoPlayListener* m_autoPlayListener;
    zqOutputHold m_hold{zqOutputHold::SoundGate}; ///< a match goes on between two songs
};
