#pragma once

#include "zqVertexFrame.h"

#include <QRectF>

#include <functional>
#include <memory>
#include <mutex>
#include <vector>

/// Dims the beam inside rectangles that must stay safe. Setters and the output share one lock; a frame works on the
/// zones as they were at its start.
class zqDeadzoneFilter
{
public:
    class Deadzone
    {
    public:
        Deadzone() = default;
        /// Placement: x and y from -1 to 1, width and height as half sizes from 0 to 1.
        Deadzone(const QRectF& placement, float attenuation);

        void moveLeft(float x);
        void moveTop(float y);
        void setWidth(float halfWidth);
        void setHeight(float halfHeight);
        void setAttenuation(float attenuation) { m_attenuation = attenuation; }

        float attenuation() const { return m_attenuation; } ///< 0 leaves the beam, 1 blanks it
        const QRectF& rect() const { return m_placement; }
        /// The zone in laser coordinates.
        const QRectF& visRect() const { return m_visRect; }

    private:
        void update();

        QRectF m_placement;
        QRectF m_visRect;
        float m_attenuation = 1;
    };

    zqDeadzoneFilter() { resetToDefault(); }

    std::vector<Deadzone> deadzones() const;
    /// Changes the first zone under the lock; false when there is none.
    bool updateFirst(const std::function<void(Deadzone&)>& change);
    void add(const Deadzone& zone);
    void clear();
    /// Replaces all zones in one step: no frame passes without them.
    void setDeadzones(std::vector<Deadzone> zones);
    void resetToDefault();
    void setEnabled(bool enabled);
    void setBlocked(bool blocked);
    bool isEnabled() const;
    bool isBlocked() const;

    /// Dims the points that lie in a zone. For a laser that knows only on and off, every zone that dims is dark.
    void process(zqVertexFrame& frame, bool isTtl = false) const;
    /// The beam is lit on its way to a point too: no point whose way touches a zone stays brighter than the zone
    /// allows. The way to the first one begins at `from`.
    void guardWays(zqVertexFrame& frame, zqVertex from, bool isTtl = false) const;

private:
    std::shared_ptr<const std::vector<Deadzone>> activeZones() const;

    mutable std::mutex m_mutex;
    std::shared_ptr<const std::vector<Deadzone>> m_zones;
    bool m_enabled = false;
    bool m_blocked = false;
};
