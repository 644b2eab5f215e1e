#pragma once

#include "Stereo.h"

/// How loud music seems to ears (ITU-R BS.1770), and how far it breathes (EBU Tech 3342).
class Loudness
{
public:
    explicit Loudness(const Stereo& sound);

    /// LUFS between two moments, in seconds. Silence between the notes doesn't count.
    double between(double start, double end) const;
    /// From the soft passages to the loud ones, in LU.
    double range() const;

private:
    std::vector<double> m_energies; ///< of each tenth of a second
};
