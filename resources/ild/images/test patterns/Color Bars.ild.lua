local still = require "still"

return still.picture(function()
    for i, c in ipairs {red, yellow, green, cyan, blue, magenta, white} do
        color(c)
        line {-0.9, 0.9 - 0.3 * (i - 1), 0.9, 0.9 - 0.3 * (i - 1)}
    end
end)
