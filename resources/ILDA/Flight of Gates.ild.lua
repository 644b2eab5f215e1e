-- A paper plane flies through gates that change their shape, round bends and over hills.
local beats, gap = 16, 1.9 -- a gate at every beat, and the way between two
local length = beats * gap
local far, nearest = 4, 0.45 -- gates that are seen
local shapes = {{3, 90}, {4, 45}, {6, 0}, {5, 90}}
local tones = {magenta, cyan, yellow, lime}

-- How far the way has turned aside at a distance that was flown.
local function bend(s)
    return 4 * sin(tau * s / length) + 1.3 * sin(2 * tau * s / length + 1), 2.5 * sin(tau * s / length + 2)
end

return {beats = beats, framesPerBeat = 15, draw = function(beat)
    local flown = beat * gap
    local ox, oy = bend(flown)
    local nx, ny = bend(flown + 1)
    for k = far, 0, -1 do
        local number = floor(beat) + k
        local depth = number * gap - flown
        if depth > nearest then
            local cx, cy = bend(number * gap)
            local near = 0.8 / depth
            local x, y = (cx - ox - (nx - ox) * depth) * near, (cy - oy - (ny - oy) * depth) * near
            local sides, start = table.unpack(shapes[number // 4 % 4 + 1])
            local points = {}
            for i = 0, sides - 1 do
                local a = math.rad(start + 360 * i / sides + 7 * depth)
                points[2 * i + 1], points[2 * i + 2] = x + 1.3 * near * cos(a), y + 1.3 * near * sin(a)
            end
            -- Far gates come out of the dark.
            color(mix(0x000018, tones[number // 4 % 4 + 1], ease(far * gap, (far - 1.6) * gap, depth)))
            ring(points)
        end
    end

    -- Seen from behind. It leans into the bend and climbs with the way.
    local roll = -38 * sin(tau * (beat / beats + 0.52)) - 16 * sin(2 * tau * (beat / beats + 0.3))
    push()
    move(-0.006 * roll, -0.34 + 0.07 * sin(tau * beat / 8))
    turn(roll)
    color(white)
    shape {0, 0.13, -0.42, 0.05, -0.03, -0.02}
    shape {0, 0.13, 0.42, 0.05, 0.03, -0.02}
    color(azure)
    shape {-0.03, -0.02, 0, -0.2, 0.03, -0.02, 0, 0.13}
    pop()
end}
