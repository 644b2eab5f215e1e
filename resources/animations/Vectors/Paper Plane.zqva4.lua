-- A sheet folds itself into a plane, flies at us, loops, lands, and unfolds again.
local space = require "space"

-- Its corners as {forward, aside, up}, flat and folded; the other half is a mirror image.
local sheet = {
    nose = {{0.4, 0, 0}, {0.42, 0, 0}},
    edge = {{0.16, 0.28, 0}, {0.08, 0.15, 0.04}}, -- where the corner's fold meets the side
    tip = {{-0.4, 0.28, 0}, {-0.3, 0.32, 0.08}},
    root = {{-0.4, 0.07, 0}, {-0.3, 0.035, 0.04}},
    keel = {{-0.4, 0, 0}, {-0.26, 0, -0.13}},
}

-- One after the other: the corners come in, the halves go up, the wings come down.
local function corner(name, side, folded)
    local flat, done = sheet[name][1], sheet[name][2]
    local t = ease(0.35, 1, folded)
    local up = 0.3 * sin(math.pi * t) * abs(flat[2]) / 0.28
    return {lerp(flat[1], done[1], t), side * lerp(flat[2], done[2], t) * (1 - 0.75 * sin(math.pi * t)),
        lerp(flat[3], done[3], t) + up}
end
local function flap(side, folded) -- the corner that turns over
    local t = ease(0, 0.4, folded)
    return {lerp(0.4, 0.16, t), side * lerp(0.28, 0.01, t), 0.16 * sin(math.pi * t)}
end

-- Place, and the way that it points: yaw from the right towards us, pitch, roll. It begins and ends on a table.
local flight = track({16, {0, 0, -0.05, 0.2, -90, 72, 0}, {3, 0, -0.05, 0.2, -90, 72, 0}, {4, 0.1, 0.2, -1.8, -90, 10, 0},
    {5, -0.8, 0.35, -2.6, -180, 0, 35}, {5.8, -0.5, 0.3, -2, -262, -6, 10}, {7, 0, 0.05, 1.7, -275, -4, 0},
    {8, 0.1, -0.5, -0.6, -360, 0, 0}, {8.6, 0.52, -0.05, -0.6, -360, 90, 0}, {9.2, 0.1, 0.42, -0.6, -360, 180, 0},
    {9.8, -0.32, -0.05, -0.6, -360, 270, 0}, {10.4, 0.1, -0.5, -0.6, -360, 360, 0},
    {11.4, 0.56, -0.1, -1, -330, 368, -30}, {12.4, 0.1, -0.2, -0.4, -430, 372, -10}, {13.2, 0, -0.05, 0.2, -450, 432, 0}},
    {[5] = -360, [6] = 360})

return {beats = 16, framesPerBeat = 24, draw = function(beat)
    local folded = ease(0, 3, beat) - ease(13.2, 15.8, beat)
    local x, y, z, yaw, pitch, roll = flight(beat)
    local function place(forward, aside, up)
        local size = 1.5
        local r = math.rad(roll)
        aside, up = aside * cos(r) - up * sin(r), up * cos(r) + aside * sin(r)
        local p = math.rad(pitch)
        forward, up = forward * cos(p) - up * sin(p), up * cos(p) + forward * sin(p)
        local w = math.rad(yaw)
        return x + size * (forward * cos(w) - aside * sin(w)), y + size * up,
            z + size * (aside * cos(w) + forward * sin(w))
    end
    if beat > 4.5 and beat < 12 then -- the way that it leaves behind
        local trail = {}
        for i = 3, 12 do
            local px, py, pz = flight(beat - 0.1 * i)
            trail[#trail + 1], trail[#trail + 2] = space.seen(px, py, pz)
        end
        color(azure)
        curve(trail)
    end
    local faces = {}
    for _, side in ipairs {-1, 1} do
        local function at(name) return corner(name, side, folded) end
        faces[#faces + 1] = {white, at "nose", at "edge", at "tip", at "root"}
        faces[#faces + 1] = {cyan, at "nose", at "root", at "keel"}
        if folded < 0.42 then faces[#faces + 1] = {azure, at "nose", at "edge", flap(side, folded)} end
    end
    space.draw(faces, place)
end}
