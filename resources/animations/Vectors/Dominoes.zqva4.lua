-- Dominoes fall, the last one sends a ball up a ramp, and the ball sets them all up again.
local count, gap, height, thick = 9, 0.152, 0.46, 0.042
local first, ground = -0.93, -0.5
local fallen = 68 -- degrees, leaning on the next
local delay, fall = 0.24, 0.62 -- beats

-- A domino begins slowly, as things do that lose their balance.
local function angle(i, beat)
    local down = clamp((beat - 0.3 - delay * (i - 1)) / fall, 0, 1) ^ 2
    local up = ease(0, 0.7, beat - 5.1 - delay * 0.8 * (count - i))
    return (i == count and 90 or fallen) * down * (1 - up)
end

-- Up the ramp and back, as far as its swing carries it.
local hit, back = 0.3 + delay * (count - 1) + fall * 0.8, 5.1
return {beats = 8, framesPerBeat = 24, draw = function(beat)
    color(azure)
    local foot = first + gap * count + 0.16
    curve {-1, ground, -1, ground, foot, ground, foot, ground, foot + 0.17, ground + 0.05, foot + 0.26, ground + 0.25,
        foot + 0.28, ground + 0.95, foot + 0.28, ground + 0.95}
    for i = 1, count do
        local x, a = first + gap * (i - 1), angle(i, beat)
        color(hue(0.83 * (i - 1) / count))
        push()
        move(x + thick, ground)
        turn(-a)
        shape {-thick, 0, 0, 0, 0, height, -thick, height}
        pop()
    end
    local t = clamp((beat - hit) / (back - hit), 0, 1)
    local way = 4 * t * (1 - t)
    local r = 0.065
    local climb = ease(0.05, 0.35, way)
    color(white)
    ball(foot + 0.02 + 0.2 * climb - 0.01 * (1 - climb), ground + r + 0.8 * max(way - 0.12, 0), r)
end}
