-- A whale rises, blows, and dives until only its fluke says goodbye.
local scenery = require "scenery"

-- The way of its nose; the body follows along it.
local function way(s)
    local a = math.pi * s
    return -0.62 * cos(a), -0.78 + 0.94 * sin(a)
end
-- Half the height of the body, nose to tail.
local girth = {0.07, 0.15, 0.19, 0.21, 0.215, 0.205, 0.18, 0.145, 0.105, 0.07, 0.045, 0.03}
local piece = 0.046

return {beats = 8, framesPerBeat = 20, draw = function(beat)
    local front = 0.08 + 1.42 * (beat / 8 + 0.05 * sin(tau * beat / 8 + 2.6))
    -- A place on the body: how far behind the nose, and how far off its middle line towards the belly, in girths.
    local function at(i, off)
        local x, y = way(front - piece * i)
        local nx, ny = way(front - piece * i + 0.01)
        local length = sqrt((nx - x) ^ 2 + (ny - y) ^ 2)
        local k = (off or 0) * lerp(girth[min(floor(i) + 1, #girth)], girth[min(floor(i) + 2, #girth)], i % 1) / length
        return x + (ny - y) * k, y - (nx - x) * k
    end

    -- The fluke lies across the tail.
    color(cyan)
    local x, y = at(#girth - 1)
    local bx, by = at(#girth)
    local length = sqrt((bx - x) ^ 2 + (by - y) ^ 2)
    local dx, dy = (bx - x) / length, (by - y) / length
    local fluke = {}
    for _, p in ipairs {{0, -0.03}, {0.08, -0.12}, {0.22, -0.3}, {0.22, -0.3}, {0.17, -0.1}, {0.13, 0}, {0.13, 0},
        {0.17, 0.1}, {0.22, 0.3}, {0.22, 0.3}, {0.08, 0.12}, {0, 0.03}} do
        fluke[#fluke + 1], fluke[#fluke + 2] = x + dx * p[1] - dy * p[2], y + dy * p[1] + dx * p[2]
    end
    blob(fluke)
    local limbs = {}
    for i = 0, #girth - 2 do
        local x1, y1 = at(i)
        local x2, y2 = at(i + 1)
        for _, v in ipairs {x1, y1, girth[i + 1], x2, y2, girth[i + 2]} do limbs[#limbs + 1] = v end
    end
    body(limbs, 0.004)
    -- Eye, throat and fin.
    x, y = at(2.2, 0.1)
    dot(x, y, 7)
    color(azure)
    for _, off in ipairs {0.42, 0.7} do
        local throat = {}
        for i = 0.6, 5.6, 1 do
            throat[#throat + 1], throat[#throat + 2] = at(i, off * min(1, 0.5 + i / 4))
        end
        curve(throat)
    end
    local fin = {}
    for _, p in ipairs {{4, 0.5}, {4.6, 1}, {6.2, 1.6}, {6.2, 1.6}, {5.9, 1}, {5.2, 0.5}} do
        fin[#fin + 1], fin[#fin + 2] = at(p[1], p[2])
    end
    blob(fin)

    -- Its breath, as long as the blowhole is out.
    local blow = clamp((beat - 1.7) / 1.5, 0, 1)
    if blow > 0 and blow < 1 then
        local bx, by = at(3, -1)
        by = by - 0.17
        color(white)
        local top = 0.34 * sin(math.pi * min(blow * 1.3, 1) / 2) * (1 - blow * 0.3)
        for _, side in ipairs {-1, 1} do
            curve {bx, by + 0.17, bx + side * 0.02, by + 0.17 + top, bx + side * 0.09, by + 0.19 + top,
                bx + side * (0.13 + 0.05 * blow), by + 0.17 + top * (1 - blow)}
        end
    end

    color(azure)
    scenery.water(-0.42, 0.035, 3, beat, 4)
    color(blue)
    curve(scenery.sea(-0.62, 0.03, 2, beat, 8, -1))
    -- Rings and drops where it went in.
    local splash = beat - 4.6
    if splash > 0 and splash < 2 then
        color(white)
        for i = -2, 2 do
            if i ~= 0 then
                local t = splash / 2 * 1.6
                local x, y = 0.66 + i * 0.1 * (0.5 + t), -0.4 + (0.75 - 0.1 * abs(i)) * t - 0.9 * t * t
                if y > -0.4 then dot(x, y, 5) end
            end
        end
    end
end}
