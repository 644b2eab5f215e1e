-- Four-legged animals from the side, walking to the right.
--
-- A build has the trunk's places and radii, the legs' lengths and the gait: when each leg steps (parts of a stride), how
-- long it stands, how far it reaches and how high it lifts.

local M = {}

-- Joint between a and b for two bones; way is 1 or -1 for the side to which it points.
function M.bend(ax, ay, bx, by, first, second, way)
    local dx, dy = bx - ax, by - ay
    local distance = clamp(sqrt(dx * dx + dy * dy), abs(first - second) + 1e-3, first + second - 1e-3)
    local along = (first * first - second * second + distance * distance) / (2 * distance)
    local off = sqrt(max(first * first - along * along, 0)) * way
    local length = max(sqrt(dx * dx + dy * dy), 1e-6)
    dx, dy = dx / length, dy / length
    return ax + dx * along - dy * off, ay + dy * along + dx * off, ax + dx * distance, ay + dy * distance
end

-- Where a hoof or paw is at a part of its stride, against the place below its joint; second value: how much it swings.
function M.step(phase, gait)
    phase = phase % 1
    if phase < gait.stand then
        local t = phase / gait.stand
        return gait.reach * (0.5 - t), 0, 0
    end
    local t = (phase - gait.stand) / (1 - gait.stand)
    local swing = sin(math.pi * t)
    local s = t * t * (3 - 2 * t)
    return gait.reach * (s - 0.5), gait.lift * swing ^ 1.3, swing
end

-- Limbs of a leg from its joint to the ground. kind: 1 fore, -1 hind.
function M.leg(x, y, phase, b, gait, ground, kind)
    local dx, dy, swing = M.step(phase, gait)
    local fx, fy = x + dx + (kind > 0 and b.foreShift or b.hindShift or 0), ground + dy + b.ankleHeight
    local jx, jy, ex, ey = M.bend(x, y, fx, fy, b.upper, b.lower, kind > 0 and -1 or 1)
    -- The last bone hangs when the leg swings.
    local tx, ty = ex + lerp(b.paw, -b.paw * 0.4, swing), ey - lerp(b.ankleHeight * 0.7, b.ankleHeight * 1.3, swing)
    return {x, y, b.thick, jx, jy, b.knee, jx, jy, b.knee, ex, ey, b.ankle, ex, ey, b.ankle, tx, ty, b.sole}
end

return M
