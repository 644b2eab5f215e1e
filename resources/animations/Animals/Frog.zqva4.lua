-- A frog catches a fly that is stronger than it looks.
local size = 1.35 -- of the frog
local mouthX, mouthY = 0.04, -0.31 -- while it sits
local shot, lifted, eaten, landed = 3.5, 4.4, 9.4, 10.9
local fly = track {16, {0, 0.9, 0.56}, {0.9, 0.62, 0.5}, {1.6, 0.3, 0.74}, {2.3, 0.74, 0.72}, {3.1, 0.52, 0.4},
    {4.3, 0.52, 0.4}, {5.3, 0.5, 0.66}, {6.6, -0.16, 0.71}, {7.9, 0.44, 0.66}, {9, 0.08, 0.71}, {10, 0.06, 0.71}, {11,
    1.3, 0.8}, {14.8, 1.3, 0.7}}

-- With its mouth at 0, 0. `stretch` is 0 for sitting and 1 for legs that hang; `duck` flattens it.
local function frog(stretch, duck, lookX, lookY, isBlinking)
    push()
    scale(size)
    move(-0.28, -0.11)
    local ground = -0.14 + 0.06 * duck
    color(lime)
    ball(0.18, 0.225, 0.052)
    blob {-0.22, -0.06, -0.15, 0.07, 0, 0.15, 0.14, 0.2, 0.24, 0.17, 0.28, 0.11, 0.2, 0.03, 0.08, -0.06, -0.08, -0.11}
    curve {0.28, 0.11, 0.18, 0.075, 0.08, 0.12}
    local kx, ky = lerp(-0.02, -0.26, stretch), lerp(0, -0.13, stretch)
    local ax, ay = lerp(-0.18, -0.4, stretch), lerp(ground + 0.01, -0.1, stretch)
    body({-0.16, -0.05, 0.07, kx, ky, 0.042, kx, ky, 0.036, ax, ay, 0.022, ax, ay, 0.018,
        ax + 0.18 * (1 - 1.5 * stretch), ay - 0.02 - 0.06 * stretch, 0.014}, 0.004)
    local hx, hy = lerp(0.13, 0.02, stretch), lerp(ground, -0.16, stretch)
    body({0.1, 0.01, 0.026, hx, hy, 0.018, hx, hy, 0.018, hx + 0.07, hy - 0.005, 0.014}, 0.01, {0.1, 0.03, 0.035})
    ball(0.08, 0.215, 0.062)
    color(yellow)
    if isBlinking then
        curve {0.04, 0.215, 0.08, 0.195, 0.12, 0.215}
    else
        circle(0.08 + 0.03 * lookX, 0.215 + 0.03 * lookY, 0.02)
    end
    pop()
end

local function drawFly(x, y, beat, isPulling)
    push()
    move(x, y + 0.012 * sin(tau * beat * 2))
    turn(isPulling and 20 or 0)
    scale(1.2)
    local beatOfWings = 0.5 + 0.5 * wave(beat, 0.3)
    color(white)
    for _, side in ipairs {-1, 1} do
        push()
        turn(side * -32 * beatOfWings - 8)
        blob {0, 0.03, 0, 0.03, 0.055, 0.13, 0, 0.2, -0.055, 0.13}
        pop()
    end
    color(magenta)
    ball(0.03, 0, 0.085, 0.055)
    ball(-0.065, 0.01, 0.045)
    pop()
end

local function leaf(x, y, tilt)
    push()
    move(x, y)
    turn(tilt)
    color(green)
    ball(0, 0, 0.46, 0.09)
    pop()
end

return {beats = 16, framesPerBeat = 15, draw = function(beat)
    local fx, fy = fly(beat)
    local hang = ease(lifted, lifted + 1, beat) * (beat < eaten and 1 or 0)
    local mx, my = lerp(mouthX, fx, hang), lerp(mouthY, fy - 0.22, hang)
    local swing = 16 * sin(tau * (beat - lifted) / 2.6)
    local tilt, stretch = (58 + swing) * hang, hang
    local bounce = beat > landed and math.exp(-1.4 * (beat - landed)) * cos(4.5 * (beat - landed)) or 0
    if beat >= eaten and beat < landed then
        -- For a moment nothing happens. Then it looks down.
        local t = clamp((beat - eaten - 0.8) / (landed - eaten - 0.8), 0, 1) ^ 2
        mx, my = lerp(0.07, mouthX, t), lerp(0.49, mouthY, t)
        tilt, stretch = 50 * (1 - t), 1 - 0.6 * t
    end
    local duck = ease(2.7, 3.3, beat) - ease(3.45, 3.55, beat) + max(bounce, 0)
    local dip = 0.14 * bounce + 0.03 * (ease(lifted - 0.2, lifted, beat) - ease(lifted, lifted + 0.4, beat))
    local sit = hang == 0 and (beat < eaten or beat >= landed)

    color(azure)
    for i = 0, 1 do
        local line = {}
        for k = 0, 8 do
            line[#line + 1] = -1 + 0.25 * k
            line[#line + 1] = -0.86 - 0.07 * i + (0.016 + 0.05 * abs(bounce)) * sin(tau * (k / 4 - beat / 4 * (i + 1)) + i)
        end
        curve(line)
    end
    leaf(-0.28, -0.7 - dip, 5 * bounce)
    if beat > landed and beat < landed + 1 then
        color(azure)
        local t = beat - landed
        for _, side in ipairs {-1, 1} do
            for i = 1, 2 do
                local x, y = -0.28 + side * (0.46 + 0.2 * i * t), -0.72 + (0.7 + 0.5 / i) * t - 1.5 * t * t
                line {x, y, x + side * 0.03, y + 0.07 * (1 - 2 * t)}
            end
        end
    end

    local isBusy = beat > shot and beat < eaten
    local reach = ease(shot, shot + 0.15, beat) * (1 - ease(eaten - 0.25, eaten, beat))
    if isBusy then
        color(red)
        local slack = 0.08 * (ease(shot + 0.15, shot + 0.4, beat) - ease(lifted - 0.3, lifted, beat))
        local tx, ty = lerp(mx, fx, reach), lerp(my, fy, reach)
        curve {mx, my, (mx + tx) / 2, (my + ty) / 2 - slack, tx, ty}
    end
    if beat < eaten or beat > landed then
        local isCaught = beat > eaten - 0.25 and beat < eaten
        drawFly(isCaught and lerp(mx, fx, reach) or fx, isCaught and lerp(my, fy, reach) or fy, beat, hang > 0)
    end
    -- What it doesn't like sails away.
    if beat > 12.6 and beat < 15.4 then
        local t = (beat - 12.6) / 2.8
        color(white)
        push()
        move(mouthX + 0.06 + 0.5 * t, mouthY + 0.12 * sin(math.pi * min(3 * t, 1)) - 0.5 * t * t)
        turn(-70 + 45 * sin(tau * t * 2))
        scale(1.2 * min(1, 8 * t))
        blob {0, -0.08, 0, -0.08, 0.055, 0.02, 0, 0.09, -0.055, 0.02}
        pop()
    end
    push()
    move(mx, my - (sit and dip + 0.05 * duck or 0))
    turn(tilt)
    local lookX, lookY = clamp((fx - mx) * 2, -1, 1), clamp((fy - my) * 1.5, -1, 1)
    if beat >= eaten then lookX, lookY = beat > 12.6 and 0.9 or 0.3, beat < landed and beat > eaten + 0.4 and -1 or 0 end
    frog(stretch, duck, lookX, lookY, beat > landed and beat < 12.6 or beat > 13.3 and beat < 13.5)
    pop()
end}
