#pragma once

#include "numerals.h"
#include "zqDayTime.h"
#include "zqDigitPen.h"

/// Three pairs of digits that melt into the ones that follow.
class zqMorphDigits
{
public:
    explicit zqMorphDigits(const NumeralScript& script);

    void setColorEffect(int effect) { m_pen.setColorEffect(effect); }
    /// Draws a time from that place on.
    void draw(zqRendererOpenlase* renderer, const std::array<zqTimeDigit, TimePlaces>& digits, zqTimePlace first);

private:
    void drawDigit(zqRendererOpenlase* renderer, const zqTimeDigit& digit, float left);

    const NumeralScript& m_script;
    zqDigitPen m_pen;
};
