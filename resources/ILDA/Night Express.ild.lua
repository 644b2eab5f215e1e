-- A small steam engine puffs up the hill, slower and slower. At the top it all but stops; then it goes down.
local still = require "still"

local beats, period, height = 12, 3.4, 0.3
local round = track({beats, {0, -1.3}, {3, -0.72}, {5.5, -0.34}, {7.6, -0.06}, {8.5, 0}, {9.6, 0.34}, {10.6, 1.12}},
    {[2] = period})
local function way(beat) return round(beat) + period * floor(beat / beats) end
local size, left = 1.08, 0.2 -- of the train in the picture

local function ground(x) return height * cos(tau * x / period) end

-- Draws something upright on the slope, with its wheels at x and x + base.
local function onRails(x, base, draw)
    push()
    move(x, ground(x))
    turn(math.deg(math.atan(ground(x + base) - ground(x), base)))
    draw()
    pop()
end

local function wheel(x, r, rolled)
    color(orange)
    ball(x, r, r)
    local dx, dy = r * cos(rolled / r), -r * sin(rolled / r)
    line {x + dx, r + dy, x - dx, r - dy}
end

local function coach(x)
    color(magenta)
    shape {-0.12, 0.1, -0.12, 0.44, 0.46, 0.44, 0.46, 0.1}
    color(yellow)
    for _, window in ipairs {-0.04, 0.23} do
        shape {window, 0.23, window, 0.36, window + 0.15, 0.36, window + 0.15, 0.23}
    end
    wheel(0, 0.085, x)
    wheel(0.34, 0.085, x)
end

-- With each stroke it makes itself tall.
local function engine(x, stroke)
    push()
    move(0, 0.12)
    scale(1 - stroke, 1 + 1.6 * stroke)
    color(cyan)
    blob {0.1, 0, 0.1, 0, 0.1, 0.27, 0.1, 0.27, 0.48, 0.27, 0.56, 0.2, 0.56, 0.07, 0.5, 0, 0.5, 0}
    shape {0.35, 0.27, 0.3, 0.47, 0.5, 0.47, 0.45, 0.27}
    color(red)
    shape {-0.12, 0, -0.12, 0.42, -0.18, 0.47, 0.17, 0.47, 0.12, 0.42, 0.12, 0}
    color(yellow)
    shape {-0.05, 0.22, -0.05, 0.36, 0.06, 0.36, 0.06, 0.22}
    pop()
    color(red)
    shape {0.5, 0.12, 0.7, 0.02, 0.5, 0.02}
    wheel(0, 0.12, x)
    wheel(0.3, 0.12, x)
end

return {beats = beats, framesPerBeat = 15, draw = function(beat)
    local x = way(beat)
    local speed = (way(beat + 0.1) - way(beat - 0.1)) / 0.2
    color(yellow)
    loop(still.moon(0.76, 0.74, 0.14, 200))

    local lift = -0.42 - 0.55 * size * ground(x)
    move(left - size * x, lift)
    scale(size)
    color(azure)
    local hill = {}
    for i = -6, 6 do
        hill[#hill + 1] = x + (i / 6 - left) / size
        hill[#hill + 1] = ground(hill[#hill])
    end
    curve(hill)

    -- A puff at every half beat. It stays where it came out, rises, grows and is gone, at the latest before the edge.
    color(white)
    for i = 0, 4 do
        local born = floor(beat * 2) / 2 - i / 2
        local age = (beat - born) / 2.5
        local from = way(born)
        local px, py = from + 0.36 - 0.3 * age, ground(from + 0.36) + 0.64 + 0.32 * age ^ 0.7
        local edge = 0.97 - max(abs(left + size * (px - x)), abs(lift + size * py))
        local r = min(0.15 * sqrt(age) * clamp((1 - age) * 5, 0, 1), edge / size)
        if r > 0.02 then ball(px, py, r, r * 0.85) end
    end

    color(white)
    line {x - 0.3, ground(x - 0.3) + 0.17, x, ground(x) + 0.17}
    onRails(x - 0.71, 0.36, function() coach(x) end)
    onRails(x, 0.4, function() engine(x, 0.05 * abs(sin(tau * beat / 2)) * (1 - clamp(speed, 0, 1))) end)
end}
