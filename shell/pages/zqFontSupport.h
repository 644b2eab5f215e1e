#pragma once

/// A renderer of laser text that a `zqFontControl` drives. What it does not override is logged and ignored.
class zqFontSupport
{
public:
    virtual ~zqFontSupport() = default;

    /// 0 no colour style, 1 gradient, 2 striped, 3 rainbow.
    virtual void setColorMode(int mode) = 0;
    /// Index into the program's vector fonts.
    virtual void setFontFamily(int index) = 0;
    virtual void set3d(bool is3d, bool rotate);
    /// A factor; 1 is the font's own gap.
    virtual void setLetterSpace(double letterSpace);
    virtual void setSpeed(float speed);
    virtual void setTextSize(float textSize);
};
