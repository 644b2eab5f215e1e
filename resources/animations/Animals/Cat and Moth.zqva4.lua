-- A cat stares at a moth until it lands on its nose. That can't end well; only the cat is hit.
local flight = track {16, {0, -0.62, 0.66}, {1.3, -0.1, 0.86}, {2.6, 0.55, 0.6}, {3.6, 0.68, 0.3}, {4.8, 0.3, 0.72},
    {5.8, 0.05, 0.5}, {6.6, 0, 0.1}, {9.6, 0, 0.1}, {9.95, 0.1, 0.5}, {10.8, 0.5, 0.74}, {12, 0.7, 0.5}, {13.4,
    0.1, 0.84}, {14.8, -0.6, 0.8}}
local landed, struck = 6.6, 9.8

-- Wings seen from behind: a large pair and a small one. They lie flat when they are still.
local function moth(x, y, tilt, open)
    push()
    move(x, y)
    turn(tilt)
    color(yellow)
    for _, side in ipairs {-1, 1} do
        push()
        scale(side * open, 1)
        blob {0, 0.01, 0, 0.01, 0.09, 0.12, 0.19, 0.13, 0.17, 0.03, 0.08, -0.01, 0.13, -0.07, 0.07, -0.12, 0, -0.05, 0,
            -0.05}
        pop()
    end
    color(white)
    for _, side in ipairs {-1, 1} do curve {0, 0.03, side * 0.012, 0.1, side * 0.05, 0.17} end
    pop()
end

local function eye(x, lookX, lookY, open, cross)
    color(lime)
    if open < 0.2 then
        curve {x - 0.07, 0.05, x, 0.02, x + 0.07, 0.05}
        return
    end
    ball(x, 0.05, 0.08, 0.085 * open)
    ball(x + clamp(lookX, -1, 1) * 0.04 - cross * 0.045 * (x > 0 and 1 or -1), 0.05 + clamp(lookY, -1, 1) * 0.04, 0.02,
        0.04 * open)
end

return {beats = 16, framesPerBeat = 15, draw = function(beat)
    local mx, my = flight(beat)
    local isSitting = beat > landed and beat < struck - 0.2
    local cross = ease(6.2, 6.8, beat) - ease(9.7, 9.9, beat) -- it squints at its nose
    -- The paw rises slowly, waits, and comes down at once.
    local paw = ease(7.4, 8.8, beat) - ease(10.6, 11.6, beat)
    local blow = ease(9.55, 9.75, beat) - ease(10.6, 11.4, beat)
    local hurt = beat > 9.75 and beat < 12.2
    local squash = 0.16 * (beat > 9.75 and math.exp(-2.2 * (beat - 9.75)) * cos(7 * (beat - 9.75)) or 0)
    local lookX, lookY = clamp(mx * 1.6, -1, 1), clamp((my - 0.25) * 2.2, -1, 1)

    color(magenta)
    -- The tail tells what is on its mind.
    local wag = (0.5 + 0.5 * cross) * sin(tau * beat / 2)
    local tail = {}
    for i = 0, 4 do
        local s = i / 4
        tail[#tail + 1] = 0.2 + 0.55 * s - 0.1 * s * s
        tail[#tail + 1] = -0.8 + 0.5 * s * s + 0.16 * s * s * sin(tau * beat / 2 - 2 * s) * (0.6 + 0.7 * cross)
    end
    local limbs = {}
    for i = 1, 7, 2 do
        for _, v in ipairs {tail[i], tail[i + 1], 0.04, tail[i + 2], tail[i + 3], 0.04} do limbs[#limbs + 1] = v end
    end
    body(limbs, 0.01)
    body({0, -0.58, 0.31, 0, -0.2, 0.19}, 0.1)
    for _, side in ipairs {-1, 1} do ball(side * 0.14, -0.84, 0.11, 0.06) end
    curve {0, -0.8, 0, -0.55}

    push()
    move(0.03 * lookX, 0.06 - 0.3 * abs(squash))
    turn(-9 * lookX * (1 - cross) + (hurt and 30 * squash or 0))
    scale(1 + squash, 1 - squash)
    color(magenta)
    local ear = hurt and -0.1 or 0.03 * cross
    blob {-0.3, 0.38 + ear, -0.3, 0.38 + ear, -0.13, 0.25, 0, 0.26, 0.13, 0.25, 0.3, 0.38 + ear, 0.3, 0.38 + ear, 0.34,
        0.06, 0.2, -0.17, 0, -0.22, -0.2, -0.17, -0.34, 0.06}
    local blink = beat > 3 and beat < 3.2 and 0.1 or 1
    for _, side in ipairs {-1, 1} do
        if hurt then
            color(lime)
            line {side * 0.18, 0.11, side * 0.08, 0.05, side * 0.18, -0.01}
        else
            eye(side * 0.145, lookX * (1 - cross), lerp(lookY, -0.6, cross), blink * (1 + 0.12 * cross), cross)
        end
    end
    color(pink)
    shape {-0.035, -0.05, 0.035, -0.05, 0, -0.09}
    color(white)
    for _, side in ipairs {-1, 1} do
        line {side * 0.15, -0.07, side * 0.42, -0.03}
        line {side * 0.15, -0.1, side * 0.42, -0.13}
    end
    pop()

    moth(mx, my, isSitting and 0 or 25 * sin(tau * beat / 4), isSitting and 0.32 + 0.1 * wave(beat, 1)
        or 0.25 + 0.75 * wave(beat, 0.4))
    if paw > 0.01 then
        color(magenta)
        local px, py = lerp(lerp(0.12, 0.56, paw), 0.04, blow), lerp(lerp(-0.7, 0.34, paw), 0.04, blow)
        body({0.12, -0.36, 0.06, lerp(0.2, 0.44, paw), -0.3, 0.06, lerp(0.2, 0.44, paw), -0.3, 0.06, px, py, 0.075}, 0.02,
            {0.1, -0.36, 0.1})
    end
    if beat > 9.75 and beat < 10.5 then
        color(white)
        for i = 0, 5 do
            local a, r = tau * (i + 0.5) / 6, 0.4 + 0.25 * ease(9.75, 10.5, beat)
            line {r * cos(a), 0.1 + r * sin(a), (r + 0.1) * cos(a), 0.1 + (r + 0.1) * sin(a)}
        end
    end
end}
