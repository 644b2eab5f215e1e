#pragma once

#include <mutex>
#include <random>

/// The process-wide random source, safe from every thread.
class zqRandomGenerator
{
public:
    static zqRandomGenerator* instance();

    /// A whole number drawn evenly from min to max, both included.
    int generate(int min, int max);
    /// A float in [0, 1), never 1.
    float rand01();

private:
    zqRandomGenerator();

    std::mutex m_mutex;
    std::mt19937 m_engine;
};
