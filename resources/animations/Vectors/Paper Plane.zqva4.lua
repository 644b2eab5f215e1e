-- A paper plane swoops in circles and leaves its way behind it.
local space = require "space"

local size = 1.55

local function place(t)
    local a = tau * t
    return 0.44 * sin(a), 0.14 * sin(2 * a + 0.6) - 0.42 * cos(a), 0.6 * cos(a)
end
local function unit(x, y, z)
    local l = sqrt(x * x + y * y + z * z)
    return x / l, y / l, z / l
end

return {beats = 8, framesPerBeat = 20, draw = function(beat)
    local t = beat / 8 + 0.5
    local x, y, z = place(t)
    local ax, ay, az = place(t + 0.004)
    local fx, fy, fz = unit(ax - x, ay - y, az - z)
    -- It leans into the curve: up points to where the way bends.
    local bx, by, bz = place(t + 0.05)
    local cx, cy, cz = place(t - 0.05)
    local ux, uy, uz = unit((bx + cx - 2 * x) * 6, (by + cy - 2 * y) * 6 + 0.55, (bz + cz - 2 * z) * 6)
    local d = ux * fx + uy * fy + uz * fz
    ux, uy, uz = unit(ux - d * fx, uy - d * fy, uz - d * fz)
    local sx, sy, sz = fy * uz - fz * uy, fz * ux - fx * uz, fx * uy - fy * ux
    local function at(forward, side, up)
        return {x + size * (forward * fx + side * sx + up * ux), y + size * (forward * fy + side * sy + up * uy),
            z + size * (forward * fz + side * sz + up * uz)}
    end
    color(azure)
    local trail = {}
    for i = 9, 29 do
        local px, py, pz = place(t - i * 0.016)
        if i % 3 == 0 then trail = {} end
        trail[#trail + 1], trail[#trail + 2] = space.seen(px, py, pz)
        if i % 3 == 2 then curve(trail) end
    end
    local nose, keel, spine = at(0.34, 0, 0), at(-0.2, 0, -0.1), at(-0.22, 0, 0.03)
    space.draw({
        {white, nose, at(-0.24, 0.26, 0.07), at(-0.22, 0.03, 0.03)}, {white, nose, at(-0.24, -0.26, 0.07), at(-0.22,
            -0.03, 0.03)},
        {cyan, nose, keel, at(-0.22, 0.03, 0.03)}, {cyan, nose, keel, at(-0.22, -0.03, 0.03)},
    })
end}
