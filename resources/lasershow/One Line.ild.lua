-- A life from the cradle to the rocking chair, in a single stroke: the beam is never switched off within a picture.
local song, figure = require "song", require "figure"

local Ground = -0.72
local Places = 220 -- of the line, when one picture turns into the next

-- The line as it grows: a table of x, y, ...
local function go(path, ...)
    for _, value in ipairs {...} do path[#path + 1] = value end
    return path
end
local function arc(path, x, y, rx, ry, from, to)
    local steps = max(4, floor(abs(to - from) / 24))
    for i = 0, steps do
        local a = math.rad(lerp(from, to, i / steps))
        go(path, x + rx * cos(a), y + ry * sin(a))
    end
end
local function back(path)
    local result = {}
    for i = #path - 1, 1, -2 do go(result, path[i], path[i + 1]) end
    return result
end
local function append(path, other) return table.move(other, 1, #other, #path + 1, path) end

-- The same line with its points at equal distances.
local function even(path)
    local lengths, whole = {0}, 0
    for i = 3, #path, 2 do
        whole = whole + sqrt((path[i] - path[i - 2]) ^ 2 + (path[i + 1] - path[i - 1]) ^ 2)
        lengths[#lengths + 1] = whole
    end
    local result, k = {}, 1
    for i = 0, Places do
        local at = whole * i / Places
        while k < #lengths - 1 and lengths[k + 1] < at do k = k + 1 end
        local t = clamp((at - lengths[k]) / max(lengths[k + 1] - lengths[k], 1e-6), 0, 1)
        go(result, lerp(path[2 * k - 1], path[2 * k + 1], t), lerp(path[2 * k], path[2 * k + 2], t))
    end
    return result
end

-- People. The line comes in at their left foot and leaves by the right hand.
local function act(beats, keys, options)
    options.framesPerBeat, options.floor, options.isSliding = 3600 / moments.tempo, 0, true
    return (figure.rehearse(beats, keys, options))
end
local function person(j, x, size, way)
    local path = {}
    local function at(joint, dx, dy)
        local px, py = figure.seen(j[joint], 0)
        go(path, x + way * size * (px + (dx or 0)), Ground + size * (py + (dy or 0)))
    end
    at "toeL" at "ankleL" at "kneeL" at("pelvis", -0.02) at "kneeR" at "ankleR" at "toeR" at("ankleR", 0.03)
    at("kneeR", 0.03) at("pelvis", 0.03) at("waist", -0.02) at("shoulderL", 0.02, -0.02) at "elbowL" at "handL"
    at("elbowL", 0, 0.035) at "shoulderL" at("neck", -0.02)
    local hx, hy, r = figure.seen(j.head, j.build.head * 1.05)
    for i = 0, 9 do
        local a = tau * (i / 9 + 0.5)
        go(path, x + way * size * (hx + r * sin(a)), Ground + size * (hy + r * cos(a)))
    end
    at("neck", 0.02) at "shoulderR" at "elbowR" at "handR"
    return path
end

local rest = {legL = {8, 10, 4, -60}, legR = {8, 10, 4, -60}}
local function pose(beat, armL, armR, more)
    local key = {beat, armL = armL, armR = armR, legL = rest.legL, legR = rest.legR}
    for name, value in pairs(more or {}) do key[name] = value end
    return key
end

-- A cradle, and the rocking chair that stands on the same curve.
local function rocked(path, angle)
    local a = math.rad(angle)
    for i = 1, #path, 2 do
        local x, y = path[i] + 0.45 * sin(a), path[i + 1] - 0.9
        path[i], path[i + 1] = x * cos(a) - y * sin(a), x * sin(a) + y * cos(a) + 0.9 + Ground
    end
    return path
end
local function birth(beat)
    local path = {}
    arc(path, 0, 0.9, 0.9, 0.9, 234, 306) -- the rocker
    go(path, 0.42, 0.24, 0.62, 0.62, 0.56, 0.68)
    arc(path, 0.24, 0.62, 0.1, 0.06, 0, -180) -- the blanket
    arc(path, 0, 0.62, 0.14, 0.08, 0, 180)
    local breath = 0.012 * sin(tau * beat / 6)
    local strike = song.pulse("bell", 0.8)
    go(path, -0.02, 0.82 + 0.12 * strike, 0.04, 0.88 + 0.14 * strike, -0.05, 0.7) -- a hand that wants the star
    arc(path, -0.24, 0.74 + breath, 0.13, 0.13, -40, 320) -- a head
    go(path, -0.34, 0.6, -0.52, 0.62)
    arc(path, -0.36, 0.66, 0.28, 0.42, 180, 70) -- the hood
    local swing = 0.08 * sin(tau * beat / 3)
    go(path, -0.1, 1.42, 0.14, 1.46)
    for i = 0, 10 do -- it hangs over the cradle, and turns
        local a, r = tau * i / 10, i % 2 == 0 and 0.15 + 0.04 * strike or 0.07
        go(path, 0.14 + swing + r * sin(a) * cos(tau * beat / 12), 1.2 - 0.05 * strike + r * cos(a))
    end
    go(path, 0.14, 1.46, -0.12, 1.38)
    arc(path, -0.36, 0.66, 0.24, 0.36, 70, 180)
    go(path, -0.5, 0.26, -0.2, 0.2, 0.4, 0.22, 0.5, 0.18)
    rocked(path, 9 * sin(tau * beat / 6))
    return append(go({}, -1, Ground, -0.75, Ground), go(path, 0.72, Ground, 1, Ground))
end

local playing = act(6, {
    pose(0, {40, 0, 60, 30}, {120, 10, 140, 10}, {legL = {44, 80, 20, -60}, lift = 0.02}),
    pose(1.5, {90, 0, 120, 0}, {130, 10, 150, 10}, {lift = 0.16, legL = {30, 30, 40, -80}, legR = {30, 30, 40, -80}}),
    pose(3, {40, 0, 60, 30}, {120, 10, 140, 10}, {legR = {44, 80, 20, -60}, lift = 0.02}),
    pose(4.5, {90, 0, 120, 0}, {130, 10, 150, 10}, {lift = 0.16, legL = {30, 30, 40, -80}, legR = {30, 30, 40, -80}}),
}, {build = figure.builds.child})
local function child(beat)
    local x = -0.5 + 0.12 * sin(tau * beat / 12)
    local path = append({-1, Ground, x - 0.3, Ground}, person(playing(beat), x, 0.9, 1))
    -- The kite flies eights; its tail leaves the picture.
    local kx, ky = 0.42 + 0.2 * sin(tau * beat / 6), 0.46 + 0.2 * sin(tau * beat / 3)
    local hx, hy = path[#path - 1], path[#path]
    go(path, lerp(hx, kx, 0.5), lerp(hy, ky, 0.5) - 0.12, kx - 0.12, ky - 0.2)
    for _, p in ipairs {{-0.2, 0.1}, {0.12, 0.28}, {0.14, -0.08}, {-0.12, -0.2}, {0.12, 0.28}, {0.14, -0.08}, {-0.2, 0.1},
        {0.14, -0.08}} do
        go(path, kx + p[1], ky + p[2])
    end
    for i = 1, 7 do go(path, lerp(kx + 0.14, 1, i / 7), ky - 0.08 + 0.09 * sin(i * 1.8 - tau * beat / 1.5)) end
    return path
end

-- Two who see each other; what is between them turns into a heart.
local function standing(reach)
    return act(6, {pose(0, {30, 20, 50, 40}, {reach, 20, reach + 15, 20}, {lean = 5}),
        pose(3, {34, 20, 60, 40}, {reach + 12, 20, reach + 24, 20}, {lean = -5, lift = 0.03})}, {})
end
local asking = standing(62)
local function heart(path, x, y, size)
    for _, p in ipairs {{0, -1}, {-0.8, -0.1}, {-0.9, 0.5}, {-0.45, 0.8}, {0, 0.4}, {0.45, 0.8}, {0.9, 0.5}, {0.8, -0.1},
        {0, -1}} do
        go(path, x + size * p[1], y + size * p[2])
    end
end
local function couple(beat, apart, turn, between)
    local j = asking(beat)
    local near = cos(turn)
    local left = person(j, -apart * near, 0.82, near < 0 and -1 or 1)
    local right = person(asking(beat + 3), apart * near, 0.86, near < 0 and 1 or -1)
    local path = append({-1, Ground}, left)
    between(path, path[#path - 1], path[#path], right[#right - 1], right[#right])
    return go(append(path, back(right)), 1, Ground)
end
local function youth(beat)
    local size = 0.16 * ease(6, 14, beat) * (1 + 0.2 * song.pulse("shaker", 0.5))
    return couple(beat, lerp(0.68, 0.5, ease(0, 20, beat)), 0, function(path, x1, y1, x2, y2)
        if size > 0.02 then
            heart(path, (x1 + x2) / 2, lerp(y1, 0.42, ease(6, 20, beat)), size)
        else
            go(path, (x1 + x2) / 2, (y1 + y2) / 2 - 0.2 - 0.05 * sin(tau * beat / 3))
        end
    end)
end
-- They waltz: once round each other every two bars.
local function love(beat)
    return couple(beat, 0.4, tau * beat / 12, function(path, x1, y1, x2, y2)
        go(path, (x1 + x2) / 2, max(y1, y2) + 0.12)
    end)
end

-- A house grows over them, and later somebody small swings between their hands.
local up = {150, 0, 165, 0}
local swinging = act(3, {pose(0, up, up, {legL = {30, 90, 40, 90}, legR = {34, 90, 44, 90}}),
    pose(1.5, up, up, {legL = {30, -90, 60, -90}, legR = {26, -90, 56, -90}, lift = 0.1})},
    {build = figure.builds.child})
local function wedding(beat)
    return couple(beat, 0.56, 0, function(path, x1, y1, x2, y2)
        local grown = ease(0, 2, beat) * (1 + 0.04 * song.pulse("kick", 0.4))
        go(path, -0.26, lerp(y1, 0.38, grown), -0.46, lerp(y1, 0.36, grown), 0, lerp(y1, 0.86, grown))
        if beat < 12 then
            go(path, 0.14, lerp(y1, 0.7, grown), 0.14, lerp(y1, 0.9, grown), 0.24, lerp(y1, 0.9, grown), 0.24,
                lerp(y1, 0.6, grown)) -- the chimney
        end
        go(path, 0.46, lerp(y2, 0.36, grown), 0.26, lerp(y2, 0.38, grown))
        if beat < 12 then return end
        local small = person(swinging(beat), 0, 0.5, 1)
        for i = 2, #small, 2 do small[i] = small[i] + 0.12 + 0.1 * wave(beat, 3) end
        append(path, small)
    end)
end

-- The thread is straight, and trembles with each beat of a heart.
local function dark(beat)
    local path, strike = {-1, -0.1}, beat < 3 and song.pulse("boom", 0.5) or song.pulse("bell", 0.3)
    if beat >= 5.5 then strike = 0 end
    for i = 1, 39 do
        local x = i / 20 - 1
        go(path, x, -0.1 + 0.4 * strike * math.exp(-30 * x * x) * sin(22 * x + 1.5))
    end
    return go(path, 1, -0.1)
end

-- All that they have danced: the line runs round them in loops, more with every four bars.
local function dance(beat)
    local loops = 3 + min(floor(beat / 12), 3)
    local strike = song.pulse("kick", 0.6)
    local path = {-1, Ground}
    local j = asking(beat)
    local near = cos(tau * beat / 6)
    local pair = person(j, -0.2 * near, 0.56, near < 0 and -1 or 1)
    append(pair, back(person(asking(beat + 3), 0.2 * near, 0.6, near < 0 and 1 or -1)))
    for i = 2, #pair, 2 do pair[i] = pair[i] + 0.3 end -- they float in the middle
    append(path, pair)
    for i = 0, 24 * loops do
        local a = tau * (i / 24 / loops)
        local r = 0.74 + (0.18 + 0.05 * strike) * cos(a * loops * 2 + tau * beat / 12 * loops)
        go(path, 1.02 * r * sin(math.pi + a), 0.05 + 0.9 * r * cos(math.pi + a))
    end
    return go(path, 1, Ground)
end

-- Somebody old knits, and the wool is the line itself.
local function chair(beat)
    local path = {}
    arc(path, 0, 0.9, 0.9, 0.9, 232, 304)
    go(path, 0.34, 0.22, 0.36, 0.5, -0.24, 0.46, -0.3, 0.1, -0.24, 0.46, -0.44, 1.3, -0.36, 1.34, -0.3, 1.02)
    arc(path, -0.2, 1.2, 0.13, 0.14, 250, -110) -- a head
    arc(path, -0.3, 1.33, 0.06, 0.06, 0, 300) -- a bun
    go(path, -0.22, 1.0, -0.22, 0.6, 0.2, 0.6, 0.32, 0.2, 0.46, 0.2, 0.36, 0.24, 0.3, 0.64, -0.1, 0.7,
        -0.12, 0.92, 0.04, 0.74)
    local stitch = 0.03 * sin(tau * beat)
    go(path, 0.2, 0.84 + stitch, 0.3, 0.96 - stitch, 0.2, 0.84 + stitch)
    rocked(path, 6 * sin(tau * beat / 6))
    local left = 1 - ease(4, 23, beat) -- of the wool
    local bx, r = 0.74, 0.05 + 0.11 * left
    go(path, 0.5, Ground + 0.3, bx - r, Ground + r)
    for turn = 0, 2 do arc(path, bx, Ground + r, r * (1 - 0.3 * turn), r, 180 - 50 * turn, 520 - 50 * turn) end
    return append(go({}, -1, Ground, -0.7, Ground), go(path, bx, Ground, 1, Ground))
end

-- The stroke straightens, and grows short, until it is a single star that rises.
local function last(beat)
    local half = 1 - ease(3, 7, beat)
    local y = lerp(Ground, 0, ease(1, 4, beat)) + 0.25 * ease(6.5, 9.5, beat)
    local beatOfHeart = 0.3 * song.pulse("boom", 0.6)
    local path = {}
    for i = -20, 20 do
        local x = i / 20
        go(path, x * max(half, 0.012), y + beatOfHeart * math.exp(-30 * x * x) * sin(22 * x + 1.5))
    end
    return path
end

-- Each age with the colours of its line, from left to right.
local ages = {
    {birth, white, cyan}, {child, yellow, orange}, {youth, lime, cyan}, {love, pink, magenta}, {wedding, orange, yellow},
    {dark, blue, blue}, {dance}, {chair, azure, violet}, {last, white, white},
}
local names = {"birth", "child", "youth", "love", "wedding", "dark", "dance", "chair", "last"}
local scenes = {}
for i, age in ipairs(ages) do
    scenes[names[i]] = function(beat)
        if age[1] == last and beat >= 10 then return end
        local path, before = even(age[1](beat)), ages[i - 1]
        local length = age[1] == dance and 1 or 2 -- beats in which the last picture becomes this one
        if before and beat < length then
            local former, t = even(before[1](moments.sections[i - 1].beats + beat)), ease(0, length, beat)
            for k = 1, #path do path[k] = lerp(former[k], path[k], t) end
        elseif not before and beat < 5 then
            local shown = 2 * floor(Places * ease(0, 4.8, beat)) + 4 -- it draws itself
            for k = #path, shown + 1, -1 do path[k] = nil end
        end
        local shade = song.count(age[1] == dance and "kick" or "harp") * 0.07
        color(age[2] or hue(shade), -0.8, 0, age[3] or hue(shade + 0.4), 0.8, 0)
        line(path)
    end
end
return song.show(scenes)
