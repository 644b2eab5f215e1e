local still = require "still"

return still.picture(function()
    blob {0, 0.1, 0.3, -0.06, 0.54, -0.42, 0.42, -0.72, 0.14, -0.68, 0, -0.64, -0.14, -0.68, -0.42, -0.72, -0.54,
        -0.42, -0.3, -0.06}
    still.both(function()
        push() move(0.22, 0.46) turn(-8) circle(0, 0, 0.17, 0.26) pop()
        push() move(0.64, 0.12) turn(-24) circle(0, 0, 0.15, 0.23) pop()
    end)
end)
