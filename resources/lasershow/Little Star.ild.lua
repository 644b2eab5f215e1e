-- A boy whistles to a star, and it answers. Then it falls, and he brings it home.
local song, figure, wardrobe, still = require "song", require "figure", require "wardrobe", require "still"

local ground = -0.82
local outfit = {top = red, legs = azure, head = orange, hat = wardrobe.cap(lime, true)}

-- A pose at a moment, with some changes.
local function at(beat, pose, changes)
    local key = {beat}
    for name, value in pairs(pose) do key[name] = value end
    for name, value in pairs(changes or {}) do key[name] = value end
    return key
end
local function act(beats, keys, facing, mirrored)
    return (figure.rehearse(beats, keys, {framesPerBeat = 3600 / moments.tempo, facing = facing,
        mirrored = mirrored, floor = ground, isSliding = true, build = {height = 0.74, head = 1.36, jaw = 1.4,
            neck = 0.7, trunk = 0.88, arm = 0.86, forearm = 0.86, thigh = 0.7, shin = 0.7}}))
end
local function hero(pose, x, y)
    push()
    move(x, y or 0)
    figure.draw(pose, outfit)
    pop()
end
-- Where something of a pose is seen.
local function placeOf(pose, joint, x, y)
    local px, py = figure.seen(pose[joint], 0)
    return px + x, py + (y or 0)
end

-- Poses, facing the audience's right
local idle = {armL = {12, 20, 20, 60}, armR = {12, 20, 20, 60}, legL = {5, 0, 3, -60}, legR = {5, 0, 3, -60}}
local gaze = {armL = {14, -20, 16, 40}, armR = {14, -20, 16, 40}, nod = -26, bow = -6}
local me = {armL = {14, 20, 20, 60}, armR = {40, 60, 110, 150}, nod = -12, cock = 8}
local whistle = {armL = {30, 60, 140, 130}, armR = {30, 60, 140, 130}, nod = -20, bow = -4}
local cheer = {armL = {150, 10, 165, 10}, armR = {150, 10, 165, 10}, nod = -22, legL = {10, 0, 6, 0},
    legR = {10, 0, 6, 0}}
local reach = {armL = {100, 80, 115, 80}, armR = {110, 80, 125, 80}, legR = {26, 90, 6, -90}, legL = {18, -90, 26,
    -90}, bow = 12, nod = -20}
local crouch = {armL = {40, 80, 60, 90}, armR = {40, 80, 60, 90}, legL = {80, 70, 30, -90}, legR = {60, 90, 50, -90},
    bow = 34, nod = 12}
local hold = {armL = {34, 80, 88, 110}, armR = {34, 80, 88, 110}, nod = 14}
local throw = {armL = {150, 80, 165, 80}, armR = {150, 80, 165, 80}, nod = -30, bow = -8, lift = 0.05}
local walking = {
    {0, legR = {25, 90, 18, 90}, legL = {18, -90, 32, -90}, armR = {24, -90, 14, -60}, armL = {24, 90, 40, 90}},
    {0.5, legR = {3, 90, 5, -90}, legL = {20, 90, 44, -90}, armR = {4, 0, 14, 90}, armL = {4, 0, 14, 90}},
}

-- The star has a face; `mood` runs from 1, happy, to -1, and its eyes from 0, shut, to 1.
local function star(x, y, size, tone, mood, eyes, tilt, squash)
    push()
    move(x, y)
    turn(tilt or 0)
    scale(size * (1 + 0.5 * (squash or 0)), size * (1 - (squash or 0)))
    color(tone)
    blob(still.star(0, 0, 5, 1, 0.6))
    color(white)
    for side = -1, 1, 2 do
        if eyes > 0.15 then
            line {side * 0.2, 0.1 - 0.16 * eyes, side * 0.2, 0.1 + 0.16 * eyes}
        else
            line {side * 0.2 - 0.1, 0.08, side * 0.2 + 0.1, 0.08}
        end
    end
    if mood < -0.9 then
        circle(0, -0.27, 0.1)
    else
        curve {-0.22, -0.2, 0, -0.22 - 0.17 * mood, 0.22, -0.2}
    end
    pop()
end

-- Short rays round the star when it sings.
local function rays(x, y, from, to, count, angle)
    if to - from < 0.02 then return end
    for i = 0, count - 1 do
        local a = tau * i / count + (angle or 0)
        line {x + from * sin(a), y + from * cos(a), x + to * sin(a), y + to * cos(a)}
    end
end

local far = {{-0.72, 0.66}, {0.88, 0.8}}
local function sky(shown, beat)
    color(azure)
    for i = 1, min(floor(shown), #far) do
        dot(far[i][1], far[i][2], 3 + floor(3 * wave(beat + i * 0.7, 2)))
    end
end
local function meadow(tone)
    color(tone or green)
    line {-1, ground - 0.01, 1, ground - 0.01}
end

-- What a voice sings flies from one to the other.
local function tunes(voice, x1, y1, x2, y2)
    for _, note in ipairs(song.notes(voice, -1.6, 0.001)) do
        local t = -note[1] / 1.6
        local x, y = lerp(x1, x2, t), lerp(y1, y2, t) + 0.18 * sin(math.pi * t)
        color(hue((note[3] % 12) / 12))
        line {x + 0.02, y, x - 0.02, y - 0.012, x - 0.015, y + 0.015, x + 0.02, y + 0.01, x + 0.02, y + 0.1,
            x + 0.06, y + 0.07}
    end
end

local homeX, homeY = 0.42, 0.5

-- He comes to the hill at night. One of the stars wakes up, and means him.
local arriving = act(1, walking, 66, true)
local wondering = act(16, {at(0, idle), at(6.5, idle), at(8, idle, {nod = -8}), at(9, gaze), at(11.5, gaze),
    at(12.1, gaze, {lift = 0.1}), at(12.6, idle, {look = 30}), at(13, me), at(14.5, me), at(15.5, idle, {nod = -10})},
    44)
local function night(beat)
    sky(beat, beat)
    meadow()
    local awake = ease(8, 8.6, beat)
    if awake > 0 then
        local sung = song.pulse("bell", 0.4) * (beat < 12 and 1 or 0.3)
        star(homeX, homeY + 0.03 * sung, 0.16 * spring((beat - 8) * 1.2) + 0.01, mix(yellow, white, sung), 1,
            beat < 8.7 and 0 or (beat % 4 > 3.8 and 0 or 1), 8 * sin(tau * beat / 4))
    else
        color(yellow)
        dot(homeX, homeY, 8 + floor(14 * song.pulse("bell", 0.6)))
    end
    if beat < 6 then
        hero(arriving(beat), lerp(-1.35, -0.42, beat / 6))
    else
        hero(wondering(beat), -0.42)
    end
end

-- It sings, he whistles back.
local answering = act(16, {at(0, gaze), at(2, gaze, {cock = 12}), at(3.5, gaze, {cock = -12}), at(4, whistle),
    at(4.7, whistle, {lift = 0.05}), at(5.5, whistle, {lean = 8}), at(7, whistle, {lean = -8}), at(8, gaze),
    at(10, gaze, {cock = 14, lean = 6}), at(11.5, gaze, {cock = -14, lean = -6}), at(12, whistle),
    at(13, whistle, {lift = 0.08}), at(14, whistle, {lean = -8}), at(15, cheer), at(15.6, cheer, {lift = 0.15})}, 44)
local function talk(beat)
    sky(6, beat)
    meadow()
    local sung = song.pulse("bell", 0.35)
    local listens = beat % 8 >= 4
    local pose = answering(beat)
    local hx, hy = placeOf(pose, "head", -0.42)
    tunes("bell", homeX - 0.15, homeY - 0.1, hx + 0.1, hy + 0.1)
    tunes("flute", hx + 0.15, hy, homeX - 0.1, homeY - 0.1)
    star(homeX, homeY + 0.05 * sung, 0.2 * (1 + 0.15 * sung), mix(yellow, white, sung), 1, beat % 4 > 3.8 and 0 or 1,
        listens and 14 * sin(tau * beat / 2) or 8 * sin(tau * beat / 4), -0.1 * sung)
    hero(pose, -0.42)
end

-- They dance under its light, and the floor changes colour with each beat.
local dancing = act(4, {
    {0, legL = {14, 40, 20, -80}, legR = {14, 40, 20, -80}, armL = {46, 50, 128, 110}, armR = {46, -20, 100, 60},
        bow = 12, lean = 10, tilt = 7},
    {0.5, legL = {34, 10, 14, 0}, legR = {6, 20, 2, -90}, armL = {80, 0, 150, 20}, armR = {80, 10, 150, 20}, lean = -4,
        lift = 0.05},
    {1, legL = {30, 40, 32, -60}, legR = {26, 20, 26, -50}, armL = {40, -30, 92, 50}, armR = {52, 60, 134, 120},
        bow = 14, lean = -14, tilt = -10, cock = -10},
    {1.5, legL = {6, 0, 0, 0}, legR = {34, 10, 14, 0}, armL = {80, 0, 150, 20}, armR = {80, 10, 150, 20}, lean = 4,
        lift = 0.05},
    {2, legL = {14, 40, 20, -80}, legR = {14, 40, 20, -80}, armL = {150, 10, 165, 10}, armR = {30, 20, 40, 40},
        lean = 10},
    {2.5, legL = {10, 0, 0, 0}, legR = {10, 0, 0, 0}, armL = {90, 0, 90, 0}, armR = {90, 0, 90, 0}, lift = 0.12},
    {3, legL = {14, 40, 20, -80}, legR = {14, 40, 20, -80}, armL = {30, 20, 40, 40}, armR = {150, 10, 165, 10},
        lean = -10},
    {3.5, legL = {10, 0, 0, 0}, legR = {10, 0, 0, 0}, armL = {150, 0, 160, 0}, armR = {150, 0, 160, 0}, lift = 0.16},
})
local function dance(beat)
    local strike = song.pulse("kick", 0.3)
    local x = 0.55 * sin(tau * beat / 8)
    local y = 0.66 + 0.08 * cos(tau * beat / 4) + 0.06 * strike
    local tone = hue(song.count("kick") * 0.13)
    color(tone)
    circle(0, ground, 0.62 + 0.08 * strike, 0.12)
    color(yellow, x, y, tone, 0, ground)
    line {x - 0.1, y - 0.15, -0.6, ground + 0.02}
    line {x + 0.1, y - 0.15, 0.6, ground + 0.02}
    star(x, y, 0.2, yellow, 1, beat % 4 > 3.7 and 0 or 1, -22 * cos(tau * beat / 2), 0.12 * strike)
    hero(dancing(beat), 0)
end

-- It grows dizzy, loses its hold and falls behind the hills.
local losing = act(8, {at(0, gaze), at(1.5, gaze, {lift = 0.03}), at(2.6, gaze), at(3.4, reach), at(5.5, reach),
    at(6, reach, {lift = 0.08}), at(6.5, idle)}, 50)
local function fall(beat)
    if beat >= 7 then return end -- darkness
    local struck = beat - 6
    meadow(struck > 0 and mix(green, 0, struck) or green)
    if beat < 6 then
        local t = clamp((beat - 3) / 3, 0, 1) ^ 1.5
        local shake = beat < 3 and 0.012 * (1 + beat) * sin(50 * beat) or 0
        local x, y = lerp(0.25, 0.9, t) + shake, lerp(0.62, ground, t)
        if t > 0.02 then
            color(orange, x, y, 0, x - 0.5, y + 0.9)
            for side = -1, 1 do
                line {x + side * 0.08, y + 0.1, x + side * 0.05 - 0.45 * min(1, 4 * t), y + 0.1 + 0.9 * min(1, 4 * t)}
            end
        end
        star(x, y, 0.18, mix(yellow, azure, beat / 6), -1, 1, beat < 3 and 20 * sin(9 * beat) or -300 * t)
    else
        color(mix(white, red, struck * 2))
        for i = -2, 2 do
            local a = i * 0.5 - 0.2
            local near, out = 0.7 * struck, 0.15 + 1.0 * struck
            line {0.9 + near * sin(a), ground + near * cos(a), 0.9 + out * sin(a), ground + out * cos(a)}
        end
    end
    hero(losing(beat), -0.42)
end

-- He runs after it, over stock and stone.
local run = {
    {0, legR = {46, 90, 10, 90}, legL = {30, -90, 70, -90}, armR = {50, -90, 40, 90}, armL = {50, 90, 120, 90},
        bow = 16},
    {0.25, legR = {8, 90, 10, -90}, legL = {20, 90, 90, -90}, armR = {20, -90, 60, 90}, armL = {20, 90, 100, 90},
        bow = 14, lift = 0.03},
    {0.5, legL = {46, 90, 10, 90}, legR = {30, -90, 70, -90}, armL = {50, -90, 40, 90}, armR = {50, 90, 120, 90},
        bow = 16},
    {0.75, legL = {8, 90, 10, -90}, legR = {20, 90, 90, -90}, armL = {20, -90, 60, 90}, armR = {20, 90, 100, 90},
        bow = 14, lift = 0.03},
}
local running = act(1, run, 68)
local leaping = act(1, {at(0, {armL = {120, 80, 130, 80}, armR = {120, 80, 130, 80}, legR = {84, 90, 60, 90},
    legL = {70,
    -90, 80, -90}, bow = 10})}, 68)
local stopping = act(4, {at(0, {armL = {90, 30, 100, 40}, armR = {90, 30, 100, 40}, legR = {44, 90, 40, 90},
    legL = {10, 90,
    40, -90}, bow = -18}), at(0.8, gaze, {nod = 10}), at(3, idle, {nod = 18})}, 60)
local function search(beat)
    local way = min(beat, 13.2)
    -- Hills pass far away, and its glow shows him where.
    color(blue)
    local hills = {}
    for i = 0, 8 do
        local x = -1 + i * 0.25
        hills[#hills + 1], hills[#hills + 2] = x, -0.18 + 0.13 * sin(3 * x + way * 0.7) + 0.05 * sin(7 * x + way * 1.6)
    end
    curve(hills)
    color(mix(mix(yellow, azure, wave(beat, 1)), 0, ease(9, 11, beat)))
    rays(0.78, lerp(0.12, -0.2, beat / 11), 0.06, 0.13 + 0.05 * song.pulse("kick"), 5)
    meadow()
    -- A stump, a stone and a hedgehog.
    for i, note in ipairs(song.notes("tom", -20, 20)) do
        local x = -0.2 + (note[1] + 0.5) * 0.55
        if abs(x) < 1.1 and note[1] + beat > 0 and note[1] + beat < 12 then
            local kind = floor((note[1] + beat) / 4) % 3
            if kind == 0 then
                color(orange)
                shape {x - 0.1, ground, x - 0.08, ground + 0.2, x + 0.08, ground + 0.2, x + 0.1, ground}
                circle(x, ground + 0.2, 0.08, 0.025)
            elseif kind == 1 then
                color(violet)
                blob {x - 0.16, ground, x - 0.16, ground, x - 0.1, ground + 0.17, x + 0.06, ground + 0.2, x + 0.16,
                    ground,
                    x + 0.16, ground}
            else
                color(pink)
                local spikes = {x + 0.17, ground}
                for k = 0, 8 do
                    local a, r = math.rad(20 + 20 * k), k % 2 == 0 and 0.19 or 0.13
                    spikes[#spikes + 1], spikes[#spikes + 2] = x + r * cos(a), ground + r * sin(a)
                end
                shape(spikes)
                dot(x + 0.12, ground + 0.05, 5)
            end
        end
    end
    local lying = 0.36 + (13.2 - way) * 0.55
    if lying < 1.2 then star(lying, ground + 0.13, 0.15, blue, -0.6, 0, -18) end
    local air = song.since("tom")
    if beat >= 13 then
        hero(stopping(min(beat - 13, 3)), -0.2 + 0.08 * ease(13, 13.6, beat))
    elseif air < 1 then
        hero(leaping(0), -0.2, 0.36 * sin(math.pi * air))
    else
        hero(running(beat), -0.2)
    end
end

-- There it lies, pale. He throws it back to the sky: it comes down. He throws harder: it comes down on his head.
local helping = act(16, {at(0, idle, {nod = 18}), at(1, crouch), at(2.6, crouch, {cock = 10}), at(3.3, hold),
    at(3.8, hold, {bow = 14, legL = {30, 60, 40, -90}, legR = {30, 60, 40, -90}}), at(4.1, throw), at(5.2, gaze),
    at(6.6, gaze), at(7.1, idle, {nod = 22, lift = 0.05}), at(7.5, crouch), at(7.9, crouch, {bow = 40}), at(8.15,
        throw, {lift = 0.16}),
    at(9, gaze), at(9.8, idle, {cock = 14}), at(10.7, idle, {look = 30}), at(11.1, crouch, {bow = 6, nod = 20}),
    at(11.8, idle, {cock = 12}), at(12.4, hold), at(13.4, hold, {cock = 14, nod = 20}), at(15, hold, {cock = -10,
    nod = 16})}, 40)
local function found(beat)
    meadow(mix(green, blue, beat < 12 and 0.3 or 0.9))
    local pose = helping(beat)
    local x = -0.12
    local hx, hy = placeOf(pose, "handR", x)
    local top = select(2, placeOf(pose, "head", x))
    local lying, lyingY = 0.36, ground + 0.13
    local sx, sy, tilt, mood, eyes, tone = lying, lyingY, -18, -0.6, 0, blue
    if beat < 3.1 then
        eyes = song.since("bell") < 1.5 and 0.6 or 0
        tone = mix(blue, yellow, 0.7 * song.pulse("bell", 0.6))
    elseif beat < 4.1 then
        local t = ease(3.1, 3.5, beat)
        sx, sy, tilt, eyes = lerp(lying, hx + 0.08, t), lerp(lyingY, hy + 0.08, t), -18 * (1 - t), 1
    elseif beat < 7 then
        local t = (beat - 4.1) / 2.9
        sx, sy, tilt, mood, eyes = lerp(hx, lying, t), lerp(0.1, lyingY, t) + 2.6 * t * (1 - t), 360 * t,
            t < 0.5 and 1 or -1, 1
        tone = mix(yellow, blue, t)
    elseif beat < 8.15 then
        local t = ease(7.5, 7.9, beat)
        sx, sy = lerp(lying, hx + 0.08, t), lerp(lyingY, hy + 0.08, t)
    elseif beat < 11 then
        local t = (beat - 8.15) / 2.85
        sx, sy, tilt, mood, eyes = x + 0.06, lerp(0.2, top + 0.28, t) + 5.2 * t * (1 - t), 720 * t,
            t < 0.5 and 1 or -1, 1
        tone = mix(yellow, blue, t)
    elseif beat < 12 then
        sx, sy, tilt, mood = x + 0.06, top + 0.3, 10 * sin(tau * beat * 2), 0
    else
        local t, glow = ease(12, 12.5, beat), ease(12.6, 15.5, beat)
        sx, sy, tilt = lerp(x + 0.06, hx + 0.04, t), lerp(top + 0.3, hy + 0.07, t), 0
        mood, eyes, tone = lerp(-0.5, 1, glow), glow > 0.3 and 1 or 0, mix(blue, yellow, glow)
        color(mix(0, orange, glow))
        rays(sx, sy, 0.2, 0.2 + 0.2 * glow * (0.7 + 0.3 * wave(beat, 0.5)), 8, beat / 3)
    end
    -- Where it struck, he sees stars too.
    if beat > 11 and beat < 12.2 then
        color(yellow)
        for i = 0, 2 do
            local a = tau * (i / 3 + beat)
            rays(sx + 0.3 * cos(a), sy + 0.06 * sin(a), 0, 0.035, 4)
        end
    end
    local isInFront = beat < 4.1 or beat > 7 and beat < 8.15 or beat >= 12
    if not isInFront and sy < 1.2 then star(sx, sy, 0.15, tone, mood, eyes, tilt) end
    hero(pose, x)
    if isInFront then star(sx, sy, 0.15, tone, mood, eyes, tilt) end
end

-- Two hearts beat in the dark.
local function heart(beat)
    local strike = song.pulse("boom", 0.22)
    if strike < 0.12 then return end
    push()
    scale(0.22 + 0.14 * strike + 0.04 * beat)
    color(mix(0, mix(red, yellow, beat / 4), strike * 1.5))
    loop {0, -1, 0, -1, -0.8, -0.1, -0.85, 0.5, -0.42, 0.78, 0, 0.4, 0, 0.4, 0.42, 0.78, 0.85, 0.5, 0.8, -0.1}
    pop()
end

-- It carries him up, past clouds, moon and planets, until its light fills the sky.
local hanging = act(4, {
    {0, armL = {168, 0, 172, 0}, armR = {168, 0, 172, 0}, legL = {20, 40, 40, -80}, legR = {10, 60, 30, -90},
        lean = 10, nod = -14},
    {1, armL = {168, 0, 172, 0}, armR = {168, 0, 172, 0}, legL = {30, 20, 20, 0}, legR = {30, 20, 20, 0}, nod = -14},
    {2, armL = {168, 0, 172, 0}, armR = {168, 0, 172, 0}, legR = {20, 40, 40, -80}, legL = {10, 60, 30, -90},
        lean = -10, nod = -14},
    {3, armL = {168, 0, 172, 0}, armR = {168, 0, 172, 0}, legL = {30, 20, 20, 0}, legR = {30, 20, 20, 0}, nod = -14},
})
local function cloud(x, y)
    color(azure)
    blob {x - 0.3, y, x - 0.3, y, x - 0.27, y + 0.12, x - 0.1, y + 0.2, x + 0.1, y + 0.17, x + 0.27, y + 0.1,
        x + 0.3, y, x + 0.3, y}
end
local function flight(beat, part)
    local strike = song.pulse("kick", 0.3)
    local wide = ease(14, 17, beat)
    local y = lerp(-0.5, 0.3, ease(0, 4, beat)) + 0.03 * sin(tau * beat / 4)
    local x = 0.12 * sin(tau * beat / 8)
    -- What they pass, each on its way down.
    local function passing(from, x_, draw)
        local py = 1.3 - (beat - from) * 0.42
        if py < 1.3 and py > -1.3 then draw(x_, py) end
    end
    for i, side in ipairs {-0.6, 0.62, -0.66} do passing(i * 2 - 2, side, cloud) end
    passing(6, 0.62, function(mx, my)
        color(white)
        blob {mx - 0.05, my + 0.26, mx - 0.05, my + 0.26, mx + 0.2, my + 0.12, mx + 0.2, my - 0.12, mx - 0.05,
            my - 0.26,
            mx - 0.05, my - 0.26, mx + 0.07, my - 0.1, mx + 0.07, my + 0.1}
    end)
    passing(9.5, -0.62, function(px, py)
        color(orange)
        ball(px, py, 0.17)
        color(magenta)
        push() move(px, py) turn(-18)
        curve {-0.17, 0.05, -0.3, 0, 0, -0.08, 0.3, 0, 0.17, 0.05}
        pop()
    end)
    -- Its light: short rays that the drum drives, then the whole sky, then one great star.
    local tone = hue(song.count("lead") * 0.09)
    color(mix(yellow, white, strike), x, y, tone, x, y + 1)
    if beat < 24 then
        rays(x, y, 0.34, lerp(0.42, 0.95, wide) + 0.12 * strike, 8, tau * beat / 32)
    end
    if wide > 0.5 and beat < 24 then
        color(tone)
        for i = 0, 2 do
            local a = tau * (i / 3 - beat / 16)
            local r = 0.74 + 0.08 * strike
            ring(still.star(x + r * cos(a), y + r * sin(a), 4, 0.08, 0.03))
        end
    end
    for i = 1, beat < 24 and 0 or 2 do
        color(hue(song.count("kick") * 0.11 + i * 0.4))
        push()
        move(x, y)
        turn((i == 1 and 1 or -1) * beat * 11.25)
        ring(still.star(0, 0, 5, (0.5 + 0.38 * i) * spring((beat - 24) * 1.5) * (1 + 0.08 * strike),
            (0.28 + 0.2 * i) * (1 - 0.1 * strike)))
        pop()
    end
    local pose = hanging(beat)
    local hx, hy = placeOf(pose, "handL", 0)
    hero(pose, x, y - 0.16 - hy)
    star(x, y, 0.25 * (1 + 0.1 * strike), yellow, 1, beat % 4 > 3.7 and 0 or 1, 8 * sin(tau * beat / 4))
end

-- A thread of light lets him down. He whistles good night, and it winks.
local parting = act(16, {at(0, {armL = {20, 0, 30, 30}, armR = {170, 0, 175, 0}, legL = {20, 30, 30, -60},
    legR = {14, 30, 20, -60}}),
    at(3.4, {armL = {40, 0, 50, 30}, armR = {170, 0, 175, 0}, legL = {10, 30, 10, -60}, legR = {24, 30, 30, -60}}),
    at(4.2, whistle), at(5.5, whistle, {lean = 8}), at(7, whistle, {lean = -8}), at(8, cheer, {armL = idle.armL}),
    at(8.7, cheer, {armL = idle.armL, armR = {130, 0, 110, 0}}), at(9.4, cheer, {armL = idle.armL}),
    at(10.1, cheer, {armL = idle.armL, armR = {130, 0, 110, 0}}), at(10.8, cheer, {armL = idle.armL}), at(12, gaze),
        at(15, gaze)}, 20)
local function home(beat)
    if beat >= 15.5 then return end
    local dusk = ease(13.2, 15, beat)
    sky(6, beat)
    meadow(mix(green, 0, dusk))
    local pose = parting(min(beat, 14.9))
    local t = ease(0, 3.6, beat)
    local x, y = lerp(homeX - 0.1, -0.3, t), 0.2 * (1 - t)
    local hx, hy = placeOf(pose, "handR", x, y)
    if beat < 5 then
        local left = ease(3.6, 5, beat)
        color(yellow, homeX, homeY, cyan, hx, hy)
        line {homeX, homeY, lerp(hx, homeX, left), lerp(hy, homeY, left)}
    end
    local head = select(2, placeOf(pose, "head", x, y))
    if beat < 12 then tunes("flute", x + 0.15, head, homeX - 0.1, homeY - 0.1) end
    local sung = song.pulse("bell", 0.5)
    star(homeX, homeY + 0.04 * sung, 0.2 * (1 + 0.15 * sung), mix(yellow, white, sung), 1,
        beat > 13 and beat < 13.8 and 0 or 1, 8 * sin(tau * beat / 4))
    if dusk < 0.6 then hero(pose, x, y) end
end

return song.show {night = night, talk = talk, dance = dance, fall = fall, search = search, found = found, heart = heart,
    flight = flight, home = home}
