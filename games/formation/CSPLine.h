#pragma once

#include "zqVec2.h"

#include <vector>

/// A closed curve through a ring of keys (Kochanek-Bartels). With its three parameters at 0 it is as round as its keys
/// allow.
class CSPLine
{
public:
    CSPLine() = default;
    explicit CSPLine(std::vector<zqVec2> keys);

    /// -1 to 1; 1 stops at every key.
    void SetTension(float tension);
    /// -1 to 1; other than 0 it has corners at its keys.
    void SetContinuity(float continuity);
    /// -1 to 1; below 0 it bends before a key, above 0 behind it.
    void SetBias(float bias);

    void AddKey(const zqVec2& key) { m_keys.push_back(key); }
    const std::vector<zqVec2>& keys() const { return m_keys; }

    /// Point(2.5) lies between the keys 2 and 3. The ring goes on for ever, both ways.
    zqVec2 Point(float t) const;

private:
    std::vector<zqVec2> m_keys;
    float m_tension = 0;
    float m_continuity = 0;
    float m_bias = 0;
};
