-- Emblems that stand beside a live number: a picture that says what somebody does, and the name under it.
local still = require "still"

local emblem = {}

-- The picture's place reaches from -1.5 to 1.5 and, upwards, from -1 to 1.
function emblem.of(name, c, draw)
    return still.picture(function()
        push() move(0, 0.34) scale(0.62)
        draw()
        pop()
        color(c)
        still.write(name, 0, -0.95, 0.44, 1.9)
    end)
end

-- A coin, with its sign drawn within.
function emblem.coin(code, c, draw)
    return emblem.of(code, white, function()
        color(c)
        circle(0, 0, 1)
        draw()
    end)
end

-- A box with round corners.
function emblem.box(left, bottom, right, top, radius)
    local points = {}
    for i, corner in ipairs {{right - radius, top - radius}, {left + radius, top - radius},
        {left + radius, bottom + radius}, {right - radius, bottom + radius}} do
        local arc = still.arc(corner[1], corner[2], radius, radius, 90 * i - 90, 90 * i)
        table.move(arc, 1, #arc, #points + 1, points)
    end
    shape(points)
end

-- A line that goes up and down between two heights, square as the contacts of a chip.
function emblem.comb(x1, x2, low, high, teeth)
    local points = {}
    for i = 0, 2 * teeth do
        local x = lerp(x1, x2, i / (2 * teeth))
        local y = i % 2 == 0 and high or low
        local last = i % 2 == 0 and low or high
        if i > 0 then table.move({x, last}, 1, 2, #points + 1, points) end
        if i < 2 * teeth then table.move({x, y}, 1, 2, #points + 1, points) end
    end
    return points
end

return emblem
