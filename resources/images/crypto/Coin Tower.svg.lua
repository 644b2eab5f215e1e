local still = require "still"

return still.picture(function()
    color(orange, 0, -0.8, yellow, 0, 0.8)
    for i = 0, 4 do
        local x, y = 0.05 * sin(2.4 * i), -0.72 + 0.25 * i
        coverBlob {x - 0.6, y, x - 0.6, y, x - 0.6, y + 0.2, x - 0.6, y + 0.2, x, y + 0.36, x + 0.6, y + 0.2, x + 0.6,
            y + 0.2, x + 0.6, y, x + 0.6, y, x, y - 0.18}
        curve {x - 0.6, y + 0.2, x - 0.6, y + 0.2, x - 0.6, y, x - 0.6, y, x - 0.42, y - 0.12, x, y - 0.18, x + 0.42,
            y - 0.12, x + 0.6, y, x + 0.6, y, x + 0.6, y + 0.2}
        if i == 4 then
            ball(x, y + 0.2, 0.6, 0.19)
            color(white)
            circle(x, y + 0.2, 0.36, 0.1)
        end
    end
end)
