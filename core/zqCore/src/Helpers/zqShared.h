#pragma once

#include <atomic>

/// A plain value that one thread sets while another one reads it, as settings do with filters. It is read and written
/// like the value itself and costs the same; it orders nothing else.
template <typename T> class zqShared
{
public:
    zqShared(T value = {})
        : m_value(value)
    {
    }
    zqShared(const zqShared& other)
        : m_value(T(other))
    {
    }
    zqShared& operator=(const zqShared& other) { return *this = T(other); }
    zqShared& operator=(T value)
    {
        m_value.store(value, std::memory_order_relaxed);
        return *this;
    }
    operator T() const { return m_value.load(std::memory_order_relaxed); }

private:
    std::atomic<T> m_value;
};
