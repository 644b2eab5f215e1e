#pragma once

/// An axis of a stick used as two keys: it presses once each time it leaves the middle.
class zqStickPress
{
public:
    explicit zqStickPress(double threshold)
        : m_threshold(threshold)
    {
    }

    /// -1 or 1 when this value presses that side, else 0.
    int press(double value)
    {
        const int side = value > m_threshold ? 1 : value < -m_threshold ? -1 : 0;
        const bool isNew = side != m_side;
        m_side = side;
        return isNew ? side : 0;
    }

private:
    double m_threshold;
    int m_side = 0;
};
