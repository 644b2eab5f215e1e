-- A whale rises to the surface, blows, and sinks again with a wave of its fluke.
local scenery = require "scenery"

local outline = {0.8, -0.14, 0.72, 0.12, 0.42, 0.24, 0.04, 0.15, -0.3, 0, -0.5, 0.04, -0.56, 0.2, -0.56, 0.2,
    -0.42, 0.3, -0.38, 0.48, -0.38, 0.48, -0.53, 0.44, -0.63, 0.35, -0.63, 0.35, -0.74, 0.42, -0.89, 0.42, -0.89, 0.42,
    -0.82, 0.26, -0.68, 0.18, -0.68, 0.18, -0.63, -0.12, -0.32, -0.4, 0.16, -0.5, 0.62, -0.4}
local mouth = {0.8, -0.16, 0.58, -0.21, 0.38, -0.17, 0.3, -0.1}

-- Bends the body behind its middle, the more the nearer to the fluke.
local function bent(points, degrees)
    local result = {}
    for i = 1, #points, 2 do
        local x, y = points[i] + 0.2, points[i + 1] + 0.15
        local a = math.rad(degrees) * ease(0, 0.6, -x + max(y - 0.15, 0) * (x < 0 and 1 or 0))
        result[i], result[i + 1] = x * cos(a) - y * sin(a) - 0.2, x * sin(a) + y * cos(a) - 0.15
    end
    return result
end

-- Jets that climb and fall over; `from` and `to` are the stretch of them that is in the air, 0 to 1.
local function fountain(from, to)
    for _, jet in ipairs {{-0.36, 0.34}, {-0.2, 0.52}, {0.2, 0.52}, {0.36, 0.34}} do
        local points = {}
        for i = 0, 6 do
            local t = lerp(from, to, i / 6)
            points[2 * i + 1] = 0.42 + jet[1] * (0.12 * t + 0.88 * t ^ 3)
            points[2 * i + 2] = 0.27 + jet[2] * (1 - (1.4 * t - 1) ^ 2)
        end
        curve(points)
    end
end

return {beats = 8, framesPerBeat = 20, draw = function(beat)
    local up = wave(beat, 8)
    color(azure)
    curve(scenery.sea(-0.02, 0.035, 3, beat, 4, -1))
    color(blue)
    curve(scenery.sea(-0.88, 0.03, 2, beat, 8, -1))

    push()
    move(0.08, lerp(-0.26, 0.02, up))
    turn(9 * sin(tau * beat / 8))
    color(cyan)
    blob(bent(outline, -6 + 16 * sin(tau * beat / 2)))
    curve(mouth)
    color(azure)
    curve {0.72, -0.3, 0.44, -0.35, 0.2, -0.3}
    push()
    move(0.06, -0.24)
    turn(14 * sin(tau * beat / 2 + 1))
    local fin = {0.1, 0, 0.02, -0.2, -0.2, -0.34, -0.2, -0.34, -0.16, -0.16, -0.1, 0}
    coverBlob(fin)
    curve(fin)
    pop()
    color(white)
    circle(0.4, -0.02, 0.035)
    local from, to = ease(4.4, 5.8, beat), ease(2.6, 3.8, beat)
    if to - from > 0.05 then fountain(from, to) end
    pop()
end}
