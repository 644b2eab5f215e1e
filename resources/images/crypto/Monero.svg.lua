local emblem = require "emblem"
local still = require "still"

return emblem.coin("XMR", orange, function()
    color(white)
    loop {-0.7, 0.25, -0.3, 0.32, 0, 0.2, 0.3, 0.32, 0.7, 0.25, 0.62, -0.15, 0.32, -0.32, 0, -0.05, -0.32, -0.32, -0.62,
        -0.15}
    color(yellow)
    still.both(function() circle(0.33, 0.04, 0.13, 0.09) end)
end)
