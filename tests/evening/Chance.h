#pragma once

#include <iterator>
#include <random>

/// Makes every choice of the evening: the same seed makes the same ones.
class Chance
{
public:
    explicit Chance(unsigned seed)
        : m_random(seed)
    {
    }

    /// 0 to `count` - 1; 0 without any.
    int any(int count) { return count > 0 ? int(m_random() % unsigned(count)) : 0; }
    bool onceIn(int times) { return any(times) == 0; }
    /// One of a list that isn't empty.
    template <class List> auto of(const List& list) { return std::begin(list)[any(int(std::size(list)))]; }

    std::mt19937& source() { return m_random; }

private:
    std::mt19937 m_random;
};
