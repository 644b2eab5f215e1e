#include "zqColorSliderHelper.h"

#include <cstdlib>

static constexpr int Step = 255; ///< a sixth of the wheel
static constexpr int Wheel = 6 * Step;

/// A channel is full within one step of its own place on the wheel, and fades over the next one.
static int channel(int value, int place)
{
    return qBound(0, 2 * Step - std::abs(value - place), Step);
}

QColor zqColorSliderHelper::getColorFromValue(int value)
{
    if (value < 0 || value > Wheel)
        return Qt::white;
    const int red = qMax(channel(value, 0), channel(value, Wheel));
    return {red, channel(value, 2 * Step), channel(value, 4 * Step)};
}

int zqColorSliderHelper::getValueFromColor(const QColor& color)
{
    const int red = color.red();
    const int green = color.green();
    const int blue = color.blue();
    if (red == Step && blue == 0)
        return green;
    if (green == Step && blue == 0)
        return 2 * Step - red;
    if (red == 0 && green == Step)
        return 2 * Step + blue;
    if (red == 0 && blue == Step)
        return 4 * Step - green;
    if (green == 0 && blue == Step)
        return 4 * Step + red;
    if (red == Step && green == 0)
        return Wheel - blue;
    return 0;
}
