#include "zqMathStat.h"

#include <algorithm>
#include <cmath>
#include <numeric>

void zqMathStat::copyArray(const float* src, float* dst, int count)
{
    std::copy_n(src, std::max(count, 0), dst);
}

int zqMathStat::countNotNullValues(const float* values, int count)
{
    return count < 1 ? 0 : int(std::count_if(values, values + count, [](float v) { return v != 0; }));
}

float zqMathStat::getFloatAverage(const float* values, int count)
{
    return count < 1 ? 0 : std::accumulate(values, values + count, 0.f) / float(count);
}

float zqMathStat::getFloatDeviation(const float* values, int count, float mean)
{
    if (count < 1)
        return 0;
    const auto addSquare = [mean](float sum, float v) {
        return sum + (v - mean) * (v - mean);
    };
    return std::sqrt(std::accumulate(values, values + count, 0.f, addSquare) / float(count));
}

float zqMathStat::getFloatNotNullAverage(const float* values, int count)
{
    const int notNull = countNotNullValues(values, count);
    return notNull == 0 ? 0 : std::accumulate(values, values + count, 0.f) / float(notNull);
}

int zqMathStat::getKeyForMaxFloatValue(const float* values, int count)
{
    return count < 2 ? 0 : int(std::max_element(values, values + count) - values);
}

float zqMathStat::getMinFloatValue(const float* values, int count)
{
    return count < 1 ? 0 : *std::min_element(values, values + count);
}

float zqMathStat::getMaxFloatValue(const float* values, int count)
{
    return count < 1 ? 0 : *std::max_element(values, values + count);
}

void zqMathStat::normalizeBuffer(float* values, int count, float divisor)
{
    if (divisor == 0)
        return;
    for (int i = 0; i < count; ++i)
        values[i] /= divisor;
}
