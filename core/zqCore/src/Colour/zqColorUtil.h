#pragma once

/// Colours packed as 0xRRGGBB, and conversions between RGB and HSV.
class zqColorUtil
{
public:
    static constexpr unsigned colorRGB(unsigned r, unsigned g, unsigned b) { return r << 16 | g << 8 | b; }
    /// Channels 0 to 1, cut to whole bytes.
    static unsigned colorRGBf(float r, float g, float b);
    /// Hue in degrees (360 is red again), saturation and value 0 to 1.
    static unsigned colorHSV(float hueDegrees, float saturation, float value);
    /// The fully saturated colour of hue (1 - step + offset) in turns; any real step gives a colour.
    static unsigned colorForStep(float step, float offset);
    static constexpr int WheelSteps = 1536;
    /// The pure colour at a step of the wheel; any number gives one.
    static unsigned wheel(int step);
    /// Channel by channel from a to b, t limited to 0..1.
    static int lerpInt(int a, int b, float t);
    static unsigned mix(unsigned a, unsigned b, float t) { return unsigned(lerpInt(int(a), int(b), t)); }
    /// At 0 the colour itself, at 1 dark.
    static unsigned shaded(unsigned color, float shade) { return mix(color, 0, shade); }
    static constexpr float lerpF(float a, float b, float t) { return a + (b - a) * t; }

    /// All values 0 to 1, the hue in turns; inputs are limited in place.
    static void hsv2rgb(float& h, float& s, float& v, float& r, float& g, float& b);
    static void rgb2hsv(float& r, float& g, float& b, float& h, float& s, float& v);
    /// Turns the colour's hue by a fraction of a turn.
    static void hueShift(float& r, float& g, float& b, float turns);
    /// Replaces the colour's hue (in turns), keeping saturation and value.
    static void hueSet(float& r, float& g, float& b, float hue);
};
