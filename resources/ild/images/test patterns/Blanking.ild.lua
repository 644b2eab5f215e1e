local still = require "still"

return still.picture(function()
    -- No line may show between the squares, nor a tail at their corners.
    for row = -1, 1 do
        for column = -1, 1 do
            color(hue((3 * row + column + 4) / 9))
            local x, y = 0.6 * column, 0.6 * row
            ring {x - 0.18, y - 0.18, x + 0.18, y - 0.18, x + 0.18, y + 0.18, x - 0.18, y + 0.18}
        end
    end
end)
