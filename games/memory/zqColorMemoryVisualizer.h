#pragma once

#include "zqArcadeEngine.h"

#include <array>

/// Shows a sequence of buttons and listens whether the player repeats it.
class zqColorMemoryVisualizer : public zqArcadeEngine
{
    Q_OBJECT
public:
    static constexpr int ButtonCount = 4;
    static constexpr float RoundPauseSeconds = 10.0f / 3;

    zqColorMemoryVisualizer();

protected:
    enum Stage
    {
        Showing,
        Answering,
        RoundOver ///< only the captions are seen
    };
    struct Match
    {
        std::vector<int> choices; ///< the sequence of buttons
        Stage stage = Showing;
        int steps = 0; ///< of showing
        size_t next = 0; ///< choice to show or to press
        bool isLost = false; ///< the next one begins with a countdown
    };

    void startMatch() override;
    void onGamePause() override;
    void step() override;
    void drawField(float seconds) override;
    bool needsCountdown() const override { return !m_match.isLost; }

    Match m_match;
    zqGameLabel m_levelLabel;

private:
    int level() const;
    void showSequence();
    void showNextButton();
    void press(int key);
    void light(int button);
    zqCaptions& endRound();

    std::array<float, ButtonCount> m_sinceLit{}; ///< seconds
};
