#pragma once

#include "zqBezierPath.h"
#include "zqDial.h"

/// A dial with drawn hands. Dashes in the colours of their places go with the second hand.
class zqClockComplexObject : public zqDial
{
    Q_OBJECT
public:
    zqClockComplexObject();

    void prepare() override;

protected:
    void drawTime(const zqDayTime& time) override;

private:
    using Outline = std::vector<std::vector<zqVec2>>; ///< of a hand that points to twelve, in laser coordinates
    static Outline readHand(const QString& name);
    void drawDrawnHand(const Outline& hand, float angle, unsigned color);

    Outline m_hourHand;
    Outline m_minuteHand;
    bool m_areHandsRead = false;
};
