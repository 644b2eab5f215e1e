#pragma once

#include <cstddef>
#include <deque>

/// Steps to undo, the last one first. Autoplay steps all night, so the oldest are forgotten.
template <class Step> class zqVAHistory
{
public:
    static constexpr size_t Capacity = 1000;

    bool isEmpty() const { return m_steps.empty(); }
    void push(const Step& step)
    {
        m_steps.push_back(step);
        if (m_steps.size() > Capacity)
            m_steps.pop_front();
    }
    /// Not from an empty one.
    Step pop()
    {
        const Step step = m_steps.back();
        m_steps.pop_back();
        return step;
    }

private:
    std::deque<Step> m_steps;
};
