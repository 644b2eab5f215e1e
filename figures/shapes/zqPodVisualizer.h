#pragma once

#include "zqMusicReactor.h"
#include "zqPodFigure.h"
#include "zqSelector.h"

/// Four arms to the corners of a tetrahedron, each axis turned by a reactor of its own. The style of the music chooses
/// the colours.
class zqPodVisualizer : public zqPodFigure
{
public:
    zqPodVisualizer();

    QString visualizerName() const override { return "Pod 1"; }
    void onUpdate(zqSoundData* sound, float seconds) override;
    void draw() override;

protected:
    zqTurn poseOf(const Angles& angles) const override;

private:
    float beatsPerSecond() const;

    std::array<zqMusicReactor, 4> m_reactors; ///< for the axes and the size
    std::array<zqSelector, 2> m_choices; ///< of the colours
    std::array<float, 2> m_hues{54, 18}; ///< degrees, of every other arm
    Angles m_turned{}; ///< where the arms head for
};
