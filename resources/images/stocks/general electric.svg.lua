local emblem = require "emblem"
local still = require "still"

return emblem.of("GE", cyan, function()
    color(cyan)
    line {-0.12, -1, 0, 0.2, 0.12, -1}
    color(white)
    still.around(0, 0.25, 3, function() blob {0, 0.1, 0, 0.1, 0.14, 0.3, 0, 0.85, 0, 0.85, -0.04, 0.4} end)
    color(yellow)
    ball(0, 0.25, 0.1)
end)
