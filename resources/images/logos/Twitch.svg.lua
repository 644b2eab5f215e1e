local emblem = require "emblem"
local still = require "still"

return emblem.of("TWITCH", violet, function()
    color(violet)
    emblem.box(-1.3, -0.9, 1.3, 0.95, 0.14)
    color(red)
    ball(0, 0.02, 0.16)
    color(white)
    still.both(function() curve(still.arc(0, 0.02, 0.6, 0.6, -48, 48)) end)
end)
