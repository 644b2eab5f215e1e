-- A juggler in a dark room catches each note of the tune as a ball: one, three, seven, and at last the planets.
local song, figure, wardrobe = require "song", require "figure", require "wardrobe"

local Floor = -0.9
local outfit = {top = red, legs = azure, head = yellow, hat = wardrobe.hat(magenta)}

local function act(beats, keys, options)
    options = options or {}
    options.framesPerBeat, options.floor, options.isSliding = 3600 / moments.tempo, Floor, true
    options.build = figure.build("slim", {height = 0.46, head = 1.25, hand = 1.4})
    return (figure.rehearse(beats, keys, options))
end
-- One hand up while the other one throws; he bends his knees to it.
local up, down = {34, 50, 112, 80}, {26, 40, 78, 70}
local juggling = act(2, {
    {0, armL = down, armR = up, legL = {20, 50, 26, -80}, legR = {20, 50, 26, -80}, nod = -24, gaze = -0.5, tilt = 5},
    {0.5, armL = up, armR = down, legL = {8, 30, 8, -80}, legR = {8, 30, 8, -80}, nod = -24, gaze = 0.5, tilt = -5},
    {1, armL = down, armR = up, legL = {20, 50, 26, -80}, legR = {20, 50, 26, -80}, nod = -24, gaze = -0.5, tilt = 5},
    {1.5, armL = up, armR = down, legL = {8, 30, 8, -80}, legR = {8, 30, 8, -80}, nod = -24, gaze = 0.5, tilt = -5},
})
local turning = act(4, {
    {0, armL = down, armR = up, nod = -20},
    {1, turn = 90, armL = {60, -80, 60, -70}, armR = {130, 60, 140, 60}, legL = {40, 80, 40, -80}, nod = -10},
    {2, turn = 180, armL = up, armR = down, nod = -20},
    {3, turn = 270, armL = {130, 60, 140, 60}, armR = {60, -80, 60, -70}, legR = {40, 80, 40, -80}, nod = -10},
}, {spin = 360})

local function hand(side) return 0.19 * side, -0.5 end

-- Calls draw(ball, at) for each of `count` balls; at(shift) tells its place so many beats from now. A ball is caught with
-- one note, and back `count` notes later. Before the first one it falls out of the dark, after the last one it flies off.
local function balls(beat, length, count, lift, draw)
    local notes = song.notes("marimba", -beat - 1e-6, length - beat)
    for ball = 1, count do
        local last, next
        for i = ball, #notes, count do
            if notes[i][1] <= 0 then last = i elseif not next then next = i end
        end
        local function at(shift)
            local x, y = hand((last or next) % 2 * 2 - 1)
            if not last then
                local left = notes[next][1] - shift
                return x * (1 + left), y + 0.9 * left * left * left + 0.3 * left
            end
            local away = -notes[last][1] + shift
            if not next then return x * (1 + away), y + 1.1 * away end
            local toX = hand(next % 2 * 2 - 1)
            local flight = notes[next][1] - notes[last][1]
            local held = min(0.25, 0.3 * flight)
            if away < held then return x * (1 - 0.5 * away / held), y - 0.06 * sin(math.pi * away / held) end
            -- Out to his side, over the whole room, and in from the other one.
            local t = (away - held) / (flight - held)
            local wide, near = lift * min(0.55 + 0.15 * flight, 1), sin(math.pi * t) ^ 0.5
            local a = math.rad(lerp(-40, 220, t))
            local side = x > 0 and 1 or -1
            if toX * x > 0 then side = side * (1 - 2 * t) end -- back to the same hand
            return lerp(lerp(0.5 * x, toX, t), 0.82 * side * wide * cos(a), near),
                lerp(y, lerp(-0.5, 0.12, wide) + 0.76 * wide * sin(a), near)
        end
        if last or next and notes[next][1] < 2 then draw(ball, at) end
    end
end

local function tone(ball, count) return hue(ball / count + 0.02) end
local function comet(ball, count, at)
    local x, y = at(0)
    local tail = {x, y}
    for i = 1, 4 do tail[2 * i + 1], tail[2 * i + 2] = at(-0.11 * i) end
    color(tone(ball, count), x, y, mix(tone(ball, count), 0, 0.8), tail[9], tail[10])
    curve(tail)
    color(mix(tone(ball, count), white, 0.5))
    circle(x, y, 0.028)
end

local function stage(strike)
    color(mix(violet, white, strike))
    line {-0.45 - 0.1 * strike, Floor - 0.03, 0.45 + 0.1 * strike, Floor - 0.03}
end

local function juggle(length, count, moves, lift)
    return function(beat)
        stage(song.pulse("marimba", 0.2) * 0.5)
        figure.draw(moves(beat), outfit)
        balls(beat, length, count, lift, function(ball, at) comet(ball, count, at) end)
    end
end

-- They fall, one with each drum, and roll away.
local function drop(beat)
    stage(song.pulse("tom", 0.2))
    figure.draw(juggling(0.25), outfit)
    local fallen = 0
    for i, note in ipairs(song.notes("tom", -beat - 1e-6, 8 - beat)) do
        local age, side = -note[1], i % 2 * 2 - 1
        local x, y = side * (0.15 + 0.1 * i), 0.85
        color(tone(i, 7))
        if age > 0 then
            fallen = fallen + 1
            x, y = x + side * 0.35 * age, Floor + 0.25 * abs(cos(5 * age)) * math.exp(-age)
        else
            y = lerp(0.85, Floor, clamp(1 + age, 0, 1) ^ 2)
        end
        if abs(x) < 1 then dot(x, y, 12) end
    end
end

-- Darkness; one ball in his hand trembles, and grows bright.
local function roll(beat)
    if beat > 7.4 then return end
    local shake = 0.004 * beat * sin(40 * beat)
    color(mix(blue, white, beat / 7))
    circle(0.19 + shake, -0.5, 0.02 + 0.008 * beat)
    if beat > 4 then
        for i = 0, 5 do
            local a = tau * (i / 6 + beat / 8)
            local near, far = 0.12 + 0.01 * beat, 0.14 + 0.035 * beat
            line {0.19 + near * cos(a), -0.5 + near * sin(a), 0.19 + far * cos(a), -0.5 + far * sin(a)}
        end
    end
end

-- Planets fly the same way, and he himself stands on one.
local sizes = {0.07, 0.1, 0.13, 0.08, 0.18, 0.14, 0.11}
local tones = {orange, yellow, cyan, red, orange, yellow, azure}
local function planets(beat)
    local strike = song.pulse("kick", 0.25)
    color(lime)
    curve {-1, -1, -0.5, -0.92, 0, -0.89, 0.5, -0.92, 1, -1}
    figure.draw(juggling(beat), outfit)
    balls(beat, 48, 7, 1, function(ball, at)
        local x, y = at(0)
        local r = sizes[ball] * (1 + 0.25 * strike) * lerp(0.5, 1, ease(-0.6, 0, y))
        color(mix(tones[ball], white, 0.5 * strike))
        circle(x, y, r)
        if ball == 6 then -- with its ring
            push() move(x, y) turn(20)
            line {-1.8 * r, 0, 1.8 * r, 0}
            pop()
        elseif ball == 5 then
            line {x - 0.9 * r, y + 0.3 * r, x + 0.9 * r, y + 0.3 * r}
        end
    end)
end

-- He catches the last one in his hat, and bows.
local bowing = act(12, {
    {0, armL = up, armR = up, nod = -24}, {3.5, armL = {150, 10, 160, 10}, armR = {150, 10, 160, 10}, nod = -20},
    {4, armL = {70, 0, 90, 0}, armR = {70, 0, 90, 0}, smile = 1, open = 0.8},
    {6, armL = {70, 0, 90, 0}, armR = {70, 0, 90, 0}, smile = 1, open = 0.8},
    {7.2, armL = {50, 130, 80, 160}, armR = {80, -20, 90, 0}, bow = 70, nod = 20},
    {9, armL = {50, 130, 80, 160}, armR = {80, -20, 90, 0}, bow = 70, nod = 20}, {10.5, armL = {14, 20, 20, 40},
        armR = {14, 20, 20, 40}},
})
local function bow(beat)
    if beat > 11 then return end
    stage(song.pulse("boom", 0.4))
    figure.draw(bowing(beat), outfit)
    if beat < 4 then
        for ball = 1, 7 do
            local t = clamp(beat / 4 + ball / 14 - 0.5, 0, 1)
            if t < 1 then
                color(tone(ball, 7))
                dot((ball - 4) * 0.22 * (1 - t), lerp(0.95 - 0.04 * (ball - 4) ^ 2, -0.35, t ^ 2), 12)
            end
        end
    elseif song.since("boom") < 2 then
        -- All of them burst out of the hat.
        local age = song.since("boom")
        for ball = 1, 14 do
            local a = math.pi * (ball - 0.5) / 14
            local near, far = 1.1 * (1 - math.exp(-2 * age)), 1.1 * (1 - math.exp(-2 * age - 0.3))
            color(mix(tone(ball, 14), 0, age / 2))
            line {near * cos(a), -0.2 + near * sin(a), far * cos(a), -0.2 + far * sin(a)}
        end
    end
end

return song.show {one = juggle(16, 1, juggling, 1.1), three = juggle(32, 3, juggling, 0.9),
    tricks = juggle(16, 3, turning, 1), seven = juggle(32, 7, juggling, 1), drop = drop, roll = roll,
    planets = planets, bow = bow}
