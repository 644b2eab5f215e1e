#include "zqClockComplexObject.h"

#include "zqCore.h"
#include "zqPathWalk.h"
#include "zqSvgReader.h"

static constexpr float SecondHand = 0.9f;
static constexpr unsigned SecondHandColor = 0xFF0000;
static constexpr unsigned SecondHandTip = 0xFF9933;
static constexpr float DashFrom = 0.87f;
static constexpr float DashTo = 0.9f;
static constexpr float DashesReach = 0.288f; ///< radians to each side of the second hand

zqClockComplexObject::zqClockComplexObject()
    : zqDial("Analogue")
{
}

void zqClockComplexObject::prepare()
{
    if (m_areHandsRead)
        return;
    m_areHandsRead = true;
    m_hourHand = readHand("hour");
    m_minuteHand = readHand("min");
}

/// The drawings turn about the middle of a page of 100 x 100.
zqClockComplexObject::Outline zqClockComplexObject::readHand(const QString& name)
{
    constexpr float PageSize = 100;
    Outline outline;
    const QString file = zqCore::instance()->resourceDir() + "/svg/clock/" + name + ".svg";
    const zqBezierCurveObject drawing = zqSvgReader::loadSvg(file, zqSvgReader::PageUnits);
    for (zqBezierPath path : drawing.data()) {
        path.translate({-PageSize / 2, PageSize / 2});
        path.scale(2 / PageSize);
        outline.emplace_back();
        walkPath(path, 0, [&](const zqVec2& point, float) { outline.back().push_back(point); });
    }
    return outline;
}

void zqClockComplexObject::drawTime(const zqDayTime& time)
{
    const float second = time.secondAngle();
    for (int i = 0; i < 60; ++i) {
        const float angle = angleOf(i);
        if (i % 5 == 0)
            drawHand(angle, 1 - (i % 15 == 0 ? 0.09f : 0.06f), 1, colorAt(angle));
        if (std::fabs(std::remainder(angle - second, zqMaths::TwoPi)) <= DashesReach)
            drawHand(angle, DashFrom, DashTo, colorAt(angle));
    }
    drawDrawnHand(m_hourHand, time.hourAngle(), colorAt(second));
    drawDrawnHand(m_minuteHand, time.minuteAngle(), colorAt(second));
    drawHand(second, 0, SecondHand, SecondHandColor, SecondHandTip);
}

void zqClockComplexObject::drawDrawnHand(const Outline& hand, float angle, unsigned color)
{
    for (const std::vector<zqVec2>& line : hand) {
        const int pieces = int(line.size()) - 1;
        drawLine(pieces, [&](float way) {
            zqVec2 point = line[size_t(std::lround(way * float(pieces)))];
            point.rotate(-angle);
            return Vertex{{point.x, point.y, 0}, color};
        });
    }
}
