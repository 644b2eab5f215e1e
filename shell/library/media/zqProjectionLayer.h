#pragma once

#include "openlase.h"

#include <vector>

/// One layer of a drawing: strokes that share a style.
class zqProjectionLayer
{
public:
    enum DrawingStyle
    {
        Normal = 0,
        Fade = 1,
        Sparks = 2,
        Snakes = 3,
        Lights = 4
    };
    enum FlashingStyle
    {
        None = 0,
        Auto = 1,
        Blink = 2,
        Flash = 3,
        Pulse = 4,
        Glow = 5
    };
    enum ColorStyle
    {
        Manual = 0,
        Primary = 1,
        Secondary = 2,
        Striped = 3 ///< found in files only
    };

    /// Equal styles, and strokes whose points are equal within 0.005.
    bool operator==(const zqProjectionLayer& other) const;
    bool operator!=(const zqProjectionLayer& other) const { return !(*this == other); }

    std::vector<std::vector<OLPoint>> polylines;
    int drawingStyle = Normal;
    int flashingStyle = None;
    int colorStyle = Manual;
    int reservedValue = 0; ///< kept with the file, without effect
    bool highPriority = true; ///< always drawn
};
