-- Somebody tiny walks on a rope as wide as the room. It is the string of the bass, and swings as each note sounds.
local song, figure, wardrobe = require "song", require "figure", require "wardrobe"

local outfit = {top = white, legs = white, head = yellow, face = false, hat = wardrobe.hat(red)}

local function act(beats, keys, options)
    options = options or {}
    options.framesPerBeat, options.floor, options.isSliding = 3600 / moments.tempo, 0, true
    options.build = {height = 0.27, head = 1.5, jaw = 1.5, foot = 1.2}
    return (figure.rehearse(beats, keys, options))
end
-- A step with every beat, the arms out for balance.
local walking = act(1, {
    {0, legR = {27, 90, 20, 90}, legL = {22, -90, 34, -90}, armL = {82, 10, 96, 10}, armR = {98, 10, 84, 10}, lean = 5},
    {0.5, legR = {3, 90, 5, -90}, legL = {24, 90, 52, -90}, armL = {94, 10, 84, 10}, armR = {86, 10, 98, 10}},
}, {mirrored = true, facing = 60})
local swaying = act(4, {
    {0, legL = {16, 40, 22, -70}, legR = {16, 40, 22, -70}, armL = {120, 0, 130, 0}, armR = {50, 0, 40, 0}, lean = 18},
    {1, legL = {8, 20, 10, -70}, legR = {8, 20, 10, -70}, armL = {88, 0, 92, 0}, armR = {88, 0, 92, 0}},
    {2, legL = {16, 40, 22, -70}, legR = {16, 40, 22, -70}, armL = {50, 0, 40, 0}, armR = {120, 0, 130, 0}, lean = -18},
    {3, legL = {8, 20, 10, -70}, legR = {8, 20, 10, -70}, armL = {88, 0, 92, 0}, armR = {88, 0, 92, 0}},
})
local falling = act(1, {{0, armL = {150, 10, 160, 0}, armR = {130, 10, 150, 0}, legL = {50, 20, 40, -50},
    legR = {60, 40, 30, 0}}, {0.5, armL = {130, 10, 150, 0}, armR = {150, 10, 160, 0}, legL = {60, 40, 30, 0},
    legR = {50, 20, 40, -50}}})
local surfing = act(2, {
    {0, legL = {36, 0, 10, 0}, legR = {36, 0, 10, 0}, armL = {100, 0, 110, 0}, armR = {80, 0, 70, 0}, lean = 12,
        bow = 8},
    {1, legL = {44, 0, 16, 0}, legR = {44, 0, 16, 0}, armL = {80, 0, 70, 0}, armR = {100, 0, 110, 0}, lean = -8,
        bow = 12},
}, {facing = 20})
local sitting = act(4, {
    {0, legL = {84, 80, 8, -60}, legR = {84, 80, 16, 60}, armL = {30, -40, 30, -20}, armR = {30, -40, 30, -20},
        nod = -16},
    {2, legL = {84, 80, 16, 60}, legR = {84, 80, 8, -60}, armL = {30, -40, 30, -20}, armR = {30, -40, 30, -20},
        nod = -16},
})
local function walker(pose, x, y, angle)
    push() move(x, y) turn(angle or 0) figure.draw(pose, outfit) pop()
end

-- The height of the string at x: low notes swing it in one arc, high ones in many. Two notes can sound at once.
local function string(x, strength)
    local y = 0
    for _, note in ipairs(song.notes("bass", -3, 0.001)) do
        local age, arcs = -note[1], clamp(floor((note[3] - 22) / 5), 1, 6)
        local fades = math.exp(-age * 1.4) * (1 - math.exp(-age * 14))
        y = y + strength / sqrt(arcs) * fades * sin(math.pi * arcs * (x + 1) / 2) * cos(tau * (1.1 + 0.25 * arcs) * age)
    end
    return clamp(y, -0.6, 0.6)
end
local function tone() return hue((song.key("bass") or 30) % 12 / 12) end
local function rope(y, strength, c1, c2)
    local points = {}
    for i = 0, 40 do
        local x = i / 20 - 1
        points[2 * i + 1], points[2 * i + 2] = x, y + string(x, strength)
    end
    color(c1 or mix(tone(), white, song.pulse("bass", 0.15)), -1, 0, c2 or tone(), 1, 0)
    curve(points)
end
local function slope(x, strength)
    return math.deg(math.atan(string(x + 0.03, strength) - string(x - 0.03, strength), 0.06))
end

-- A line, and what a single note does to it, and to him.
local function pluck(beat)
    rope(-0.2, 0.75)
    walker(swaying(beat), -0.6, -0.2 + string(-0.6, 0.75), 0.7 * slope(-0.6, 0.75))
end

local function walk(beat)
    local x = lerp(-0.6, -0.05, beat / 32)
    rope(-0.2, 0.3)
    walker(walking(beat), x, -0.2 + string(x, 0.3), 0.5 * slope(x, 0.3))
end

-- It sits on the other half and hops with its own notes.
local function sparrow(x, y, hop)
    push() move(x, y + 0.12 * hop)
    local flap = 0.1 * hop
    color(orange)
    line {0, 0.07, 0, 0}
    line {0.06, 0.07, 0.06, 0}
    line {-0.13, 0.27, -0.21, 0.23 + 0.03 * hop, -0.13, 0.21}
    color(cyan)
    line {0.1, 0.15, 0.25, 0.2 + flap, 0.22, 0.11 + flap, 0.1, 0.1}
    body({0.03, 0.14, 0.09, -0.08, 0.24, 0.06}, 0.06)
    curve {-0.02, 0.16, 0.04, 0.1 + 2 * flap, 0.11, 0.16 + 2.8 * flap, 0.08, 0.17}
    dot(-0.09, 0.25, 5)
    pop()
end
local function bird(beat)
    local x = -0.05 + 0.05 * sin(tau * beat / 8)
    local bx = lerp(1.2, 0.5, ease(0, 2, beat))
    rope(-0.2, 0.2)
    sparrow(bx, -0.2 + string(bx, 0.2) + 0.7 * (1 - ease(0, 2, beat)), song.pulse("bell", 0.4))
    walker(swaying(beat), x, -0.2 + string(x, 0.2), 0.5 * slope(x, 0.2))
    for _, voice in ipairs {"bell", "flute"} do
        local from = voice == "bell" and bx or x
        for _, note in ipairs(song.notes(voice, -1.5, 0.001)) do -- what they sing rises
            local age = -note[1]
            color(mix(voice == "bell" and cyan or yellow, 0, age / 1.6))
            dot(from + 0.1 * sin(3 * age + note[3]), 0.2 + 0.4 * age, 8)
        end
    end
end

local function storm(beat)
    local strength = 0.2 + 0.02 * beat
    local x = -0.05 - 0.03 * beat * sin(tau * beat / 4) / 4
    rope(-0.2, strength, mix(white, red, beat / 16), mix(azure, red, beat / 16))
    walker(swaying(beat * 2), x, -0.2 + string(x, strength), slope(x, strength) * 0.7)
    color(azure)
    for i = 0, 3 do -- gusts
        local t = (beat * 0.8 + i * 0.29) % 1
        local gx, gy = lerp(1.1, -1.1, t), 0.75 - 0.42 * i
        curve {gx, gy, gx + 0.15, gy + 0.03, gx + 0.3, gy}
    end
end

-- Both ends whip away. Then nobody sees anything, but him.
local function snap(beat)
    if beat < 1.2 then
        color(white)
        for side = -1, 1, 2 do
            local points = {}
            for i = 0, 12 do
                local t = i / 12
                points[2 * i + 1] = side * lerp(1, 0.1 + 0.9 * beat, t)
                points[2 * i + 2] = -0.2 - 0.5 * beat * t * t + 0.3 * beat * t * sin(9 * t - 12 * beat)
            end
            curve(points)
        end
    end
    walker(falling(beat), 0, -0.2 + 0.3 * beat - 0.14 * beat * beat, 30 * beat)
end
local function fall(beat)
    if beat > 3 then return end
    walker(falling(beat * 2), 0.1 * sin(5 * beat), 0.9 - 0.7 * beat, -100 * beat)
end

-- What the band plays goes through the whole room in waves, and he rides on them, each four bars in another way.
local function band(beat)
    local part = floor(beat / 16)
    local strike = song.pulse("kick", 0.4)
    local tall = 0.34 + 0.14 * strike
    local function wave_(x, line_)
        local run = tau * (x * (part == 1 and 1 or 0.6) - beat / 4) + line_ * 0.7
        if part == 2 then return 0.55 * sin(tau * beat / 8) * x + tall * 0.6 * cos(tau * (x - beat / 4) + line_) end
        return tall * sin(run) * (part == 1 and 0.7 or 1)
    end
    local shade = song.count("bass") * 0.06
    for line_ = 0, 3 do -- a bass has four strings
        local points = {}
        for i = 0, 24 do
            local x = i / 12 - 1
            points[2 * i + 1], points[2 * i + 2] = x, -0.05 - 0.17 * line_ + wave_(x, line_)
        end
        color(hue(shade + 0.13 * line_), -1, 0, hue(shade + 0.13 * line_ + 0.25), 1, 0)
        curve(points)
    end
    local x = 0.62 * sin(tau * beat / 16)
    local angle = math.deg(math.atan(wave_(x + 0.05, 0) - wave_(x - 0.05, 0), 0.1))
    walker(surfing(beat), x, -0.05 + wave_(x, 0) + 0.1 * song.pulse("brass", 0.5), angle)
end

-- The string is whole again. He sits on it, below the moon.
local function moon(beat)
    if beat >= 15.5 then return end
    rope(-0.2, 0.16, azure, violet)
    color(mix(yellow, 0, ease(13.5, 15, beat)))
    blob {0.5, 0.82, 0.5, 0.82, 0.72, 0.7, 0.72, 0.46, 0.5, 0.34, 0.5, 0.34, 0.6, 0.5, 0.6, 0.66}
    if beat < 13.5 then walker(sitting(beat), -0.05, -0.28 + string(-0.05, 0.16)) end
end

return song.show {pluck = pluck, walk = walk, bird = bird, storm = storm, snap = snap, fall = fall, band = band,
    moon = moon}
