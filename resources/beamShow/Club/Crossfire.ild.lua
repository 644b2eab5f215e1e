-- Two batteries fire across the room: left, right, both, and where the shots meet it flashes. They load for a dark beat,
-- then all guns go off at once.
local beams = require "beams"

-- {beat, side}; side 0 is both. Round by round faster.
local shots = {{0, 0}, {1, -1}, {2, 1}, {3, -1}, {4, 0}, {5, 1}, {6, -1}, {7, 1}, {8, 0}, {9, -1}, {9.5, 1}, {10, -1},
    {10.5, 1}, {11, 0}, {12, -1}, {12.5, 1}, {13, -1}, {13.5, 1}, {14, 0}}
local tones = {[-1] = {red, orange}, [1] = {azure, cyan}}

local function salvo(side, age, bar)
    local way = beams.throw(age * 0.45)
    local x = side * lerp(0.95, -0.8, way)
    local trail = 0.3 * (1 - way) + 0.02
    -- The fan opens in flight, or closes, or bends.
    local function height(t)
        if bar == 1 then return 0.7 * t * (1 - way) end
        if bar == 2 then return side * 0.4 * t + 0.5 * way * (t * t - 0.4) end
        return 0.75 * t * way
    end
    beams.fan(5, function(t) return clamp(x, trail - 0.95, 0.95 - trail), height(t) end,
        function(t) return mix(white, mix(tones[side][1], tones[side][2], abs(t)), 0.6 + age * 6) end,
        function(t) return trail, bar == 1 and side * 0.35 * trail * t or -side * 0.35 * trail * t end)
    if age < 0.2 then -- the muzzles
        color(tones[side][1])
        line {side * 0.95, -0.7, side * 0.95, 0.7}
    end
end

return {beats = 16, framesPerBeat = 15, beamPoints = 600, draw = function(beat)
    if beat >= 15 then return end
    local last
    for _, shot in ipairs(shots) do
        if shot[1] <= beat then last = shot end
    end
    local age = beat - last[1]
    for side = -1, 1, 2 do
        if last[2] == 0 or last[2] == side then salvo(side, age, floor(beat / 4)) end
    end
    if last[2] == 0 and age > 0.2 and age < 0.5 then
        color(white)
        line {0, -0.8, 0, 0.8}
    end
end}
