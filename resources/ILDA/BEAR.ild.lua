-- A bear rubs its back on an apple tree. An apple comes down, which is better still. Few poses, each of them clear.
local ground, bark = -0.86, -0.3
local struck, munched, again = 30, 36, 45 -- of 48 poses

-- How far it stands up, -1 to 1, and how its face looks.
local function pose(k)
    if k < struck or k >= again then
        return {rise = ({-1, 0.4, 1})[k % 3 + 1], tilt = ({0, 14, 22})[k % 3 + 1], eye = "bliss", reach = k % 3 * 0.06}
    end
    if k == struck then return {rise = 0.2, tilt = 0, eye = "open", reach = 0} end
    if k == struck + 1 then return {rise = -1.7, tilt = -20, eye = "shut", reach = -0.12} end
    if k < munched then return {rise = -0.5, tilt = 34, eye = "open", jaw = 1, reach = 0.14} end
    local isFull = k < again - 2
    return {rise = isFull and -0.3 or 0, tilt = 2, eye = "bliss", cheek = isFull and 1 or 0,
        jaw = isFull and k % 2 * 0.35 or 0, reach = 0}
end

local function head(p)
    color(orange)
    ball(-0.13, 0.19, 0.08)
    local jaw, cheek = 0.15 * (p.jaw or 0), 0.03 * (p.cheek or 0)
    body({0, 0, 0.22, 0, 0, 0.22, 0.14, -0.03, 0.11, 0.27, -0.02, 0.07, 0.08, -0.09, 0.1 + cheek, 0.22 - jaw / 2,
        -0.1 - jaw, 0.05 + cheek}, 0.015)
    ball(0.03, 0.21, 0.075)
    color(white)
    if p.eye == "bliss" then curve {0.07, 0.06, 0.12, 0.11, 0.17, 0.06}
    elseif p.eye == "shut" then line {0.08, 0.11, 0.17, 0.06, 0.08, 0.02}
    else ball(0.12, 0.07, 0.035, 0.047) end
    color(red)
    ball(0.33, 0.01, 0.04, 0.032)
    if jaw < 0.05 then curve {0.3, -0.08, 0.22, -0.11, 0.13, -0.05} end
end

return {beats = 16, framesPerBeat = 3, draw = function(beat)
    local k = floor(beat * 3 + 0.5)
    local p = pose(k)
    local isRubbing = k < struck or k >= again
    local shake = isRubbing and 0.02 * p.rise or 0
    move(0.1, 0)
    color(violet)
    curve {bark - 0.36, ground, bark - 0.26, ground + 0.1, bark - 0.22, ground + 0.4, bark - 0.21 + shake, 0.6}
    curve {bark + 0.1, ground, bark + 0.02, ground + 0.1, bark, ground + 0.4, bark + shake, 0.6}
    color(green)
    push()
    move(-0.2 + 2 * shake, 0.76)
    turn(60 * shake)
    blob {-0.64, -0.04, -0.52, 0.13, -0.26, 0.14, -0.05, 0.2, 0.22, 0.15, 0.48, 0.16, 0.62, 0, 0.54, -0.15, 0.24, -0.12,
        0.02, -0.18, -0.24, -0.13, -0.48, -0.18}
    color(red)
    ball(-0.4, 0, 0.05)
    ball(-0.1, 0.03, 0.05)
    -- The ripe one swings more and more. When it has gone, the next one grows.
    local size = clamp((k + (k < struck and 48 or 0) - again + 1) / 11, 0, 1)
    local swing = k < struck and 0.05 * k / struck * (k % 2 * 2 - 1) or 0
    if size > 0.3 then ball(0.36 + swing, 0, 0.055 * size) end
    pop()

    local y = 0.08 * p.rise
    color(lime)
    line {-0.98, ground, bark - 0.36, ground}
    line {bark + 0.1, ground, 0.8, ground}
    if isRubbing then
        color(yellow)
        for i = -1, 1 do
            local mark = -0.18 + 0.17 * i - y
            line {bark - 0.15, mark, bark - 0.05, mark + 0.06 * p.rise}
        end
    end
    color(orange)
    body({0.16, -0.42 + y, 0.15, 0.36, -0.58 + y / 2, 0.11, 0.36, -0.58 + y / 2, 0.11, 0.32, ground + 0.08, 0.075, 0.32,
        ground + 0.07, 0.07, 0.46, ground + 0.055, 0.055}, 0.02)
    body({0.04, -0.28 + y, 0.33, 0, 0.1 + y, 0.25, 0, 0.1 + y, 0.25, 0.06, 0.3 + y, 0.17, 0.02, -0.45 + y, 0.18,
        0.17, -0.62 + y / 2, 0.12, 0.17, -0.62 + y / 2, 0.12, 0.1, ground + 0.08, 0.085, 0.1, ground + 0.07, 0.085,
        0.27, ground + 0.06, 0.06}, 0.03)
    push()
    move(0.08, 0.38 + y)
    turn(p.tilt)
    head(p)
    pop()
    color(orange)
    body({0.06, 0.02 + y, 0.09, 0.32, -0.12 + y, 0.075, 0.32, -0.12 + y, 0.075, 0.46, 0.02 + p.reach + y, 0.07}, 0.015,
        {0.04, 0.03 + y, 0.11})

    -- Down on the head, up once more, and into the mouth.
    local fall = ({{0.14, 0.69}, {0.12, 0.53}, {0.3, 0.86}, {0.46, 0.93}, {0.48, 0.74}, {0.4, 0.5}})[k - struck + 1]
    if fall then
        color(red)
        ball(fall[1], fall[2], 0.06)
    end
    if k == struck + 1 or k == struck + 2 then
        color(yellow)
        for i = 0, 4 do
            local a = math.rad(20 + 35 * i)
            local r = k == struck + 1 and 0.13 or 0.22
            line {0.1 + r * cos(a), 0.5 + r * sin(a), 0.1 + (r + 0.08) * cos(a), 0.5 + (r + 0.08) * sin(a)}
        end
    end
end}
