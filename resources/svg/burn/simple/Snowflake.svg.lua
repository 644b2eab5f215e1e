local still = require "still"

return still.picture(function()
    still.around(0, 0, 6, function()
        line {0, 0, 0, 0.94}
        line {-0.2, 0.84, 0, 0.62, 0.2, 0.84}
        line {-0.16, 0.54, 0, 0.36, 0.16, 0.54}
    end)
end)
