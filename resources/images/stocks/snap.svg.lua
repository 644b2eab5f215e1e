local emblem = require "emblem"
local still = require "still"

return emblem.of("SNAP", yellow, function()
    color(white)
    still.around(0, 0, 4, function() line {0.55, 0.98, 0.98, 0.98, 0.98, 0.55} end)
    color(yellow)
    circle(0, 0, 0.62)
    curve(still.arc(0, 0, 0.36, 0.36, 200, 340))
    still.both(function() line {0.22, 0.1, 0.22, 0.26} end)
end)
