local emblem = require "emblem"
local still = require "still"

return emblem.of("BA", cyan, function()
    color(white)
    line {0, 0.35, 0, 1}
    line {-0.5, 0.5, 0.5, 0.5}
    color(cyan)
    line {-1.5, 0.25, 0, -0.22, 1.5, 0.25}
    still.both(function() ball(0.7, -0.2, 0.17) end)
    color(white)
    ball(0, 0, 0.36)
end)
