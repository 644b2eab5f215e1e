#pragma once

/// A falling jump would whistle: it is rounded off over two samples. `phase` and `step`, the way from one sample to the
/// next, in turns.
inline float sawWave(float phase, float step)
{
    const auto jump = [=] {
        if (phase < step) {
            const float t = phase / step;
            return t + t - t * t - 1;
        }
        if (phase > 1 - step) {
            const float t = (phase - 1) / step;
            return t * t + t + t + 1;
        }
        return 0.0f;
    };
    return 2 * phase - 1 - jump();
}
