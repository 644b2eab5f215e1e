local emblem = require "emblem"
local still = require "still"

return emblem.of("SQ", cyan, function()
    color(white)
    line {-1, -0.05, -1, -0.95, 1, -0.95, 1, -0.05}
    color(cyan)
    line {-1.25, 0.2, -0.95, 0.95, 0.95, 0.95, 1.25, 0.2}
    for i = 0, 4 do
        color(i % 2 == 0 and red or white)
        curve(still.arc(-1 + 0.5 * i, 0.2, 0.25, 0.25, 180, 360))
    end
    color(yellow)
    line {0.15, -0.95, 0.15, -0.3, 0.6, -0.3, 0.6, -0.95}
end)
