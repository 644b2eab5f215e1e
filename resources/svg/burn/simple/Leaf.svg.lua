local still = require "still"

return still.picture(function()
    blob {0, 0.94, 0, 0.94, 0.42, 0.5, 0.5, 0, 0.3, -0.42, 0, -0.6, 0, -0.6, -0.3, -0.42, -0.5, 0, -0.42, 0.5}
    line {0, -0.94, 0, 0.66}
    still.both(function()
        for i = 0, 3 do line {0, -0.4 + 0.26 * i, 0.32 - 0.05 * i, -0.08 + 0.26 * i} end
    end)
end)
