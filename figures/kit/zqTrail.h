#pragma once

#include <array>

/// The last values of something that moves, the newest first, in a ring of fixed size.
template <class T, int N> class zqTrail
{
public:
    /// The oldest one leaves when all places are taken.
    void push(const T& value)
    {
        m_newest = (m_newest + N - 1) % N;
        m_values[m_newest] = value;
        m_size += m_size < N;
    }
    /// Gives all places this value.
    void fill(const T& value)
    {
        m_values.fill(value);
        m_size = N;
    }
    void clear() { m_size = 0; }

    int size() const { return m_size; }
    static constexpr int capacity() { return N; }
    /// 0 is the newest.
    const T& operator[](int age) const { return m_values[(m_newest + age) % N]; }
    T& operator[](int age) { return m_values[(m_newest + age) % N]; }

private:
    std::array<T, N> m_values{};
    int m_newest = 0;
    int m_size = 0;
};
