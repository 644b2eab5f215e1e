#pragma once

#include <iterator>

/// The process-wide random source, safe and without locks from every thread: each thread draws from a Mersenne
/// twister of its own.
class zqRandomGenerator
{
public:
    static zqRandomGenerator* instance();

    /// A whole number drawn evenly from min to max, both included.
    int generate(int min, int max);
    /// A float in [0, 1), never 1.
    float rand01();
    /// What this thread draws from now on is the same each time.
    void seed(unsigned number);

private:
    zqRandomGenerator() = default;
};

/// Any entry of a list that has one.
template <class List> const auto& pick(const List& list)
{
    return list[size_t(zqRandomGenerator::instance()->generate(0, int(std::size(list)) - 1))];
}
