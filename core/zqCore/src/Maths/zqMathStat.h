#pragma once

/// Statistics over plain float buffers; an empty buffer gives 0.
class zqMathStat
{
public:
    static void copyArray(const float* src, float* dst, int count);
    static int countNotNullValues(const float* values, int count);
    static float getFloatAverage(const float* values, int count);
    static float getFloatDeviation(const float* values, int count, float mean);
    static float getFloatNotNullAverage(const float* values, int count);
    /// Index of the largest value, the first on ties.
    static int getKeyForMaxFloatValue(const float* values, int count);
    static float getMinFloatValue(const float* values, int count);
    static float getMaxFloatValue(const float* values, int count);
    /// Divides every value in place; a divisor of 0 counts as 1.
    static void normalizeBuffer(float* values, int count, float divisor);
};
