#include "../support/StagedEngine.h"
#include "zqColorMemoryVisualizer.h"

#include <gtest/gtest.h>

class MemoryEngine : public StagedEngine<zqColorMemoryVisualizer>
{
public:
    using zqColorMemoryVisualizer::m_match;

    MemoryEngine() { togglePlay(); }

    std::string level() const { return m_levelLabel.getText().toStdString(); }

    /// Up to the player's turn.
    void watch()
    {
        getReady();
        play(double(m_match.choices.size()) + 1.1);
    }
    void answer(int button)
    {
        static constexpr Qt::Key Keys[] = {Qt::Key_Up, Qt::Key_Down, Qt::Key_Left, Qt::Key_Right};
        press(Keys[button]);
    }
    void answerAll()
    {
        for (const int button : std::vector<int>(m_match.choices))
            answer(button);
        play(0.2);
    }
    void answerWrong()
    {
        answer((m_match.choices.front() + 1) % ButtonCount);
        play(0.1);
    }
};

TEST(Memory, GrowsTheSequenceThatWasRepeated)
{
    MemoryEngine game;
    EXPECT_EQ(game.level(), "1");
    EXPECT_EQ(game.caption(), "3");
    game.answerWrong();
    game.getReady();
    game.answerWrong();
    EXPECT_EQ(game.caption(), "") << "presses don't count before the player's turn";

    game.watch();
    const std::vector<int> first = game.m_match.choices;
    EXPECT_EQ(first.size(), 3U);
    game.answerAll();
    EXPECT_EQ(game.caption(), "LEVEL 2");
    game.answerWrong();
    EXPECT_EQ(game.caption(), "LEVEL 2") << "nor after it";

    game.getReady();
    EXPECT_EQ(game.level(), "2");
    ASSERT_EQ(game.m_match.choices.size(), 4U);
    EXPECT_TRUE(std::equal(first.begin(), first.end(), game.m_match.choices.begin()));
    game.watch();
    game.answerAll();
    EXPECT_EQ(game.caption(), "LEVEL 3");
}

TEST(Memory, StartsAgainAfterAWrongPress)
{
    MemoryEngine game;
    game.watch();
    game.answerAll();
    game.watch();
    game.answerWrong();
    EXPECT_EQ(game.caption(), "Game Over SCORE: 2");
    game.play(1);
    game.togglePlay();
    game.togglePlay();
    EXPECT_EQ(game.caption(), "Game Over SCORE: 2") << "the next match counts down";
    game.play(MemoryEngine::RoundPauseSeconds - 1);
    EXPECT_EQ(game.level(), "1");
    EXPECT_EQ(game.caption(), "3");
    EXPECT_EQ(game.m_match.choices.size(), 3U);
}

TEST(Memory, ShowsTheSequenceAgainAfterAPause)
{
    MemoryEngine game;
    game.watch();
    game.answer(game.m_match.choices[0]);
    game.play(0.1);
    game.togglePlay();
    game.togglePlay();
    EXPECT_EQ(game.caption(), "3");
    game.watch();
    game.answerAll();
    EXPECT_EQ(game.caption(), "LEVEL 2");
    game.togglePlay();
    game.togglePlay();
    EXPECT_EQ(game.caption(), "LEVEL 2");
}
