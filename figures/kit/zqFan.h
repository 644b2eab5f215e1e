#pragma once

#include "zqClamp.h"
#include "zqTrail.h"
#include "zqTurn.h"

#include <algorithm>
#include <cmath>

/// The fan that a turning arm leaves behind: its last N poses, the newest first. An arm grows with the age of its pose.
template <int N> class zqFan
{
public:
    /// Moves all poses on by a part of the fan, 0 to 1; those that get free take the new pose.
    void turn(float part, const zqTurn& pose)
    {
        m_progress += part * N;
        for (; m_progress >= 1; --m_progress)
            m_poses.push(pose);
    }

    int size() const { return m_poses.size(); }
    /// 0 for the newest pose, 1 for the oldest.
    float age(int i) const { return clamp01((float(i) + m_progress) / N); }
    /// Where an arm of that pose ends: the older, the longer, but not below `shortest`, a part of its length.
    zqVec3 tip(int i, const zqVec3& arm, float shortest) const { return m_poses[i](arm * std::max(shortest, age(i))); }

private:
    zqTrail<zqTurn, N> m_poses;
    float m_progress = 0; ///< towards the next pose, 0 to 1
};
