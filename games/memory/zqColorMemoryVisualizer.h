#pragma once

#include "zqAbstractGameVisualizer.h"
#include "zqStickPress.h"

#include <array>
#include <vector>

/// Shows a sequence of buttons and listens whether the player repeats it.
class zqColorMemoryVisualizer : public zqAbstractGameVisualizer
{
    Q_OBJECT
public:
    static constexpr int ButtonCount = 4;
    static constexpr float RoundPauseSeconds = 10.0f / 3;

    zqColorMemoryVisualizer();

    QString visualizerName() const override { return QStringLiteral("ColorMemory"); }
    void draw() override;
    void pressKey(int key, bool pressed) override;
    void moveX(double x) override;
    void moveY(double y) override;
    void onGameReset() override;
    void onGamePlay() override;
    void onGamePause() override;
    void onCountdown(int seconds) override;

    /// Lights the next button of the sequence; after the last one it is the player's turn.
    void showNextButton();

public slots:
    void selectUp() { selectButton(Up); }
    void selectDown() { selectButton(Down); }
    void selectLeft() { selectButton(Left); }
    void selectRight() { selectButton(Right); }

protected:
    std::vector<int> m_choices; ///< the sequence of buttons
    zqGameTimer m_showTimer;
    zqGameLabel m_scoreLabel;
    zqGameLabel m_statusLabel;

private:
    enum Button
    {
        Up,
        Down,
        Left,
        Right
    };
    enum Phase
    {
        GettingReady,
        Showing,
        Answering,
        RoundWon, ///< the pause before the longer sequence
        MatchLost ///< the pause before a new match
    };

    int level() const;
    void startMatch();
    void showSequence();
    void selectButton(Button button);
    void light(int button);
    void endRound(Phase phase, const QString& score);
    void leaveRoundPause();
    void drawField(float seconds);

    size_t m_choiceIndex = 0; ///< the next one to show or to press
    Phase m_phase = GettingReady;
    float m_pauseSeconds = 0; ///< left of the pause after a round
    std::array<float, ButtonCount> m_sinceLit{}; ///< seconds
    float m_sinceTurn = 0; ///< seconds since the player may answer; the rings show it
    zqStickPress m_stickX;
    zqStickPress m_stickY;
};
