#include "zqDeadzoneTestVisualizer2.h"

#include "zqHardwareFilter.h"
#include "zqRendererOpenlase.h"

static constexpr unsigned EditedColor = 0xFFFFFF;
static constexpr unsigned CopyColors[] = {0xFF0000, 0x00FF00, 0x0000FF};
static constexpr int EndDwell = 3;
static constexpr int CornerDwell = 6;

zqDeadzoneTestVisualizer2::zqDeadzoneTestVisualizer2(zqHardwareFilter* filter)
    : m_filter(filter)
{
    setPosition({1, 1});
    m_isMusicAware = false;
}

void zqDeadzoneTestVisualizer2::onShouldStart()
{
    m_filter->deadzone()->setBlocked(true);
}

void zqDeadzoneTestVisualizer2::onShouldStop()
{
    m_filter->deadzone()->setBlocked(false);
}

void zqDeadzoneTestVisualizer2::draw()
{
    // The outlines lie where the zones act, behind the tilt and the projector's geometry.
    m_renderer->setFrameModes(zqRendererOpenlase::SkipGeometry | zqRendererOpenlase::Skip3dRotation);
    const auto zones = m_filter->deadzone()->deadzones();
    for (size_t i = 0; i < zones.size(); ++i) {
        const QRectF& r = zones[i].visRect();
        const unsigned color = i == 0 ? EditedColor : CopyColors[i % 3];
        const auto drawTo = [&](const QPointF& place, int dwell) {
            m_renderer->vertex(float(place.x()), float(place.y()), color, dwell);
        };
        m_renderer->begin(OL_LINESTRIP);
        drawTo(r.topLeft(), EndDwell);
        drawTo(r.topRight(), CornerDwell);
        drawTo(r.bottomRight(), CornerDwell);
        drawTo(r.bottomLeft(), CornerDwell);
        drawTo(r.topLeft(), EndDwell);
        m_renderer->end();
    }
}
