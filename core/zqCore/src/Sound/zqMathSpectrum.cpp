#include "zqMathSpectrum.h"

#include "zqSoundData.h"

#include <algorithm>

void zqMathSpectrum::getNormalizedSpectrumValueFromInterval(
    const zqSoundData* data, const std::vector<int>& edges, int divisions, std::vector<float>& values)
{
    values.clear();
    int from = 0;
    for (const int to : edges) {
        float sum = 0;
        for (int i = from; i < to; ++i)
            sum += data->powerAt(i, divisions);
        values.push_back(sum);
        from = to;
    }

    const float largest = values.empty() ? 0 : *std::max_element(values.begin(), values.end());
    for (float& value : values)
        value = largest > 0 ? value / largest : 0;
}
