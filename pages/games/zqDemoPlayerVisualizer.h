#pragma once

#include "zqAbstractGameVisualizer.h"
#include "zqCaptions.h"
#include "zqDemoPlayerConfig.h"
#include "zqGameTimer.h"
#include "zqProperty.h"

#include <QEvent>
#include <QList>

#include <random>

class zqAbstractGame;

/// Shows one game after the other, each played by random keys until it is over or its time is up.
///
/// Games get their keys, starts and stops on the main thread, as from a player.
class zqDemoPlayerVisualizer : public zqAbstractGameVisualizer
{
    Q_OBJECT
    ZQ_READONLY_PROPERTY(zqAbstractGame*, currentGame, nullptr)
public:
    static constexpr float GameSeconds = 60; ///< at most, for each game

    zqDemoPlayerVisualizer();

    /// Takes those of the games that have an entry.
    void init(const QList<zqAbstractGame*>& games, const zqDemoPlayerConfig& config);
    /// Of the games that take part, in their order.
    QStringList titles() const;
    void showGame(const QString& title) { showEntry(titles().indexOf(title)); }

    QString visualizerName() const override { return QStringLiteral("Demo Player"); }
    int targetFPS() const override;
    bool is3d() const override;
    void prepare() override;
    bool isReady() const override;
    void draw() override;

    void onGameShow() override;
    void onGameHide() override;

    /// Presses and releases keys for a 30th of a second of play.
    void step();

public slots:
    /// The previous and the next game; a release does nothing.
    void keyLeft(bool keyPress);
    void keyRight(bool keyPress);
    void setSoundEnabled(bool enabled) override;

protected slots:
    void onGameFinished(zqPlayingState playingState);

private:
    struct Entry
    {
        zqAbstractGame* game;
        std::vector<zqDemoEntry::Control> controls;
    };
    struct PressedKey
    {
        int key;
        float seconds; ///< until it is let go
    };

    zqAbstractGameVisualizer* engine() const;
    void showEntry(int index);
    void showOther(int distance);
    void sendKey(QEvent::Type type, int key) const;
    void releaseKeys(float seconds);
    void pressKeys();
    float holdSeconds(const zqDemoEntry::Control& control);

    std::vector<Entry> m_entries;
    int m_index = -1; ///< of the entry on show
    int m_levelBefore = 0; ///< the player's, who goes on there after the demo
    std::vector<PressedKey> m_pressed;
    float m_elapsed = 0; ///< seconds since the last game whose time was up
    std::mt19937 m_random{std::random_device{}()};
    zqGameTimer m_timer;
    zqCaptions m_title;
};
