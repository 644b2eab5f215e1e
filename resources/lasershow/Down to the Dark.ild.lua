-- A diver sinks until only points glow. Something huge opens an eye. Then all light at once: the surface.
local song, figure, scenery = require "song", require "figure", require "scenery"

local suit = {top = cyan, legs = cyan, head = yellow, face = false}

local function act(beats, keys, options)
    options = options or {}
    options.framesPerBeat, options.floor, options.isSliding = 3600 / moments.tempo, -0.35, true
    options.build = figure.build("slim", {height = 0.5, foot = 1.7, head = 1.25})
    return (figure.rehearse(beats, keys, options))
end
-- Legs that beat like fins; arms in front, or at the sides on the way up.
local function swimming(beats, arms)
    return act(beats, {
        {0, armL = arms, armR = arms, legL = {14, 90, 4, 90}, legR = {12, -90, 34, -90}},
        {beats / 2, armL = arms, armR = arms, legR = {14, 90, 4, 90}, legL = {12, -90, 34, -90}},
    }, {facing = 70})
end
local sinking, rising = swimming(2, {150, 80, 160, 80}), swimming(0.5, {170, 20, 176, 0})
local floating = act(4, {{0, armL = {70, 0, 100, 0}, armR = {70, 0, 100, 0}, smile = 1}, {2, armL = {84, 0, 120, 0},
    armR = {84, 0, 120, 0}, smile = 1}})

local function diver(pose, x, y, angle, outfit)
    push() move(x, y) turn(angle) figure.draw(pose, outfit or suit) pop()
end

-- What a voice strikes rises as a bubble.
local function bubbles(voice, x, y, beats)
    for _, note in ipairs(song.notes(voice, -beats, 0.001)) do
        local age = -note[1] / beats
        color(mix(white, blue, age))
        circle(x + 0.12 * sin(note[3] + 5 * age), y + (1 - y) * age, 0.03 + 0.05 * age)
    end
end

-- Nothing, then his lamp, and the first light on him.
local function lamp(x, y, angle, reach)
    push() move(x, y) turn(angle)
    color(yellow, 0, 0, 0, 0, -reach)
    line {-0.3 * reach, -reach, 0, 0, 0.3 * reach, -reach}
    pop()
end
local function dive(beat)
    local lit = ease(0, 0.4, beat)
    lamp(0, 0.2 - 0.03 * beat, 8 * sin(beat), 1.1 * lit * (0.8 + 0.2 * song.pulse("bell", 0.8)))
    local seen = ease(0.5, 1.8, beat)
    if seen == 0 then return end
    bubbles("bell", 0.1, 0.5 - 0.03 * beat, 3)
    local tone = mix(0, cyan, seen)
    diver(sinking(beat), 0, 0.5 - 0.03 * beat, 180, {top = tone, legs = tone, head = mix(0, yellow, seen), face = false})
end

-- The surface stays behind. Fish come to look, each deeper one has less colour.
local function sink(beat, part)
    local x, y = 0.15 * sin(tau * beat / 10), 0.26 - 0.25 * part
    color(mix(cyan, blue, part))
    local top = 0.55 + beat * 0.09
    if top < 1 then curve(scenery.sea(top, 0.04, 2, beat, 4)) end
    for i = 0, 2 do
        local passed = beat - 3 - 5 * i
        if passed > 0 and passed < 7 then
            local way = i % 2 * 2 - 1
            color(mix(({orange, pink, violet})[i + 1], blue, 0.5 * part))
            scenery.fish(-way * (1.3 - 0.4 * passed), -0.55 + 0.35 * i + 0.05 * passed, 0.16, way, beat)
        end
    end
    bubbles("bell", x, y, 4)
    lamp(x, y - 0.3, 10 * sin(beat), 0.75 * (1 - 0.6 * part))
    diver(sinking(beat), x, y, 180, {top = mix(cyan, blue, part), legs = mix(cyan, blue, part), head = yellow,
        face = false})
end

-- His lamp goes out. What lives here answers the bells, point by point, and what they draw is larger than he thinks.
local function glow(beat, part)
    local open = 1 - ease(17, 20, beat)
    local function place(i, age) -- from him to the lids of an eye, which close at last
        local x, way = 2 * (i * 0.618 % 1) - 1, 1 - math.exp(-1.2 * age)
        return 0.95 * x * way, ((i % 2 * 2 - 1) * 0.6 * (1 - x * x) + 0.05 * sin(beat + i)) * way * open
    end
    for _, note in ipairs(song.notes("bell", -20, 0.001)) do
        local age = -note[1]
        local x, y = place(floor(beat + note[1] + 0.5), age)
        local light = 0.6 * (1 - age / 20) + math.exp(-1.5 * age)
        color(mix(0, mix(cyan, violet, (note[3] % 7) / 7), light + 0.2))
        dot(x, y, 8 + floor(8 * math.exp(-2 * age)))
        if age < 1.2 then circle(x, y, 0.03 + 0.1 * age) end
    end
    if beat < 1.5 then lamp(0.1, -0.3, 10 * sin(9 * beat), 0.3 * (beat % 0.4 > 0.2 and 1 or 0.3)) end
end

-- As wide as the room.
local function eye(beat)
    local open = ease(0.5, 4, beat) * (1 - 0.9 * math.exp(-((beat - 7.5) / 0.25) ^ 2)) -- it blinks once
    local look = 0.25 * ease(4, 5, beat) - 0.5 * ease(5.5, 6.5, beat) + 0.25 * ease(8, 8.6, beat)
    local strike = song.pulse("boom", 0.8)
    local lid = 0.62 * open
    local function edge(side)
        local points = {}
        for i = 0, 16 do
            local x = i / 8 - 1
            points[2 * i + 1], points[2 * i + 2] = 0.97 * x, side * lid * (1 - x * x)
        end
        return points
    end
    color(mix(lime, white, strike))
    curve(edge(1))
    curve(edge(-1))
    if open < 0.3 then return end
    local r = min(0.48, lid * 0.9)
    color(mix(yellow, orange, wave(beat, 2)))
    circle(look, 0, r)
    for i = 0, 11 do -- the iris
        local a = tau * i / 12 + 0.05 * sin(beat)
        line {look + 0.55 * r * cos(a), 0.55 * r * sin(a), look + 0.85 * r * cos(a), 0.85 * r * sin(a)}
    end
    color(red)
    local slit = lerp(0.16, 0.05, ease(8, 9, beat)) -- it has seen him
    loop {look, 0.45 * r + 0.05, look + slit, 0, look, -0.45 * r - 0.05, look - slit, 0}
end

-- Up, past everything; the deep reaches after him and stays behind.
local function up(beat, part)
    local kick = song.pulse("kick", 0.25)
    for i = 0, 9 do -- what he passes
        local fall = (beat * (0.7 + 0.5 * part) + i * 0.37) % 1
        local x = 0.95 * sin(i * 2.1)
        color(mix(violet, cyan, part))
        line {x, 1 - 2 * fall, x, 1 - 2 * fall - 0.12 - 0.3 * part}
    end
    for side = -1, 1, 2 do -- arms of the deep
        local points, tall = {}, 1.3 * (1 - part) - 0.1
        for i = 0, 8 do
            local t = i / 8
            points[2 * i + 1] = side * (0.75 - 0.45 * t) + 0.1 * sin(tau * (t - beat / 2)) * t
            points[2 * i + 2] = -1 + tall * t
        end
        color(mix(lime, green, kick))
        if tall > 0.1 then curve(points) end
    end
    diver(rising(beat), 0.08 * sin(tau * beat / 4), lerp(-0.2, 0.2, part), 0, {top = mix(azure, white, part),
        legs = mix(azure, white, part), head = yellow, face = false})
end

-- The surface: waves through the whole room, the sun behind them, and him on top.
local function light(beat, part)
    local strike, crash = song.pulse("kick", 0.5), song.pulse("crash", 1.5)
    local tall = 0.13 + 0.05 * strike + 0.12 * crash
    local function swell(x, k) return -0.2 - 0.2 * k + tall * sin(tau * (x * 0.5 - (k % 2 * 2 - 1) * beat / 4) + k) end
    color(mix(yellow, white, crash))
    local sun = 0.34 + 0.04 * strike
    local arc = {}
    for i = 0, 12 do
        local a = math.pi * i / 12
        arc[2 * i + 1], arc[2 * i + 2] = sun * cos(a), 0.05 + sun * sin(a)
    end
    curve(arc)
    for i = 0, 8 do
        local a = math.pi * (i + 0.5) / 9
        local near, far = sun + 0.08, sun + 0.2 + 0.4 * crash + 0.12 * strike
        color(mix(yellow, orange, i % 2))
        line {near * cos(a), 0.05 + near * sin(a), far * cos(a), 0.05 + far * sin(a)}
    end
    local x = 0.5 * sin(tau * beat / 16)
    if part < 0.999 then
        push() move(x, swell(x, 0) + 0.2) scale(0.8)
        figure.draw(floating(beat), {top = red, legs = red, head = white})
        pop()
    end
    for k = 0, 3 do
        local points = {}
        for i = 0, 20 do
            points[2 * i + 1], points[2 * i + 2] = i / 10 - 1, swell(i / 10 - 1, k)
        end
        if k == 0 then
            local below = {table.unpack(points)}
            for _, value in ipairs {1, -1.1, -1, -1.1} do below[#below + 1] = value end
            cover(below)
        end
        local tone = hue(0.5 + 0.04 * k + 0.02 * song.count("lead"))
        color(mix(tone, white, 0.4 * crash), -1, 0, hue(0.6 + 0.05 * k), 1, 0)
        curve(points)
    end
end

-- One last wave runs through the room and takes the light along.
local function calm(beat)
    if beat >= 7 then return end
    local points = {}
    local at = lerp(-1.2, 1.4, beat / 7)
    for i = 0, 30 do
        local x = i / 15 - 1
        points[2 * i + 1], points[2 * i + 2] = x, -0.2 + 0.5 * math.exp(-12 * (x - at) ^ 2)
    end
    color(mix(cyan, 0, ease(5, 7, beat)), -1, 0, white, 1, 0)
    curve(points)
end

return song.show {dive = dive, sink = sink, glow = glow, eye = eye, up = up, light = light, calm = calm}
