#pragma once

#include <QColor>

/// The scale of the hue sliders: 0 to 1530 runs once round the colour wheel from red to red, -1 is white.
class zqColorSliderHelper
{
public:
    static QColor getColorFromValue(int value);
    /// 0 for a colour that is not fully saturated and bright.
    static int getValueFromColor(const QColor& color);
};
