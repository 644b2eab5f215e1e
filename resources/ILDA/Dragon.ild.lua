-- A dragon beats its wings, lashes its tail, draws breath and spits fire.
-- Its spine from the head to the tip of the tail: x, y, girth, and how much it sways.
local spine = {{0.24, 0.2, 0.065, 0}, {0.14, 0.06, 0.07, 0}, {0.1, -0.12, 0.1, 0}, {-0.02, -0.26, 0.15, 0},
    {-0.24, -0.33, 0.12, 0.01}, {-0.42, -0.44, 0.07, 0.03}, {-0.56, -0.54, 0.048, 0.06}, {-0.7, -0.54, 0.032, 0.09},
    {-0.79, -0.44, 0.016, 0.12}}

-- On its way down, from a stroke of 1 to -1, a wing swings towards the audience and so looks shorter.
local function wing(x, y, stroke, hasFingers)
    push()
    move(x, y)
    turn(8 * (1 - stroke))
    scale(1.04 - 0.08 * stroke, 0.7 + 0.32 * stroke)
    blob {0.04, 0, 0.04, 0, 0.1, 0.56, 0.1, 0.56, -0.12, 0.82, -0.46, 0.95, -0.46, 0.95, -0.42, 0.7, -0.66, 0.56,
        -0.66, 0.56, -0.48, 0.4, -0.6, 0.2, -0.6, 0.2, -0.36, 0.16, -0.24, 0, -0.24, 0}
    if hasFingers then line {-0.66, 0.56, 0.1, 0.56, -0.6, 0.2} end
    pop()
end

local function flame(length, beat)
    local function lick(i) return 0.025 * sin(tau * (2 * beat + i / 3)) end
    push()
    move(0.2, -0.05)
    scale(length)
    color(yellow, 0, 0, red, 0.4, 0)
    blob {0, 0, 0, 0, 0.2, 0.06, 0.38, 0.17 + lick(0), 0.38, 0.17 + lick(0), 0.33, 0.05, 0.5, lick(1), 0.5, lick(1),
        0.33, -0.06, 0.38, -0.19 + lick(2), 0.38, -0.19 + lick(2), 0.2, -0.08}
    pop()
end

local function head(jaw)
    color(yellow)
    blob {-0.01, 0.09, -0.01, 0.09, -0.1, 0.2, -0.24, 0.24, -0.24, 0.24, -0.14, 0.15, -0.08, 0.03, -0.08, 0.03}
    color(green)
    blob {-0.09, 0.02, -0.02, 0.11, 0.09, 0.1, 0.16, 0.05, 0.26, 0.055, 0.29, -0.01, 0.29, -0.01, 0.07, -0.03, 0.07,
        -0.03, 0.25, -0.04 - jaw, 0.25, -0.04 - jaw, 0.2, -0.08 - jaw, 0.04, -0.11, -0.06, -0.07}
    color(red)
    line {0.03, 0.06, 0.1, 0.035}
end

return {beats = 8, framesPerBeat = 15, draw = function(beat)
    local stroke = cos(tau * beat / 2)
    local breath = ease(2, 3.2, beat) - ease(3.2, 3.6, beat)
    local fire = ease(3.3, 3.8, beat) - ease(6.2, 7, beat)
    local reach = -0.07 * breath + 0.02 * fire
    push()
    move(-0.02, -0.04 - 0.06 * stroke)

    color(violet)
    wing(0.05, -0.06, cos(tau * (beat - 0.15) / 2))

    local limbs, x, y, r = {}, nil, nil, nil
    for i, joint in ipairs(spine) do
        local nx = joint[1] + reach * max(0, (3 - i) / 2)
        local ny = joint[2] + joint[4] * sin(tau * (beat / 2 - i / 8))
        if x then table.move({x, y, r, nx, ny, joint[3]}, 1, 6, #limbs + 1, limbs) end
        x, y, r = nx, ny, joint[3]
    end
    local dangle = 0.03 * stroke
    local legs = {0.06, -0.32, 0.05, 0.14, -0.48, 0.028, 0.14, -0.48, 0.028, 0.25, -0.46 + dangle, 0.018,
        -0.24, -0.38, 0.085, -0.14, -0.56, 0.04, -0.14, -0.56, 0.04, -0.26, -0.68 + dangle, 0.022,
        -0.26, -0.68 + dangle, 0.022, -0.19, -0.75 + dangle, 0.016}
    table.move(legs, 1, #legs, #limbs + 1, limbs)
    color(green)
    body(limbs, 0.015)
    color(yellow)
    shape {x - 0.075, y - 0.03, x - 0.1, y + 0.16, x + 0.065, y + 0.05}

    color(magenta)
    wing(-0.04, -0.18, stroke, true)

    move(spine[1][1] + reach, spine[1][2])
    turn(22 * breath - 8 * fire)
    if fire > 0.1 then flame(fire, beat) end
    head(0.11 * fire)
    pop()
end}
