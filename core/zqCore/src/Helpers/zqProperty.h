#pragma once

#include <QDebug>
#include <QObject>

#include <cmath>
#include <type_traits>

/// Properties of objects that QML sees, written in one line each. For a property `size` they declare the member
/// `m_size`, the getter `get_size()`, the signal `sizeChanged(value)` and, where writable, the slot `set_size()`.
/// `update_size()` is the owner's setter: it stores and announces, without a range check. Both tell whether the
/// value changed. Types with a comma in their name need an alias.

namespace zqProperty {
template <typename T> bool isFinite(const T& value)
{
    if constexpr (std::is_floating_point_v<T>)
        return std::isfinite(value);
    else
        return true;
}

/// A non-number lies in no range.
template <typename T> bool isInRange(const char* setter, const T& value, const T& min, const T& max)
{
    if (value >= min && value <= max)
        return true;
    qWarning() << setter << "min/max error" << value << min << max;
    return false;
}
} // namespace zqProperty

#define ZQ_PROPERTY_BODY(type, name, initial)                                                                          \
public:                                                                                                                \
    type const& get_##name() const                                                                                     \
    {                                                                                                                  \
        return m_##name;                                                                                               \
    }                                                                                                                  \
    bool update_##name(type const& value)                                                                              \
    {                                                                                                                  \
        if (m_##name == value)                                                                                         \
            return false;                                                                                              \
        m_##name = value;                                                                                              \
        Q_EMIT name##Changed(m_##name);                                                                                \
        return true;                                                                                                   \
    }                                                                                                                  \
Q_SIGNALS:                                                                                                             \
    void name##Changed(type const& name);                                                                              \
                                                                                                                       \
protected:                                                                                                             \
    type m_##name = initial;

/// Readable from outside, changed by its owner.
#define ZQ_READONLY_PROPERTY(type, name, initial)                                                                      \
    Q_PROPERTY(type name READ get_##name NOTIFY name##Changed)                                                         \
    ZQ_PROPERTY_BODY(type, name, initial)                                                                              \
private:

/// Readable and writable; a non-number is refused.
#define ZQ_PROPERTY(type, name, initial)                                                                               \
    Q_PROPERTY(type name READ get_##name WRITE set_##name NOTIFY name##Changed)                                        \
public:                                                                                                                \
    Q_SLOT bool set_##name(type const& value)                                                                          \
    {                                                                                                                  \
        return zqProperty::isFinite(value) && update_##name(value);                                                    \
    }                                                                                                                  \
    ZQ_PROPERTY_BODY(type, name, initial)                                                                              \
private:

/// Readable and writable within [min, max]; other values are refused with a warning. The limits are the constant
/// properties `min_size` and `max_size`, which sliders read.
#define ZQ_RANGE_PROPERTY(type, name, initial, min, max)                                                               \
    Q_PROPERTY(type name READ get_##name WRITE set_##name NOTIFY name##Changed)                                        \
    Q_PROPERTY(type min_##name READ get_min_##name CONSTANT)                                                           \
    Q_PROPERTY(type max_##name READ get_max_##name CONSTANT)                                                           \
public:                                                                                                                \
    static constexpr type get_min_##name()                                                                             \
    {                                                                                                                  \
        return min;                                                                                                    \
    }                                                                                                                  \
    static constexpr type get_max_##name()                                                                             \
    {                                                                                                                  \
        return max;                                                                                                    \
    }                                                                                                                  \
    Q_SLOT bool set_##name(type const& value)                                                                          \
    {                                                                                                                  \
        return zqProperty::isInRange<type>("set_" #name, value, min, max) && update_##name(value);                     \
    }                                                                                                                  \
    ZQ_PROPERTY_BODY(type, name, initial)                                                                              \
private:
