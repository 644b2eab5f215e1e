#pragma once

#include "zqPodFigure.h"
#include "zqSelector.h"

/// Six arms along the axes of space that turn with three tempos. The style of the music chooses how they turn, how long
/// they are, and in which colours their fans shimmer.
class zqPod2Visualizer : public zqPodFigure
{
public:
    zqPod2Visualizer()
    {
        m_fps = 46;
        m_shown.fill(0.5f);
    }

    QString visualizerName() const override { return "Pod 2"; }
    void onUpdate(zqSoundData* sound, float seconds) override;
    void draw() override;

protected:
    zqTurn poseOf(const Angles& angles) const override;

private:
    /// What the music chooses between; each blends from 0 to 1.
    enum Choice
    {
        FastTurn,
        SlowTurn,
        FirstHue,
        SecondHue,
        Waves,
        SteadyLength,
        LongArms,
        FastFan,
        Choices
    };
    float chosen(Choice choice) const { return m_shown[choice]; }
    void turnArms();
    float armLength() const;
    unsigned colorAt(float place) const;

    std::array<zqSelector, Choices> m_choices;
    std::array<float, Choices> m_shown{}; ///< 0 to 1
    Angles m_turned{}; ///< where the arms head for
    unsigned m_first = 0; ///< colours of the fans
    unsigned m_second = 0;
};
