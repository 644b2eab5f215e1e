#pragma once

#include "zqSigmoidDetector.h"

class zqSpectAdvanced;

/// A familiar beat that returns: rises with the strongest band over the length of one beat.
class zqBeatWarm
{
public:
    /// @param beatStep beats a block
    float update(const zqSpectAdvanced* spectrum, float beatStep);

    float warmth = 0; ///< may exceed 1

private:
    zqSigmoidDetector m_rise;
};
