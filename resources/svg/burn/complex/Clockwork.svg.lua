local still = require "still"

-- A wheel whose teeth are as large as those of all others; its radius is half the number of teeth in modules.
local module = 0.045

local function wheel(x, y, teeth, angle, spokes)
    local r = teeth * module / 2
    push() move(x, y) turn(angle)
    local outline = {}
    for i = 0, teeth - 1 do
        for _, corner in ipairs {{-0.27, -1.1}, {-0.14, 0.9}, {0.14, 0.9}, {0.27, -1.1}} do
            local a = tau * (i + corner[1]) / teeth
            outline[#outline + 1] = (r + corner[2] * module) * sin(a)
            outline[#outline + 1] = (r + corner[2] * module) * cos(a)
        end
    end
    shape(outline)
    local rim, hub = r - 2.4 * module, max(r * 0.24, 1.3 * module)
    if spokes > 0 then
        local gap = 0.6 * module
        still.around(0, 0, spokes, function()
            local half = tau / 2 / spokes
            local window = {}
            for i = 0, 8 do
                local a = lerp(-half + gap / rim, half - gap / rim, i / 8)
                window[#window + 1] = rim * sin(a)
                window[#window + 1] = rim * cos(a)
            end
            for i = 8, 0, -1 do
                local a = lerp(-half + gap / hub / 1.4, half - gap / hub / 1.4, i / 8)
                window[#window + 1] = hub * 1.4 * sin(a)
                window[#window + 1] = hub * 1.4 * cos(a)
            end
            ring(window)
        end)
    end
    circle(0, 0, hub)
    circle(0, 0, hub * 0.45)
    pop()
end

-- The next wheel of the train, in the direction of `way`, with its teeth in the gaps of the last one.
local function mesh(last, way, teeth, spokes)
    local distance = (last.teeth + teeth) * module / 2
    local a = math.rad(way)
    local next = {x = last.x + distance * cos(a), y = last.y + distance * sin(a), teeth = teeth}
    local phase = (way - 90 - last.angle) * last.teeth / 360
    next.angle = way + 90 + (phase + 0.5) * 360 / teeth
    wheel(next.x, next.y, teeth, next.angle, spokes)
    return next
end

return still.picture(function()
    circle(0, 0, 0.98)
    circle(0, 0, 0.95)
    local first = {x = -0.27, y = 0.25, teeth = 24, angle = 0}
    wheel(first.x, first.y, first.teeth, first.angle, 6)
    mesh(first, 20, 9, 0)
    mesh(first, -105, 10, 0)
    local second = mesh(first, -40, 16, 5)
    mesh(second, 225, 8, 0)
end)
