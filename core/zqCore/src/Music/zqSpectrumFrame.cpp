#include "zqSpectrumFrame.h"

#include "zqClamp.h"
#include "zqSoundData.h"

#include <algorithm>

void zqSpectrumFrame::update(const zqSoundData* data)
{
    int bin = 1;
    int width = 2;
    for (float& energy : energies) {
        float sum = 0;
        float weights = 0;
        for (const int end = bin + width; bin < end; ++bin) {
            sum += bin * data->binValue(bin);
            weights += bin;
        }
        energy = width * sum / weights;
        width *= 2;
    }
}

std::array<float, zqSpectrumFrame::Bands> zqSpectrumFrame::tiltWeights(float tilt)
{
    std::array<float, Bands> weights;
    float sum = 0;
    for (int i = 0; i < Bands; ++i) {
        const float centre = (i + 0.5f) * 2 / Bands - 1; // -1 lowest to 1 highest
        weights[i] = clamp01(0.5f + 2 * centre * (tilt - 0.5f));
        sum += weights[i];
    }
    for (float& weight : weights)
        weight /= sum;
    return weights;
}

float zqSpectrumFrame::energy(const std::array<float, Bands>& weights) const
{
    float sum = 0;
#pragma omp simd reduction(+ : sum)
    for (int i = 0; i < Bands; ++i)
        sum += energies[i] * weights[i];
    return sum;
}
