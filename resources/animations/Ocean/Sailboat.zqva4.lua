-- A small boat rides the swell until a gull rests on its mast. The gull is heavier than it looks.
local scenery = require "scenery"

local flight = track {12, {0, -0.75, 0.5, 0}, {2, -0.5, 0.78, 0}, {3.4, -0.1, 0.85, 0}, {4, 0, 0.7, 1}, {8, 0, 0.7, 1}, {8.8, 0.2,
    0.82, 0}, {10.2, 1.3, 0.8, 0}, {10.7, 1.3, 1.4, 0}, {11, -1.3, 1.4, 0}, {11.3, -1.3, 0.4, 0}}
local landed, gone = 4, 8

-- Seen from the front with its wings out, or from the side with its wings folded.
local function gull(x, y, sits, beat)
    push()
    move(x, y)
    color(white)
    if sits > 0.9 then
        blob {-0.2, 0.02, -0.2, 0.02, -0.06, -0.07, 0.07, -0.03, 0.09, 0.06, 0.13, 0.12, 0.09, 0.17, 0.03, 0.14, 0.01, 0.06}
        curve {-0.15, 0.01, -0.05, 0.02, 0.03, -0.02}
        color(orange)
        line {0.13, 0.14, 0.2, 0.11, 0.13, 0.1}
    else
        local flap = 0.1 * sin(tau * beat * 1.5)
        curve {-0.28, 0.02 + flap, -0.14, 0.08 + flap * 0.6, 0, 0, 0, 0, 0.14, 0.08 + flap * 0.6, 0.28, 0.02 + flap}
    end
    pop()
end

return {beats = 12, framesPerBeat = 20, draw = function(beat)
    local function swell(x, shift) return 0.075 * sin(tau * (x / 2 * 1.5 - beat / 4) + (shift or 0)) end
    -- How much the gull weighs down, with a swing after it comes and a larger one when it goes.
    local function swing(since) return since >= 0 and math.exp(-0.9 * since) * cos(5 * since) or 0 end
    local load = beat > landed and beat < gone and 1 - swing(beat - landed) or swing(beat - gone)
    color(yellow)
    circle(0.55, 0.5, 0.17)
    for i = 0, 7 do
        local a = tau * (i + beat / 4) / 8
        local long = 0.27 + 0.03 * (i % 2)
        line {0.55 + 0.21 * cos(a), 0.5 + 0.21 * sin(a), 0.55 + long * cos(a), 0.5 + long * sin(a)}
    end
    local y = -0.36 + swell(0) - 0.1 * load
    local roll = math.deg(math.atan((swell(0.25) - swell(-0.25)) / 0.5))
    push()
    move(0, y)
    turn(roll * 0.9 + 11 * load)
    local wind = 0.05 + 0.02 * sin(tau * beat / 2)
    color(orange)
    line {0, 0.08, 0, 0.93}
    color(white)
    blob {0.03, 0.86, 0.03, 0.86, 0.24 + wind, 0.5, 0.42, 0.16, 0.42, 0.16, 0.2, 0.12 + wind * 0.3, 0.03, 0.14, 0.03,
        0.14, 0.03 + wind * 0.5, 0.5}
    color(cyan)
    blob {-0.03, 0.78, -0.03, 0.78, -0.15 + wind, 0.45, -0.4, 0.16, -0.4, 0.16, -0.2, 0.11 + wind * 0.3, -0.03, 0.14,
        -0.03, 0.14}
    color(red)
    blob {-0.46, 0.07, -0.46, 0.07, 0, 0.04, 0.52, 0.1, 0.52, 0.1, 0.34, -0.14, -0.34, -0.14}
    pop()

    -- The mast's top, where it sits, moves with the boat.
    local gx, gy, sits = flight(beat)
    local lean = math.rad(roll * 0.9 + 11 * load)
    gull(lerp(gx, -0.93 * sin(lean), sits), lerp(gy, y + 0.93 * cos(lean) + 0.07, sits), sits, beat)

    color(azure)
    for i, depth in ipairs {-0.47, -0.66, -0.84} do
        local points = {}
        for k = 0, 10 do
            local x = -1 + 0.2 * k
            points[#points + 1], points[#points + 2] = x, depth + swell(x, i - 1) * (1 - 0.2 * (i - 1))
        end
        if i == 1 then
            local below = {table.unpack(points)}
            for _, v in ipairs {1, -1.1, -1, -1.1} do below[#below + 1] = v end
            cover(below)
        end
        curve(points)
    end
end}
