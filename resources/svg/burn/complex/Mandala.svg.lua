local still = require "still"

-- A pointed leaf from one radius to another, with a smaller one in it.
local function petal(from, to, width)
    for _, part in ipairs {1, 0.55} do
        local low, high = lerp(to, from, 0.5 + part / 2), lerp(from, to, 0.5 + part / 2)
        local middle = lerp(low, high, 0.45)
        blob {0, low, 0, low, width * part, middle, 0, high, 0, high, -width * part, middle}
    end
end

-- A ring of bows that is burned in one go.
local function bows(count, from, to)
    local points = {}
    for i = 0, count - 1 do
        for _, bow in ipairs {{0, from}, {0, from}, {0.22, lerp(from, to, 0.8)}, {0.5, to}, {0.78, lerp(from, to, 0.8)}} do
            local angle = tau * (i + bow[1]) / count
            points[#points + 1] = bow[2] * sin(angle)
            points[#points + 1] = bow[2] * cos(angle)
        end
    end
    blob(points)
end

return still.picture(function()
    circle(0, 0, 0.98)
    still.battlement(0.92, 0.95, 48)
    push() turn(11.25) bows(16, 0.76, 0.89) pop()
    still.around(0, 0, 16, function() petal(0.5, 0.82, 0.075) end)
    ball(0, 0, 0.62)
    circle(0, 0, 0.59)
    push() turn(22.5) still.around(0, 0, 8, function() petal(0.18, 0.57, 0.13) end) pop()
    still.around(0, 0, 8, function() petal(0.18, 0.57, 0.11) end)
    bows(16, 0.21, 0.26)
    ball(0, 0, 0.18)
    bows(8, 0.05, 0.15)
    circle(0, 0, 0.035)
end)
