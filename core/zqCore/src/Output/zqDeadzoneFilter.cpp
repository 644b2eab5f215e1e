#include "zqDeadzoneFilter.h"

#include "zqClamp.h"
#include "zqFilterMath.h"

#include <algorithm>
#include <cmath>

zqDeadzoneFilter::Deadzone::Deadzone(const QRectF& placement, float attenuation)
    : m_placement(placement)
    , m_attenuation(attenuation)
{
    update();
}

void zqDeadzoneFilter::Deadzone::moveLeft(float x)
{
    m_placement.moveLeft(x);
    update();
}

void zqDeadzoneFilter::Deadzone::moveTop(float y)
{
    m_placement.moveTop(y);
    update();
}

void zqDeadzoneFilter::Deadzone::setWidth(float halfWidth)
{
    m_placement.setWidth(halfWidth);
    update();
}

void zqDeadzoneFilter::Deadzone::setHeight(float halfHeight)
{
    m_placement.setHeight(halfHeight);
    update();
}

/// The placement moves the zone within the room that its size leaves free.
void zqDeadzoneFilter::Deadzone::update()
{
    const double width = m_placement.width();
    const double height = m_placement.height();
    m_visRect
        = QRectF((1 - width) * m_placement.x() - width, (1 - height) * m_placement.y() - height, 2 * width, 2 * height);
}

std::vector<zqDeadzoneFilter::Deadzone> zqDeadzoneFilter::deadzones() const
{
    std::lock_guard lock(m_mutex);
    return *m_zones;
}

bool zqDeadzoneFilter::updateFirst(const std::function<void(Deadzone&)>& change)
{
    std::lock_guard lock(m_mutex);
    if (m_zones->empty())
        return false;
    auto zones = *m_zones;
    change(zones.front());
    m_zones = std::make_shared<const std::vector<Deadzone>>(std::move(zones));
    return true;
}

void zqDeadzoneFilter::add(const Deadzone& zone)
{
    std::lock_guard lock(m_mutex);
    auto zones = *m_zones;
    zones.push_back(zone);
    m_zones = std::make_shared<const std::vector<Deadzone>>(std::move(zones));
}

void zqDeadzoneFilter::clear()
{
    setDeadzones({});
}

void zqDeadzoneFilter::setDeadzones(std::vector<Deadzone> zones)
{
    std::lock_guard lock(m_mutex);
    m_zones = std::make_shared<const std::vector<Deadzone>>(std::move(zones));
}

void zqDeadzoneFilter::resetToDefault()
{
    setDeadzones({Deadzone(QRectF(0, 0, 0.5, 0.5), 1)});
}

void zqDeadzoneFilter::setEnabled(bool enabled)
{
    std::lock_guard lock(m_mutex);
    m_enabled = enabled;
}

void zqDeadzoneFilter::setBlocked(bool blocked)
{
    std::lock_guard lock(m_mutex);
    m_blocked = blocked;
}

bool zqDeadzoneFilter::isEnabled() const
{
    std::lock_guard lock(m_mutex);
    return m_enabled;
}

bool zqDeadzoneFilter::isBlocked() const
{
    std::lock_guard lock(m_mutex);
    return m_blocked;
}

/// Whether the straight way between two points has a place in the rectangle.
static bool touches(const QRectF& r, const zqVertex& a, const zqVertex& b)
{
    if (std::max(a.x(), b.x()) < r.left() || std::min(a.x(), b.x()) > r.right() || std::max(a.y(), b.y()) < r.top()
        || std::min(a.y(), b.y()) > r.bottom())
        return false;
    // It may still pass a corner: then the middle is farther from its line than the rectangle reaches.
    const double dx = b.x() - a.x();
    const double dy = b.y() - a.y();
    const double aside = (r.center().x() - a.x()) * dy - (r.center().y() - a.y()) * dx;
    return 2 * std::abs(aside) <= r.width() * std::abs(dy) + r.height() * std::abs(dx);
}

/// The share of the light that the strongest zone on a way leaves.
static float lightLeft(
    const std::vector<zqDeadzoneFilter::Deadzone>& zones, const zqVertex& from, const zqVertex& to, bool isTtl)
{
    float attenuation = 0;
    for (const auto& zone : zones) {
        if (touches(zone.visRect(), from, to))
            attenuation = std::max(attenuation, zone.attenuation());
    }
    return isTtl && attenuation > 0 ? 0 : clamp01(1 - attenuation);
}

void zqDeadzoneFilter::process(zqVertexFrame& frame, bool isTtl) const
{
    const auto zones = activeZones();
    if (!zones)
        return;

    for (zqVertex& point : frame) {
        if (!point.isBlank())
            zqFilterMath::VertexColorScale(point, lightLeft(*zones, point, point, isTtl));
    }
}

void zqDeadzoneFilter::guardWays(zqVertexFrame& frame, zqVertex from, bool isTtl) const
{
    const auto zones = activeZones();
    if (!zones)
        return;

    for (zqVertex& point : frame) {
        if (!point.isBlank()) {
            const float allowed = lightLeft(*zones, from, point, isTtl);
            if (const float brightest = std::max({point.r(), point.g(), point.b()}); brightest > allowed)
                zqFilterMath::VertexColorScale(point, allowed / brightest);
        }
        from = point;
    }
}

std::shared_ptr<const std::vector<zqDeadzoneFilter::Deadzone>> zqDeadzoneFilter::activeZones() const
{
    std::lock_guard lock(m_mutex);
    return m_enabled && !m_blocked ? m_zones : nullptr;
}
