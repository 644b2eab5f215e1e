local still = require "still"

return still.picture(function()
    color(cyan, -0.9, 0, magenta, 0.9, 0)
    loop {-0.92, 0, -0.66, 0.4, -0.26, 0.28, 0.26, -0.28, 0.66, -0.4, 0.92, 0, 0.66, 0.4, 0.26, 0.28, -0.26, -0.28,
        -0.66, -0.4}
    still.both(function()
        loop {0.2, 0, 0.2, 0, 0.44, 0.2, 0.66, 0.19, 0.75, 0, 0.66, -0.19, 0.44, -0.2}
    end)
end)
