local still = require "still"

return still.picture(function()
    local moves = {{-0.55, -0.25}, {-0.35, -0.5}, {-0.42, 0.05}, {0.05, -0.15}, {-0.08, 0.42}, {0.4, 0.2}, {0.3, 0.78}}
    for i, move in ipairs(moves) do
        local x = -0.84 + 0.28 * (i - 1)
        local low, high = min(move[1], move[2]), max(move[1], move[2])
        color(move[2] > move[1] and green or red)
        ring {x - 0.08, low, x + 0.08, low, x + 0.08, high, x - 0.08, high}
        line {x, low, x, low - 0.13}
        line {x, high, x, high + 0.13}
    end
    color(azure)
    line {-0.96, -0.86, 0.96, -0.86}
end)
