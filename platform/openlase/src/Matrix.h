#pragma once

#include <cmath>
#include <vector>

namespace openlase {

/// A square matrix, row-major, for column vectors.
template <int N> struct Matrix
{
    float m[N * N] = {};

    static Matrix identity()
    {
        Matrix result;
        for (int i = 0; i < N; ++i)
            result.m[i * N + i] = 1;
        return result;
    }

    Matrix operator*(const Matrix& right) const
    {
        Matrix result;
        for (int row = 0; row < N; ++row)
            for (int column = 0; column < N; ++column)
                for (int i = 0; i < N; ++i)
                    result.m[row * N + column] += m[row * N + i] * right.m[i * N + column];
        return result;
    }

    /// One row of the product with a vector.
    float row(int index, const float (&vector)[N]) const
    {
        float sum = 0;
        for (int i = 0; i < N; ++i)
            sum += m[index * N + i] * vector[i];
        return sum;
    }
};

/// A turn from one axis towards another.
template <int N> Matrix<N> rotation(float radians, int fromAxis, int toAxis)
{
    Matrix<N> result = Matrix<N>::identity();
    result.m[fromAxis * N + fromAxis] = result.m[toAxis * N + toAxis] = std::cos(radians);
    result.m[toAxis * N + fromAxis] = std::sin(radians);
    result.m[fromAxis * N + toAxis] = -std::sin(radians);
    return result;
}

/// A stack that never runs empty: an unpaired pop does nothing.
template <class T> class Stack
{
public:
    explicit Stack(const T& bottom)
        : m_bottom(bottom)
        , m_items{bottom}
    {
    }

    T& top() { return m_items.back(); }
    const T& top() const { return m_items.back(); }
    void push() { m_items.push_back(T(top())); }
    void pop()
    {
        if (m_items.size() > 1)
            m_items.pop_back();
    }
    void reset() { m_items.assign(1, m_bottom); }

private:
    T m_bottom;
    std::vector<T> m_items;
};

} // namespace openlase
