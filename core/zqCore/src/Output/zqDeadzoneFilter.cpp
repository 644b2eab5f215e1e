#include "zqDeadzoneFilter.h"

#include "zqClamp.h"

#include <algorithm>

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

void zqDeadzoneFilter::process(zqVertexFrame& frame) const
{
    const auto zones = activeZones();
    if (!zones)
        return;

    for (zqVertex& point : frame) {
        float attenuation = 0;
        for (const Deadzone& zone : *zones) {
            const QRectF& r = zone.visRect();
            if (point.x() >= r.left() && point.x() <= r.right() && point.y() >= r.top() && point.y() <= r.bottom())
                attenuation = std::max(attenuation, zone.attenuation());
        }
        const float light = clamp01(1 - attenuation);
        point = {point.x(), point.y(), point.r() * light, point.g() * light, point.b() * light};
    }
}

std::shared_ptr<const std::vector<zqDeadzoneFilter::Deadzone>> zqDeadzoneFilter::activeZones() const
{
    std::lock_guard lock(m_mutex);
    return m_enabled && !m_blocked ? m_zones : nullptr;
}
