local emblem = require "emblem"
local still = require "still"

return emblem.coin("XLM", white, function()
    color(yellow)
    ring(still.star(0.12, 0.14, 5, 0.48, 0.2))
    color(cyan)
    line {-0.7, -0.5, -0.3, -0.18}
    line {-0.4, -0.68, -0.05, -0.4}
end)
