#include "zqOscillatorData.h"

static constexpr int PhaseStep = 4; ///< slider values that make a difference
static constexpr int SynthRotateStep = 10;

namespace {
/// Rows of the lists, with that of the x axis first where each axis has one.
enum AudioLink
{
    OscXFreqAmp = 1,
    OscXYZFreqAmp = 4
};
enum BpmLink
{
    NoBpmLink,
    BpmPhaseX,
    BpmPhaseXYZ = 4,
    BpmRotationX,
    BpmRotationXYZ = 8,
    BpmPhaseAndRotationXYZ
};
} // namespace

bool zqOscillatorData::isLoudnessLinked(int axis) const
{
    return base.audioLink == OscXFreqAmp + axis || isAllLoudnessLinked();
}

bool zqOscillatorData::isAllLoudnessLinked() const
{
    return base.audioLink == OscXYZFreqAmp;
}

zqVASpeed zqOscillatorData::phaseSpeed(int axis) const
{
    const int link = base.bpmLink;
    const int phase = oscillators()[axis].phase;
    const bool isLinked = link == BpmPhaseX + axis || link == BpmPhaseXYZ || link == BpmPhaseAndRotationXYZ;
    return {phase / PhaseStep, 2, isLinked, link == NoBpmLink && phase == 0};
}

zqVASpeed zqOscillatorData::rotateSpeed(int axis) const
{
    const int link = base.bpmLink;
    const int rotate = oscillators()[axis].rotate;
    const bool isLinked = link == BpmRotationX + axis || link == BpmRotationXYZ || link == BpmPhaseAndRotationXYZ;
    return {rotate / SynthRotateStep, 1, isLinked, link == NoBpmLink && rotate == 0};
}
