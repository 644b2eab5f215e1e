#include "zqVASpeed.h"

#include <cmath>

static constexpr int BeatValuesPerDoubling = 20;

float zqVASpeed::fraction() const
{
    return std::ldexp(float(value) / float(divider) / 100, -halvings);
}

int zqVASpeed::doublings() const
{
    return value / BeatValuesPerDoubling - halvings;
}

float zqVASpeed::step(float beatStep) const
{
    return isBeat ? std::ldexp(beatStep, doublings()) : fraction();
}

QString zqVASpeed::text() const
{
    if (!isBeat)
        return QString("%1").arg(double(fraction()), 5, 'f', halvings > 0 ? 3 : 2, QChar('0'));
    const QString factor = QString::number(1 << std::abs(doublings()));
    return doublings() < 0 ? "bpm x1/" + factor : "bpm x" + factor;
}
