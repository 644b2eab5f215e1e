-- A row of dominoes climbs round a hill, one falls with every half beat, and the last one rings the bell on the top.
local Count, Height = 17, 0.27
local Fall, Up = 0.75, 11 -- beats that a stone falls, and when they rise again

-- The way up, for 0 to 1: x, y, and how near it is. Its turns get narrower, so t runs faster there: the stones keep
-- their distance.
local function path(way)
    local t = (0.82 - sqrt(0.82 ^ 2 - 1.24 * 0.51 * way)) / 0.62
    local a = tau * (1.9 * t + 0.32)
    local wide = lerp(0.82, 0.2, t)
    return wide * cos(a), lerp(-0.72, 0.36, t) - 0.2 * wide * sin(a), sin(a)
end

local function stone(i, beat)
    local t = (i - 1) / Count
    local down = clamp((beat - (i - 1) / 2) / Fall, 0, 1) ^ 2 * (1 - ease(0, 0.6, beat - Up - i * 0.2))
    local x, y, near = path(t)
    local nextX, nextY = path(t + 0.8 / Count)
    local size = Height * (1 + 0.25 * near) * lerp(1, 0.75, t)
    -- The top moves from above the foot to the foot of the next one.
    local topX, topY = lerp(x, nextX, sin(down * tau / 4)), y + size * cos(down * tau / 4) + (nextY - y) * down
    color(hue(0.83 * t))
    if down < 0.98 then
        local wide = 0.045
        shape {x - wide, y, x + wide, y, topX + wide, topY, topX - wide, topY}
    else
        line {x, y, topX, topY}
    end
end

return {beats = 16, framesPerBeat = 24, draw = function(beat)
    color(blue)
    local way = {}
    for i = 0, 30 do way[2 * i + 1], way[2 * i + 2] = path(i / 31) end
    curve(way)
    for i = Count, 1, -1 do stone(i, beat) end
    local age = beat - Count / 2
    local swing = age > 0 and math.exp(-age / 2) * sin(tau * age) or 0
    push()
    move(0, 0.94)
    turn(32 * swing)
    color(mix(yellow, white, age > 0 and math.exp(-2 * age) or 0))
    blob {-0.03, 0, 0.03, 0, 0.1, -0.1, 0.13, -0.24, 0.19, -0.3, 0.19, -0.3, -0.19, -0.3, -0.19, -0.3, -0.13, -0.24,
        -0.1, -0.1}
    dot(0.1 * swing, -0.34, 6)
    pop()
    if age > 0 and age < 2.4 then
        color(white)
        for side = -1, 1, 2 do
            local r = 0.3 + 0.25 * (age % 0.8) / 0.8
            curve {side * r * 0.85, 0.55, side * r, 0.72, side * r * 0.85, 0.89}
        end
    end
end}
