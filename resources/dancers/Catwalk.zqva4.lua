-- Six steps, once round, and a pose with a hand on the hip; then the same way back. The cameras flash on the beat.
local figure, wardrobe, scenery = require "figure", require "wardrobe", require "scenery"

local Facing = 40
local keys = {}
local function step(beat, front, back, swing, still)
    keys[#keys + 1] = {beat, turn = Facing, [front] = {21, 90, 13, 90}, [back] = {17, -90, 30, -90},
        [swing] = {28, 90, 44, 90}, [still] = {24, -90, 14, -70}, twist = front == "legR" and 14 or -14,
        tilt = front == "legR" and 7 or -7, look = -Facing / 2}
    keys[#keys + 1] = {beat + 0.5, turn = Facing, [front] = {3, 90, 5, -90}, [back] = {24, 90, 48, -90},
        [swing] = {6, 0, 22, 90}, [still] = {4, 0, 14, 90}, look = -Facing / 2}
end
for beat = 0, 5 do
    if beat % 2 == 0 then step(beat, "legR", "legL", "armL", "armR") else step(beat, "legL", "legR", "armR", "armL") end
end
keys[#keys + 1] = {6, turn = Facing, legL = {4, 0, 2, 0}, legR = {8, 60, 14, -80}, armL = {30, 0, 50, 30},
    armR = {30, 0, 50, 30}}
keys[#keys + 1] = {6.5, turn = 230, legL = {4, 0, 2, 0}, legR = {10, 60, 20, -80}, armL = {60, 0, 80, 0},
    armR = {60, 0, 80, 0}}
for _, beat in ipairs {7, 7.7} do
    keys[#keys + 1] = {beat, turn = 352, legL = {4, 0, 2, 0}, legR = {24, 20, 12, -20}, armL = {62, -10, 46, 150},
        armR = {128, -20, 238, 0}, tilt = 14, lean = -8, cock = 12, smile = 1, open = beat > 7 and 0.6 or 0}
end

local walk = {}
for half, way in ipairs {1, -1} do
    for _, key in ipairs(keys) do
        local pose = way == 1 and key or figure.mirror(key)
        walk[#walk + 1] = pose
        pose.turn = half == 1 and key.turn or 360 - key.turn
        if half == 2 then pose[1] = key[1] + 8 end
    end
end
local outfit = {build = figure.build("slim", {height = 0.94}), top = magenta, legs = pink, head = yellow,
    hair = wardrobe.longHair(orange), skirt = wardrobe.skirt(magenta, 0.22, 0.13)}
local at, length = figure.rehearse(16, walk, outfit)

return {beats = length, framesPerBeat = 24, bpm = 100, draw = function(beat)
    local j = at(beat)
    figure.draw(j, outfit)
    local age, number = beat % 1, floor(beat)
    if age > 0.3 then return end
    -- The cameras stand where she isn't; for the pose there are three.
    local size, side = 0.14 * (1 - age / 0.3), j.pelvis[1] > 0 and -1 or 1
    color(white)
    scenery.star(side * (0.85 - 0.2 * (number % 3)), 0.3 - 0.4 * (number % 2), size)
    if number % 8 == 7 then
        scenery.star(side * 0.3, 0.75, size)
        scenery.star(side * 0.8, 0.45, size)
    end
end}
