-- A whale comes up below a small boat, and blows.
local scenery = require "scenery"

local outline = {0.8, -0.14, 0.72, 0.12, 0.42, 0.24, 0.04, 0.15, -0.3, 0, -0.5, 0.04, -0.56, 0.2, -0.56, 0.2,
    -0.42, 0.3, -0.38, 0.48, -0.38, 0.48, -0.53, 0.44, -0.63, 0.35, -0.63, 0.35, -0.74, 0.42, -0.89, 0.42, -0.89, 0.42,
    -0.82, 0.26, -0.68, 0.18, -0.68, 0.18, -0.63, -0.12, -0.32, -0.4, 0.16, -0.5, 0.62, -0.4}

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

local surface = 0.08
local blow, quiet, back = 3, 7.6, 8.5 -- beats: the jet comes, it stops, the boat is on the water again

-- Jets that climb and fall over; `from` and `to` are the stretch of them that is in the air, 0 to 1.
local function fountain(from, to)
    for _, jet in ipairs {{-0.42, 0.3}, {-0.16, 0.42}, {0.16, 0.42}, {0.42, 0.3}} do
        local points = {}
        for i = 0, 6 do
            local t = lerp(from, to, i / 6)
            points[2 * i + 1] = jet[1] * (0.12 * t + 0.88 * t ^ 3)
            points[2 * i + 2] = jet[2] * (1 - (1.4 * t - 1) ^ 2)
        end
        curve(points)
    end
end

local function boat(x, y, tilt)
    push()
    move(x, y)
    turn(tilt)
    color(yellow)
    line {0, 0.06, 0, 0.36}
    color(white)
    shape {0.03, 0.34, 0.18, 0.1, 0.03, 0.1}
    color(red)
    blob {-0.2, 0.06, -0.2, 0.06, 0.22, 0.06, 0.22, 0.06, 0.12, -0.06, -0.12, -0.06}
    pop()
end

return {beats = 12, framesPerBeat = 20, draw = function(beat)
    local up = ease(0.6, 2.8, beat) - ease(8.2, 11.4, beat)
    local x, y = 0.02, lerp(-0.48, -0.13, up)
    local roll = 5 * sin(tau * beat / 6)
    local holeX, holeY = x + 0.36, y + 0.21
    color(azure)
    curve(scenery.sea(surface, 0.03, 3, beat, 4, -1))

    push()
    move(x, y)
    turn(roll * 0.5)
    scale(0.86)
    color(cyan)
    blob(bent(outline, -6 + 16 * sin(tau * beat / 2)))
    local smile = ease(blow, blow + 1, beat) - ease(10, 11.5, beat)
    curve {0.8, -0.16, 0.58, -0.21 - 0.03 * smile, 0.38, -0.17, 0.3, -0.1 + 0.05 * smile}
    color(azure)
    push()
    move(0.06, -0.24)
    turn(14 * sin(tau * beat / 2 + 1))
    local fin = {0.1, 0, 0.02, -0.2, -0.2, -0.34, -0.2, -0.34, -0.16, -0.16, -0.1, 0}
    coverBlob(fin)
    curve(fin)
    pop()
    color(white)
    -- It looks up to see what it did.
    if beat > blow + 0.8 and beat < quiet then
        curve {0.34, -0.03, 0.4, 0.02, 0.46, -0.03}
    else
        circle(0.4, -0.01, 0.045)
    end
    pop()

    color(white)
    local from, to = ease(quiet - 0.3, quiet + 0.7, beat), ease(blow, blow + 0.7, beat)
    push()
    move(holeX, holeY)
    if to - from > 0.05 then fountain(from, to) end
    pop()

    -- The boat dances on the jet, and then there is no jet.
    local afloat = surface + 0.05 + 0.025 * sin(tau * beat / 3)
    local top = holeY + 0.46 + 0.03 * sin(tau * beat)
    local lifted = beat < quiet and spring((beat - blow - 0.1) * 0.9) or 1 - clamp((beat - quiet - 0.3) / (back - quiet - 0.3), 0, 1) ^ 2
    local splash = beat > back and math.exp(-1.3 * (beat - back)) * cos(5 * (beat - back)) or 0
    local isUp = beat > blow + 0.1 and beat < back
    boat(holeX + (isUp and 0.03 * sin(tau * beat / 1.5) or 0), lerp(afloat, top, lifted) - 0.12 * splash,
        isUp and 13 * sin(tau * beat / 1.5) or 5 * sin(tau * beat / 3) + 12 * splash)
end}
