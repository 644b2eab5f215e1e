#include "zqColorCurve.h"

float zqColorCurve::get(float x) const
{
    // Two straight lines that meet at (bend, middle).
    const float bend = (1 - gamma) / 2;
    const float middle = minimum + (maximum - minimum) * (gamma + 1) / 2;
    if (bend > x)
        return minimum + x * (middle - minimum) / bend;
    return bend < 1 ? middle + (x - bend) * (maximum - middle) / (1 - bend) : middle;
}
