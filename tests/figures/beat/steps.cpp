#include "../../core/Music/Settable.h"
#include "../support/Stage.h"
#include "zqMusicManager.h"
#include "zqMusicReactor.h"
#include "zqSoundData.h"
#include "zqVantrelGate.h"
#include "zqVantrelVisualizer.h"

#include <cmath>
#include <gtest/gtest.h>
#include <set>

/// Writes down its steps: "+" and the step as it begins, "-" as it ends, "." for an update that changed nothing.
class StepRecorder : public zqVantrelVisualizer
{
public:
    static constexpr float Seconds = 1.0f / 64; ///< of an update
    static constexpr float Margin = 0.04f; ///< seconds that a step ends before its beats are over

    StepRecorder()
    {
        setTriggers({{0, 1, 1, zqSoundEventUtil::MusicReactor, 0.5f}});
        setCount(3);
    }
    void setCount(int steps) { setSteps({{}, {steps}}); }
    using zqVantrelVisualizer::durationForOneBeat;
    using zqVantrelVisualizer::m_restsInSilence;
    using zqVantrelVisualizer::stepProgress;

    float beatsForStep(int, int, int) const override { return (duration + Margin) / durationForOneBeat(); }
    void setupNextStepForAnimAndFamily(int, int, int step) override
    {
        log += '+';
        drawn.insert(step);
    }
    void endOfAnimation(int, int) override { log += '-'; }
    void onSilenceChanged(bool isSilent) override { log += isSilent ? 's' : 'm'; }

    float duration = 3 * Seconds;
    std::string log;
    std::set<int> drawn;
};

class BeatSteps : public testing::Test
{
protected:
    BeatSteps()
    {
        setSilent(false);
        figure = &stage.show<StepRecorder>();
        update(6); // the first update counts as a change of silence
        figure->log.clear();
    }

    void setSilent(bool isSilent)
    {
        settable(*music()->m_vantrelGate).setSilent(isSilent);
        ASSERT_EQ(music()->m_vantrelGate->isSilent(), isSilent);
    }

    const std::string& update(int count, bool hasEvents = false)
    {
        settable(*music()->m_musicReactor1).statOutput = hasEvents ? 1 : 0;
        for (int i = 0; i < count; ++i) {
            const size_t before = figure->log.size();
            figure->onUpdate(&sound, StepRecorder::Seconds);
            if (figure->log.size() == before)
                figure->log += '.';
        }
        return figure->log;
    }

    zqMusicManager* music() const { return stage.core->musicManager(); }

    Stage stage;
    zqSoundData sound;
    StepRecorder* figure = nullptr;
};

TEST_F(BeatSteps, EndInOneUpdateAndFollowInTheNext)
{
    EXPECT_EQ(update(8, true), "+..-+..-");
}

TEST_F(BeatSteps, WaitForAnEvent)
{
    EXPECT_EQ(update(2), "..");
    update(1, true);
    EXPECT_FLOAT_EQ(figure->stepProgress(0, 1), 0);
    update(1);
    EXPECT_FLOAT_EQ(figure->stepProgress(0, 1), 1.0f / 3);
    EXPECT_EQ(update(4), "..+..-..");
    EXPECT_FLOAT_EQ(figure->stepProgress(0, 1), 0);
}

TEST_F(BeatSteps, AreDrawnFromAllOfTheirFamily)
{
    update(400, true);
    EXPECT_EQ(figure->drawn, std::set<int>({0, 1, 2}));
    figure->setCount(0);
    update(4, true);
    figure->log.clear();
    EXPECT_EQ(update(4, true), ".-.-");
}

TEST_F(BeatSteps, AreCutShortWhenTheMusicStopsOrBegins)
{
    stage.play(4);
    update(6);
    figure->log.clear();
    figure->duration = 60;
    update(1, true);
    setSilent(true);
    EXPECT_EQ(update(8), "+s....-..");
    figure->log.clear();

    figure->m_restsInSilence = true;
    EXPECT_EQ(update(3, true), "...");
    setSilent(false);
    EXPECT_EQ(update(1), "...m+");
}

TEST_F(BeatSteps, TakeNeitherTheFirstSilenceNorThatAfterAKnockForTheEndOfMusic)
{
    setSilent(true);
    figure = &stage.show<StepRecorder>();
    EXPECT_EQ(update(8).find_first_of("sm"), std::string::npos);
    figure->log.clear();
    setSilent(false);
    update(1);
    setSilent(true);
    EXPECT_EQ(update(1), "m+.");
}

TEST_F(BeatSteps, KnowASilenceBetweenSongsWhereTheyBegin)
{
    stage.play(3);
    stage.music.volume = 0;
    stage.play(3);
    figure = &stage.show<StepRecorder>();
    EXPECT_EQ(update(1).front(), 's');
}

TEST_F(BeatSteps, KnowAPauseAfterMusicThatPlayedWhileTheyWereNotOnShow)
{
    setSilent(true);
    figure = &stage.show<StepRecorder>();
    update(8);
    figure->stop();
    settable(music()->music()).hasHeardMusic = true;
    figure->log.clear();
    figure->start();
    EXPECT_EQ(update(3), "s..");
}

TEST_F(BeatSteps, BeginAnewWithEveryStart)
{
    figure->duration = 60;
    update(2, true);
    figure->stop();
    figure->start();
    EXPECT_EQ(update(2, true), "+.+.");
}

TEST_F(BeatSteps, KnowTheLengthOfABeat)
{
    const std::pair<float, float> cases[]
        = {{120, 0.4999995f}, {0, 59.999996f}, {0.2f, 59.999996f}, {-30, 2}, {NAN, 2}, {200000, 0.0005f}};
    for (const auto& [bpm, seconds] : cases) {
        settable(music()->music()).bpm = bpm;
        figure->updateWith(&sound, StepRecorder::Seconds);
        EXPECT_FLOAT_EQ(figure->durationForOneBeat(), seconds) << bpm;
    }
}
