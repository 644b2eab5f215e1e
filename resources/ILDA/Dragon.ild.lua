-- A dragon winds its way through the air, beats its wings and breathes fire.
local function way(t)
    return 0.6 * sin(tau * t), 0.34 * sin(2 * tau * t) + 0.08 * cos(tau * t)
end
local girth = {0.07, 0.09, 0.105, 0.115, 0.115, 0.107, 0.095, 0.08, 0.064, 0.05, 0.036, 0.025, 0.014}

return {beats = 8, framesPerBeat = 15, draw = function(beat)
    local head = beat / 8
    local function at(i, off)
        local x, y = way(head - 0.033 * i)
        local nx, ny = way(head - 0.033 * i + 0.004)
        local length = max(sqrt((nx - x) ^ 2 + (ny - y) ^ 2), 1e-5)
        local dx, dy = (nx - x) / length, (ny - y) / length
        return x - dy * (off or 0), y + dx * (off or 0), dx, dy
    end
    local hx, hy, dx, dy = at(0)
    -- The back stays up, whichever way it flies.
    local up = dx >= 0 and 1 or -1

    local function wing(shade, late, size)
        local x, y, wx, wy = at(4)
        local f = sin(tau * (beat - late))
        color(shade)
        local tipX, tipY = x - 0.2 * wx, y + (0.16 + 0.36 * f) * size
        blob {x + 0.07 * wx, y + 0.07 * wy, x + 0.07 * wx, y + 0.07 * wy, x - 0.02 * wx, y + (0.2 + 0.16 * f) * size,
            tipX - 0.2 * wx, tipY + 0.1, tipX - 0.2 * wx, tipY + 0.1,
            x - 0.24 * wx, y + (0.1 + 0.2 * f) * size, x - 0.32 * wx, y + (0.1 + 0.12 * f) * size, x - 0.32 * wx,
                y + (0.1 + 0.12 * f) * size, x - 0.17 * wx, y + 0.06, x - 0.13 * wx, y - 0.02 * wy,
            x - 0.13 * wx, y - 0.02 * wy}
    end
    wing(violet, 0.06, 1.15)

    color(lime)
    local limbs = {}
    for i = 0, #girth - 2 do
        local x1, y1 = at(i)
        local x2, y2 = at(i + 1)
        for _, v in ipairs {x1, y1, girth[i + 1], x2, y2, girth[i + 2]} do limbs[#limbs + 1] = v end
    end
    body(limbs, 0.004)
    color(orange)
    for i = 2, 10, 2 do
        local ax, ay = at(i - 0.5, up * girth[i])
        local bx, by = at(i + 0.6, up * (girth[i] + 0.075))
        local cx, cy = at(i + 0.7, up * girth[i + 1])
        line {ax, ay, bx, by, cx, cy}
    end
    wing(magenta, 0, 1.3)

    -- Head, with the jaw open while there is fire.
    local fire = beat % 4 > 2.4 and sin(math.pi * (beat % 4 - 2.4) / 1.6) or 0
    push()
    move(hx, hy)
    scale(1.25)
    turn(math.deg(math.atan(dy, dx)))
    scale(1, up)
    if fire > 0.05 then
        color(red, 0.2, 0, yellow, 0.2 + 0.45 * fire, 0)
        local f = fire * (0.42 + 0.05 * sin(40 * beat))
        blob {0.21, 0, 0.21, 0, 0.25 + 0.5 * f, 0.09 * fire, 0.25 + f, 0.1 * fire, 0.25 + f, 0.1 * fire,
            0.25 + 0.8 * f, 0.01, 0.25 + 1.1 * f, -0.06 * fire,
            0.25 + 1.1 * f, -0.06 * fire, 0.25 + 0.5 * f, -0.09 * fire}
    end
    color(lime)
    blob {-0.05, 0.075, 0.06, 0.1, 0.14, 0.045, 0.24, 0.04, 0.24, 0.04, 0.23, 0.005, 0.23, 0.005, 0.08, -0.01, 0.08,
        -0.01, 0.2, -0.035 - 0.07 * fire, 0.2, -0.035 - 0.07 * fire,
        0.07, -0.07 - 0.03 * fire, -0.05, -0.06}
    color(orange)
    curve {0.0, 0.09, -0.07, 0.15, -0.15, 0.16}
    color(red)
    dot(0.07, 0.055, 6)
    pop()
end}
