local still = require "still"

return still.picture(function()
    line {-0.1, -0.62, -0.1, -0.92, 0.1, -0.92, 0.1, -0.62}
    shape {0, 0.24, -0.66, -0.62, 0.66, -0.62}
    shape {0, 0.62, -0.52, -0.14, 0.52, -0.14}
    shape {0, 0.94, -0.36, 0.34, 0.36, 0.34}
end)
