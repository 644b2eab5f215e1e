#pragma once

/// How an info page writes, as its font control tells a `zqFontSupport`.
struct zqFeedStyle
{
    int colorMode = 0;
    bool is3d = false;
    bool isRotating = false;
    int font = 0;
    double letterSpace = 1; ///< a factor
    float speed = 0.5f;
    float textSize = 1; ///< a factor
};
