#include "SoftOutline.h"

#include "zqClamp.h"
#include "zqRect.h"

#include <cstdint>
#include <unordered_map>

namespace {

constexpr float Cell = 0.02f; ///< finest detail
constexpr int Corners = 4;

float distanceTo(const Limb& limb, const zqVec2& p)
{
    const zqVec2 way = limb.to - limb.from;
    const zqVec2 reach = p - limb.from;
    const float square = way.x * way.x + way.y * way.y;
    const float t = square > 0 ? clamp01((reach.x * way.x + reach.y * way.y) / square) : 0;
    return p.distance(limb.from + way * t) - limb.fromRadius - (limb.toRadius - limb.fromRadius) * t;
}

/// Follows the line on which the distance to the body is 0, through the cells of a grid that it crosses.
class Tracer
{
public:
    Tracer(const std::vector<Limb>& limbs, float softness)
        : m_limbs(limbs)
        , m_softness(std::max(softness, 1e-4f))
    {
    }

    std::vector<std::vector<zqVec2>> trace()
    {
        zqRect box = around(m_limbs[0]);
        for (const Limb& limb : m_limbs)
            box = box.united(around(limb));
        int cells = 1;
        while (float(cells) * Cell < std::max(box.width(), box.height()))
            cells *= 2;
        m_origin = {box.left(), box.bottom()};
        search(0, 0, cells);
        return link();
    }

private:
    struct Step
    {
        zqVec2 start;
        uint32_t next;
    };

    zqRect around(const Limb& limb) const
    {
        const float margin = std::max(limb.fromRadius, limb.toRadius) + m_softness + 2 * Cell;
        return zqRect::fromCorners(
            {std::min(limb.from.x, limb.to.x) - margin, std::min(limb.from.y, limb.to.y) - margin},
            {std::max(limb.from.x, limb.to.x) + margin, std::max(limb.from.y, limb.to.y) + margin});
    }

    float distanceAt(const zqVec2& p) const
    {
        float distance = distanceTo(m_limbs[0], p);
        for (size_t i = 1; i < m_limbs.size(); ++i) {
            const float other = distanceTo(m_limbs[i], p);
            const float blend = std::max(m_softness - std::fabs(distance - other), 0.0f);
            distance = std::min(distance, other) - blend * blend / (4 * m_softness);
        }
        return distance;
    }

    zqVec2 place(int x, int y) const { return m_origin + zqVec2(float(x), float(y)) * Cell; }

    /// Looks only where the line can be.
    void search(int x, int y, int size)
    {
        if (size == 1)
            return cross(x, y);
        const float half = float(size) * Cell / 2;
        if (std::fabs(distanceAt(place(x, y) + zqVec2(half, half))) > half * 1.6f + m_softness)
            return;
        const int part = size / 2;
        for (const int dx : {0, part})
            for (const int dy : {0, part})
                search(x + dx, y + dy, part);
    }

    /// The name of one of a cell's edges, which its neighbour calls the same. Edge i follows corner i.
    static uint32_t edgeOf(int x, int y, int i)
    {
        const bool isUpright = i % 2 == 1;
        return uint32_t(x + (i == 1)) << 16 | uint32_t(y + (i == 2)) << 1 | uint32_t(isUpright);
    }

    void cross(int x, int y)
    {
        const zqVec2 corners[Corners] = {place(x, y), place(x + 1, y), place(x + 1, y + 1), place(x, y + 1)};
        float distances[Corners];
        for (int i = 0; i < Corners; ++i)
            distances[i] = distanceAt(corners[i]);
        const auto isInside = [&](int i) {
            return distances[i % Corners] < 0;
        };
        for (int i = 0; i < Corners; ++i) {
            if (!isInside(i) || isInside(i + 1))
                continue;
            int exit = i + 1;
            while (isInside(exit) || !isInside(exit + 1))
                ++exit;
            const float from = distances[i];
            const float to = distances[(i + 1) % Corners];
            const zqVec2 start = corners[i] + (corners[(i + 1) % Corners] - corners[i]) * (from / (from - to));
            m_steps[edgeOf(x, y, i)] = {start, edgeOf(x, y, exit % Corners)};
            m_order.push_back(edgeOf(x, y, i));
        }
    }

    std::vector<std::vector<zqVec2>> link()
    {
        std::vector<std::vector<zqVec2>> lines;
        for (const uint32_t first : m_order) {
            std::vector<zqVec2> line;
            for (auto step = m_steps.find(first); step != m_steps.end();) {
                line.push_back(step->second.start);
                const uint32_t next = step->second.next;
                m_steps.erase(step);
                step = m_steps.find(next);
            }
            if (line.size() > 3) {
                line.push_back(line.front());
                lines.push_back(std::move(line));
            }
        }
        return lines;
    }

    const std::vector<Limb>& m_limbs;
    float m_softness;
    zqVec2 m_origin;
    std::unordered_map<uint32_t, Step> m_steps; ///< by the edge where they start
    std::vector<uint32_t> m_order; ///< keeps the lines' order alike from frame to frame
};

} // namespace

std::vector<std::vector<zqVec2>> softOutline(const std::vector<Limb>& limbs, float softness)
{
    if (limbs.empty())
        return {};
    return Tracer(limbs, softness).trace();
}
