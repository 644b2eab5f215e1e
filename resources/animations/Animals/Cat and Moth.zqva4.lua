-- A cat watches a moth; in the end its paw can't keep still.
return {beats = 8, framesPerBeat = 20, draw = function(beat)
    local a = tau * beat / 8
    local mx, my = 0.62 * sin(2 * a), 0.62 + 0.16 * sin(4 * a + 0.8)
    local strike = ease(4.9, 5.3, beat) - ease(5.7, 6.4, beat)
    local lookX, lookY = clamp(mx, -0.5, 0.5), my - 0.35
    local tilt = -10 * sin(2 * a - 0.3)

    color(magenta)
    local tail = {}
    for i = 0, 6 do
        local s = i / 6
        tail[#tail + 1] = 0.2 + 0.5 * s + 0.02 * sin(a * 4)
        tail[#tail + 1] = -0.78 + 0.32 * s * s * (1 + 0.5 * sin(2 * a - 2 * s)) + 0.1 * s * s * s * sin(4 * a - 3 * s)
    end
    local limbs = {}
    for i = 1, 11, 2 do
        for _, v in ipairs {tail[i], tail[i + 1], 0.035, tail[i + 2], tail[i + 3], 0.035} do limbs[#limbs + 1] = v end
    end
    body(limbs, 0.01)
    body({0, -0.55, 0.27, 0, -0.15, 0.16}, 0.1)
    -- Hind paws, then fore legs; the right one strikes.
    ball(-0.2, -0.79, 0.1, 0.055)
    ball(0.2, -0.79, 0.1, 0.055)
    body({-0.07, -0.3, 0.05, -0.075, -0.76, 0.045, -0.075, -0.79, 0.045, -0.09, -0.79, 0.045}, 0.02, {-0.06, -0.26,
        0.11})
    local px, py = lerp(0.075, mx * 0.75, strike), lerp(-0.78, my - 0.2, strike)
    local ex, ey = lerp(0.072, 0.3, strike), lerp(-0.5, -0.12, strike)
    body({0.07, -0.3, 0.05, ex, ey, 0.046, ex, ey, 0.046, px, py, 0.05}, 0.02, {0.06, -0.26, 0.11})

    push()
    move(lookX * 0.08, 0.1 + 0.02 * lookY)
    turn(tilt)
    local ear = 0.02 * sin(8 * a) * (1 - strike)
    blob {-0.245, 0.3 + ear, -0.245, 0.3 + ear, -0.1, 0.2, 0, 0.205, 0.1, 0.2, 0.245, 0.3 - ear, 0.245, 0.3 - ear,
        0.27, 0.05, 0.17, -0.13, 0, -0.175,
        -0.17, -0.13, -0.27, 0.05}
    color(lime)
    for _, side in ipairs {-1, 1} do
        local blink = beat > 2.4 and beat < 2.6 and 0.15 or 1
        ball(side * 0.115, 0.045, 0.062, 0.058 * blink)
        if blink == 1 then
            ball(side * 0.115 + lookX * 0.055, 0.045 + lookY * 0.05, 0.017, 0.036)
        end
    end
    color(pink)
    shape {-0.028, -0.05, 0.028, -0.05, 0, -0.08}
    color(white)
    for _, side in ipairs {-1, 1} do
        line {side * 0.11, -0.065, side * 0.36, -0.035}
        line {side * 0.11, -0.09, side * 0.35, -0.12}
    end
    pop()

    color(yellow)
    local flap = abs(sin(a * 24))
    push()
    move(mx, my)
    turn(25 * cos(2 * a))
    for _, side in ipairs {-1, 1} do
        curve {0, 0.02, side * 0.1 * flap, 0.09, side * 0.12 * flap, 0.02, side * 0.02, -0.01, side * 0.08 * flap,
            -0.06, 0, -0.04}
    end
    pop()
end}
