-- A small dragon breathes in and breathes fire: a little smoke. So it breathes in properly.
local breath = track {16, {0, 0}, {0.4, 0}, {2.2, 0.5}, {2.5, 0.5}, {2.8, 0}, {4.8, 0}, {5.3, 0.1}, {7, 1}, {7.5, 1.05},
    {7.8, 0.7}, {10.4, -0.1}, {11.4, 0}}
local puff, blaze, over = 2.6, 7.6, 10.5

local function flame(beat, power)
    for i, tint in ipairs {orange, yellow} do
        color(tint)
        local long, wide = power * (i == 1 and 1 or 0.62), power * (i == 1 and 1 or 0.5)
        local function lick(n) return 0.06 * sin(tau * (beat * 2.5 + n * 0.37)) end
        blob {0, 0.02, 0, 0.02, 0.3 * long, 0.13 * wide, 0.55 * long + lick(1), 0.34 * wide, 0.55 * long + lick(1),
            0.34 * wide, 0.52 * long, 0.17 * wide, 0.78 * long + lick(2), 0.16 * wide, 0.78 * long + lick(2),
            0.16 * wide, 0.6 * long, 0.02, 0.72 * long + lick(3), -0.13 * wide, 0.72 * long + lick(3), -0.13 * wide,
            0.48 * long, -0.12 * wide, 0.5 * long + lick(4), -0.3 * wide, 0.5 * long + lick(4), -0.3 * wide, 0.25 * long,
            -0.12 * wide, 0, -0.03, 0, -0.03}
    end
end

-- The mouth is at 0.3, -0.05.
local function head(jaw, eye, lookX)
    color(yellow)
    blob {-0.1, 0.13, -0.1, 0.13, -0.2, 0.24, -0.32, 0.28, -0.32, 0.28, -0.24, 0.16, -0.17, 0.06, -0.17, 0.06}
    color(green)
    if jaw > 0.02 then body({0, -0.05, 0.13, 0.22, -0.1 - jaw, 0.045}, 0.01) end
    body({0, 0, 0.2, 0.02, 0, 0.2, 0.05, 0, 0.12, 0.27, -0.02 + jaw * 0.3, 0.09}, 0.03)
    circle(0.3, 0.03 + jaw * 0.3, 0.018)
    if jaw <= 0.02 then curve {0.33, -0.05, 0.22, -0.07, 0.12, -0.03} end
    color(white)
    if eye == "shut" then
        line {0.01, 0.13, 0.1, 0.08, 0.01, 0.04}
    elseif eye == "proud" then
        curve {0, 0.07, 0.05, 0.12, 0.1, 0.07}
    else
        ball(0.05, 0.08, 0.055, 0.065)
        ball(0.05 + 0.025 * lookX, 0.08, 0.018, 0.028)
    end
end

return {beats = 16, framesPerBeat = 15, draw = function(beat)
    local air = breath(beat)
    local isBlazing = beat > blaze and beat < over
    local isPuffing = beat > puff and beat < puff + 0.6
    local shiver = (air > 0.85 or isBlazing) and 0.012 * sin(tau * beat * 3.5) or 0
    -- Fire pushes it back.
    local recoil = 0.06 * (ease(blaze, blaze + 0.4, beat) - ease(over, over + 1, beat))
    move(-0.05 - recoil + shiver, -0.04)

    color(magenta)
    push()
    move(-0.3, -0.02)
    scale(0.95)
    turn(-22 + 40 * max(air, 0) + 8 * sin(tau * beat / 2) + (isBlazing and 10 * sin(tau * beat * 2) or 0))
    shape {0.06, 0, -0.08, 0.46, -0.5, 0.5, -0.4, 0.32, -0.46, 0.17, -0.3, 0.13, -0.28, -0.02, -0.14, 0, 0, -0.12}
    line {-0.08, 0.46, -0.4, 0.32}
    line {-0.08, 0.46, -0.3, 0.13}
    pop()

    local belly = 0.28 + 0.18 * max(air, 0)
    local hx, hy = 0.06 - 0.16 * air + (isBlazing and 0.1 or 0), 0.42 + 0.06 * air - (isBlazing and 0.06 or 0)
    local wag = 0.05 * sin(tau * beat / 2)
    color(yellow)
    local tx, ty = -0.72, -0.4 + wag
    shape {tx - 0.03, ty - 0.02, tx - 0.13, ty + 0.08, tx - 0.02, ty + 0.2, tx + 0.08, ty + 0.06}
    color(green)
    body({-0.25, -0.38, belly, -0.22, -0.35, belly, -0.2, -0.2, 0.2, hx - 0.06, hy - 0.08, 0.12, -0.38, -0.6, 0.15,
        -0.62, -0.7, 0.07, -0.62, -0.7, 0.07, tx, ty, 0.03, -0.2, -0.66, 0.14, 0.06, -0.79, 0.07}, 0.04)
    color(lime)
    for i = 0, 2 do
        local y = -0.24 - 0.15 * i
        local edge = -0.235 + sqrt(max(belly * belly - (y + 0.365) ^ 2, 0))
        curve {edge - 0.02, y, edge - 0.1, y - 0.025, edge - 0.17, y - 0.01}
    end
    color(green)
    local arm = isBlazing and 0.12 or 0.06 * air
    body({-0.1, -0.12, 0.05, 0.08, -0.2 + arm, 0.04, 0.08, -0.2 + arm, 0.04, 0.17, -0.12 + 1.4 * arm, 0.035}, 0.01,
        {-0.13, -0.1, 0.07})

    push()
    move(hx, hy)
    turn(isBlazing and -4 + 4 * sin(tau * beat / 1.5) or 24 * air - (isPuffing and 10 or 0))
    local eye = (air > 0.3 and beat < over or isBlazing) and "shut" or beat > over + 0.7 and beat < 13.8 and "proud" or "open"
    local power = isBlazing and ease(blaze, blaze + 0.35, beat) * (1 - ease(over - 0.5, over, beat)) * 0.93 or 0
    if power > 0.05 then
        push()
        move(0.27, -0.07)
        turn(-4)
        flame(beat, power)
        pop()
    end
    head(isBlazing and 0.1 or isPuffing and 0.05 or 0, eye, 1)
    pop()

    -- The little smoke, and what the fire leaves behind.
    color(white)
    for i, start in ipairs {puff, over + 0.1, over + 0.8} do
        local t = (beat - start) / 2
        if t > 0 and t < 1 then
            local r = (i == 1 and 0.09 or 0.06) * min(1, 4 * t) * min(1, 4 * (1 - t))
            if r > 0.015 then
                circle(0.46 + 0.16 * t, 0.38 + 0.4 * t, r)
                if i == 1 then circle(0.5 + 0.3 * t, 0.33 + 0.28 * t, r * 0.6) end
            end
        end
    end
end}
