-- Solid things in space: x to the right, y up, z towards the audience.

local M = {}

-- A turn about the axes, first y, then x, then z, in degrees; returns a function that turns a point.
function M.turned(yaw, pitch, roll)
    local cy, sy = cos(math.rad(yaw)), sin(math.rad(yaw))
    local cp, sp = cos(math.rad(pitch or 0)), sin(math.rad(pitch or 0))
    local cr, sr = cos(math.rad(roll or 0)), sin(math.rad(roll or 0))
    return function(x, y, z)
        x, z = x * cy + z * sy, z * cy - x * sy
        y, z = y * cp - z * sp, y * sp + z * cp
        return x * cr - y * sr, x * sr + y * cr, z
    end
end

-- Where a point appears, seen from a distance of 3.
function M.seen(x, y, z)
    local near = 3 / (3 - z)
    return x * near, y * near
end

-- Draws faces {color, {x, y, z}, ...} as solids, the nearest last. `place` moves every point first. The lines of faces
-- that share edges look cleaner with a little room between them: `inset` is its part of their size.
function M.draw(faces, place, inset)
    local ready = {}
    for _, face in ipairs(faces) do
        local depth, flat, inner, x, y = 0, {}, {}, 0, 0
        for i = 2, #face do
            local px, py, pz = table.unpack(face[i])
            if place then px, py, pz = place(px, py, pz) end
            depth = depth + pz / (#face - 1)
            px, py = M.seen(px, py, pz)
            flat[#flat + 1], flat[#flat + 2] = px, py
            x, y = x + px / (#face - 1), y + py / (#face - 1)
        end
        for i = 1, #flat, 2 do
            inner[i], inner[i + 1] = lerp(flat[i], x, inset or 0), lerp(flat[i + 1], y, inset or 0)
        end
        ready[#ready + 1] = {depth, face[1], flat, inner}
    end
    table.sort(ready, function(a, b) return a[1] < b[1] end)
    for _, face in ipairs(ready) do
        color(face[2])
        cover(face[3])
        ring(face[4])
    end
end

return M
