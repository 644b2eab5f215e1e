#include "../support/StagedEngine.h"
#include "zqColorMemoryVisualizer.h"

#include <gtest/gtest.h>

class MemoryEngine : public StagedEngine<zqColorMemoryVisualizer>
{
public:
    using zqColorMemoryVisualizer::m_choices;
    using zqColorMemoryVisualizer::m_showTimer;

    std::string score() const { return m_scoreLabel.getText().toStdString(); }
    std::string status() const { return m_statusLabel.getText().toStdString(); }

    void press(int button)
    {
        static constexpr void (zqColorMemoryVisualizer::*Keys[])()
            = {&zqColorMemoryVisualizer::selectUp, &zqColorMemoryVisualizer::selectDown,
                &zqColorMemoryVisualizer::selectLeft, &zqColorMemoryVisualizer::selectRight};
        (this->*Keys[button])();
    }
    void pressAll()
    {
        for (const int button : std::vector<int>(m_choices))
            press(button);
    }
    int wrongButton() const { return (m_choices.front() + 1) % ButtonCount; }
    /// Up to the player's turn.
    void watch() { step(m_showTimer, int(m_choices.size()) + 1); }
};

TEST(Memory, GrowsTheSequenceThatWasRepeated)
{
    MemoryEngine game;
    EXPECT_EQ(game.score(), "1");
    game.togglePlay();
    EXPECT_EQ(game.status(), "3");
    game.press(game.wrongButton());
    game.getReady();
    game.press(game.wrongButton());
    EXPECT_EQ(game.status(), "") << "presses don't count before the player's turn";

    game.watch();
    const std::vector<int> first = game.m_choices;
    EXPECT_EQ(first.size(), 3U);
    game.pressAll();
    EXPECT_EQ(game.score(), "LEVEL 2");
    game.press(game.wrongButton());
    EXPECT_EQ(game.score(), "LEVEL 2") << "nor after it";

    game.play(MemoryEngine::RoundPauseSeconds + 0.1f);
    EXPECT_EQ(game.score(), "2");
    EXPECT_TRUE(game.m_showTimer.isRunning()) << "at once";
    ASSERT_EQ(game.m_choices.size(), 4U);
    EXPECT_TRUE(std::equal(first.begin(), first.end(), game.m_choices.begin()));
}

TEST(Memory, StartsAgainAfterAWrongPress)
{
    MemoryEngine game;
    game.togglePlay();
    game.getReady();
    game.watch();
    game.pressAll();
    game.play(MemoryEngine::RoundPauseSeconds + 0.1f);
    game.watch();
    game.press(game.wrongButton());
    EXPECT_EQ(game.score(), "SCORE: 2");
    EXPECT_EQ(game.status(), "Game Over");
    game.play(MemoryEngine::RoundPauseSeconds + 0.1f);
    EXPECT_EQ(game.score(), "1");
    EXPECT_EQ(game.status(), "3");
    EXPECT_EQ(game.m_choices.size(), 3U);
}

TEST(Memory, ShowsTheSequenceAgainAfterAPause)
{
    MemoryEngine game;
    game.togglePlay();
    game.getReady();
    game.watch();
    const std::vector<int> choices = game.m_choices;
    game.press(choices[0]);
    game.togglePlay();
    EXPECT_EQ(game.status(), "PAUSE");
    game.togglePlay();
    EXPECT_EQ(game.status(), "3");
    game.getReady();
    game.watch();
    EXPECT_EQ(game.m_choices, choices);
    game.pressAll();
    EXPECT_EQ(game.score(), "LEVEL 2");

    game.togglePlay();
    game.play(2 * MemoryEngine::RoundPauseSeconds);
    EXPECT_EQ(game.status(), "PAUSE") << "the pause between rounds waits as well";
}

TEST(Memory, ForgetsEverythingAtAReset)
{
    MemoryEngine game;
    const auto lose = [&] {
        game.getReady();
        game.watch();
        game.press(game.wrongButton());
    };
    const auto watchHalf = [&] {
        game.getReady();
        MemoryEngine::step(game.m_showTimer, 2);
    };
    for (const std::function<void()>& before : {std::function<void()>([] {}), {watchHalf}, {lose}}) {
        game.togglePlay();
        before();
        game.reset();
        EXPECT_FALSE(game.m_countdownTimer.isRunning() || game.m_showTimer.isRunning());
        game.play(2 * MemoryEngine::RoundPauseSeconds);
        EXPECT_EQ(game.state(), ZqGameState::Ready);
        EXPECT_EQ(game.score() + game.status(), "1");
    }
}

TEST(Memory, TakesOnePressOfAStickUntilItIsBackInTheMiddle)
{
    MemoryEngine game;
    game.m_choices = {3, 3, 0};
    game.togglePlay();
    game.getReady();
    game.watch();
    for (const double x : {0.3, 0.5, 0.8, 1.0, 0.1, 0.9, 0.0})
        game.moveX(x);
    game.moveY(1);
    EXPECT_EQ(game.score(), "LEVEL 2");
}
