-- A paper cross folds into a cube, the cube looks round and opens again.
local space = require "space"

local half = 0.3
local tones = {cyan, magenta, yellow, lime, orange, azure}

-- Turns a point about an edge of the floor face: way is its direction, away from the middle.
local function hinge(p, wayX, wayZ, angle)
    local along = p[1] * wayX + p[3] * wayZ - half
    local c, s = cos(angle), sin(angle)
    local out, up = along * c - p[2] * s, along * s + p[2] * c
    local side = {p[1] - (along + half) * wayX, p[3] - (along + half) * wayZ}
    return {side[1] + (out + half) * wayX, up, side[2] + (out + half) * wayZ}
end

return {beats = 8, framesPerBeat = 20, draw = function(beat)
    local fold = math.pi / 2 * (ease(0.5, 3, beat) - ease(6, 7.8, beat))
    local h = half
    local function square(x, z) return {{x - h, 0, z - h}, {x + h, 0, z - h}, {x + h, 0, z + h}, {x - h, 0, z + h}} end
    local faces = {{tones[1], table.unpack(square(0, 0))}}
    for i, way in ipairs {{1, 0}, {0, 1}, {-1, 0}, {0, -1}} do
        local face = {tones[i + 1]}
        for _, p in ipairs(square(2 * h * way[1], 2 * h * way[2])) do face[#face + 1] = hinge(p, way[1], way[2],
            fold) end
        faces[#faces + 1] = face
    end
    -- The lid hangs on the first side: it folds against that one, then both against the floor.
    local lid = {tones[6]}
    for _, p in ipairs(square(4 * h, 0)) do
        local q = hinge({p[1] - 2 * h, p[2], p[3]}, 1, 0, fold)
        lid[#lid + 1] = hinge({q[1] + 2 * h, q[2], q[3]}, 1, 0, fold)
    end
    faces[#faces + 1] = lid
    local isOpen = 1 - fold / (math.pi / 2)
    local turn = space.turned(35 + 360 * ease(2.5, 7, beat), lerp(28, 62, isOpen), 0)
    local hop = 0.25 * sin(math.pi * clamp((beat - 3.2) / 1.2, 0, 1))
    local size = lerp(1.45, 0.78, ease(0, 0.55, isOpen))
    space.draw(faces, function(x, y, z)
        return turn((x - half * isOpen) * size, (y - half * (1 - isOpen)) * size + hop, z * size)
    end, 0.07)
end}
