local still = require "still"

return still.picture(function()
    color(green)
    for i = -2, 2 do
        line {-0.9, 0.45 * i, 0.9, 0.45 * i}
        line {0.45 * i, -0.9, 0.45 * i, 0.9}
    end
end)
