local emblem = require "emblem"
local still = require "still"

return emblem.of("QCOM", azure, function()
    color(white)
    line {-0.42, -1, 0, 0.38, 0.42, -1}
    line {-0.25, -0.45, 0.25, -0.45}
    color(red)
    ball(0, 0.5, 0.12)
    color(azure)
    still.both(function()
        curve(still.arc(0, 0.5, 0.5, 0.5, -48, 48))
        curve(still.arc(0, 0.5, 0.95, 0.95, -42, 32))
    end)
end)
