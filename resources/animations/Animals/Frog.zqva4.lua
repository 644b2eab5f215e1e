-- A frog catches a fly and leaps over to the next leaf.
local jumpStart, jumpEnd = 4.4, 5.6

local function leaf(x, dip)
    color(green)
    push()
    move(x, -0.62 - dip)
    ball(0, 0, 0.32, 0.07)
    line {0.02, 0.01, 0.2, 0.045}
    pop()
end

-- Sitting, or stretched by `flight`; it ducks before and after a leap.
local function frog(flight, crouch)
    local floor_ = -0.14 + 0.05 * crouch
    color(lime)
    ball(0.17, 0.215, 0.042)
    blob {-0.22, -0.06, -0.15, 0.07, 0, 0.15, 0.14, 0.2, 0.24, 0.17, 0.28, 0.11, 0.2, 0.03, 0.08, -0.06, -0.08, -0.11}
    curve {0.28, 0.11, 0.18, 0.085, 0.08, 0.11}
    ball(0.085, 0.205, 0.05)
    local kx, ky = lerp(-0.02, -0.27, flight), lerp(0, -0.1, flight)
    local ax, ay = lerp(-0.18, -0.38, flight), lerp(floor_ + 0.01, -0.18, flight)
    body({-0.16, -0.05, 0.07, kx, ky, 0.042, kx, ky, 0.036, ax, ay, 0.022, ax, ay, 0.018,
        ax + 0.18 * (1 - 1.4 * flight), ay - 0.02 - 0.06 * flight, 0.012}, 0.004)
    local hx, hy = lerp(0.13, 0.26, flight), lerp(floor_, -0.06, flight)
    body({0.1, 0.01, 0.026, hx, hy, 0.016, hx, hy, 0.016, hx + 0.07, hy - 0.005, 0.012}, 0.01, {0.1, 0.03, 0.035})
    color(yellow)
    circle(0.097, 0.208, 0.018)
end

return {beats = 8, framesPerBeat = 20, draw = function(beat)
    local t = clamp((beat - jumpStart) / (jumpEnd - jumpStart), 0, 1)
    -- The picture follows the frog, so that the leaf it reaches is the first one again.
    local pan = ease(4.1, 6.2, beat) * 1.1
    local x, y = -0.5 + 1.1 * t - pan, -0.46 + 0.36 * 4 * t * (1 - t)
    local crouch = ease(3.7, 4.3, beat) * (t > 0 and 0 or 1) + math.exp(-6 * max(beat - jumpEnd,
        0)) * (t == 1 and 1 or 0)
    local isFlying = t > 0 and t < 1
    local flight = sin(math.pi * t)
    local lean = isFlying and 35 * (1 - 2 * t) or 0

    push()
    move(0.54, 0.62)
    scale(1.75)
    color(azure)
    for i = 0, 1 do
        local line = {}
        for k = 0, 5 do
            line[#line + 1] = -0.87 + 0.226 * k
            line[#line + 1] = -0.8 - 0.06 * i + 0.012 * sin(tau * (k / 2.5 + beat / 8 * (i + 1)) + i)
        end
        curve(line)
    end
    local dip = 0.05 * math.exp(-2.5 * max(beat - jumpEnd, 0)) * (t == 1 and cos(5 * (beat - jumpEnd)) or 0)
    leaf(-0.5 - pan, t > 0 and t < 0.4 and 0.03 or 0)
    leaf(0.6 - pan, dip)
    leaf(1.7 - pan, 0)

    -- The fly circles until the tongue has it.
    local tongue = ease(2.3, 2.45, beat) - ease(2.6, 2.8, beat)
    local fx, fy = 0.1 + 0.06 * sin(tau * beat * 0.75), -0.04 + 0.05 * cos(tau * beat)
    push()
    move(x, y - 0.05 * crouch - dip)
    turn(lean)
    frog(flight, crouch)
    pop()
    if tongue > 0 then
        color(red)
        curve {x + 0.25, y + 0.1, lerp(x + 0.25, fx, tongue * 0.5), lerp(y + 0.1, fy, tongue * 0.5) - 0.02,
            lerp(x + 0.25, fx, tongue), lerp(y + 0.1, fy, tongue)}
    end
    if beat < 2.5 or beat > 6.5 then
        local enter = beat > 6.5 and 1 - ease(6.5, 8, beat) or 0
        local flyX, flyY = fx + enter * 0.9, fy + enter * 0.5
        color(magenta)
        ball(flyX, flyY, 0.02)
        local w = 0.02 + 0.03 * abs(sin(beat * 30))
        circle(flyX - 0.02, flyY + 0.035, 0.014, w)
        circle(flyX + 0.02, flyY + 0.035, 0.014, w)
    end
    pop()
end}
