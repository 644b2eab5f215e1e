-- A steam engine works its way through the night: rods, smoke and telegraph poles.
return {beats = 8, framesPerBeat = 15, draw = function(beat)
    local turns = beat / 2
    local a = -tau * turns
    local jolt = 0.006 * sin(tau * beat * 2)
    local rail = -0.6
    color(azure)
    line {-1, rail, 1, rail}
    for i = 0, 4 do
        local x = 1.1 - (beat * 0.55 + i * 0.44) % 2.2
        line {x, rail - 0.03, x + 0.13, rail - 0.03}
    end
    color(violet)
    for i = 0, 1 do
        local x = 1.3 - (beat / 4 + i) % 2 * 1.3
        line {x, rail, x, 0.62}
        line {x - 0.1, 0.52, x + 0.1, 0.52}
    end

    -- Smoke leaves the chimney twice a turn and grows.
    color(white)
    for i = 5, 0, -1 do
        local t = (i + beat % 1) / 6
        local r = 0.05 + 0.13 * t
        if i < 5 or beat % 1 < 0.5 then
            ball(0.42 - 1.45 * t, 0.36 + 0.34 * t ^ 0.6 + 0.02 * sin(i + floor(beat)), r, r * 0.8)
        end
    end

    push()
    move(0, jolt)
    color(red)
    shape {-0.72, -0.36, -0.72, 0.26, -0.78, 0.3, -0.3, 0.3, -0.36, 0.26, -0.36, -0.36}
    color(yellow)
    shape {-0.64, 0, -0.64, 0.18, -0.46, 0.18, -0.46, 0}
    color(cyan)
    shape {-0.36, -0.3, -0.36, 0.1, 0.52, 0.1, 0.58, 0.02, 0.58, -0.22, 0.52, -0.3}
    shape {0.36, 0.1, 0.33, 0.32, 0.51, 0.32, 0.48, 0.1}
    blob {-0.08, 0.1, -0.08, 0.1, -0.07, 0.2, 0.02, 0.24, 0.11, 0.2, 0.12, 0.1, 0.12, 0.1}
    color(red)
    shape {0.56, -0.3, 0.86, -0.54, 0.5, -0.54}
    color(yellow)
    ball(0.63, 0.05, 0.05)
    if beat % 2 < 1.6 then
        line {0.7, 0.07, 0.97, 0.16}
        line {0.7, 0.03, 0.97, -0.03}
    end
    pop()

    -- Wheels and the rod that drives them.
    local radius, wheels = 0.15, {-0.54, -0.18, 0.18}
    color(orange)
    for _, x in ipairs(wheels) do
        ball(x, rail + radius, radius)
        line {x + 0.13 * cos(a), rail + radius + 0.13 * sin(a), x - 0.13 * cos(a), rail + radius - 0.13 * sin(a)}
    end
    ball(0.5, rail + 0.085, 0.085)
    color(white)
    local cx, cy = 0.085 * cos(a), rail + radius + 0.085 * sin(a)
    line {wheels[1] + cx, cy, wheels[3] + cx, cy}
    line {wheels[3] + cx, cy, 0.42 + cx * 0.9, rail + radius + 0.03}
end}
