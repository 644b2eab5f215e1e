local still = require "still"

return still.picture(function()
    local function mask(mood)
        blob {-0.44, 0.46, -0.44, 0.46, 0, 0.38, 0.44, 0.46, 0.44, 0.46, 0.44, 0, 0.26, -0.42, 0, -0.56, -0.26, -0.42,
            -0.44, 0}
        still.both(function() curve {0.1, 0.14 - 0.03 * mood, 0.2, 0.14 + 0.06 * mood, 0.31, 0.14 - 0.03 * mood} end)
        loop {-0.25, -0.22 + 0.08 * mood, -0.25, -0.22 + 0.08 * mood, 0, -0.24 - 0.04 * mood, 0.25,
            -0.22 + 0.08 * mood, 0.25, -0.22 + 0.08 * mood, 0, -0.24 - 0.16 * mood}
    end
    push() move(0.4, 0.3) turn(-14)
    color(azure) mask(-1)
    pop()
    push() move(-0.38, -0.24) turn(12)
    color(yellow) mask(1)
    pop()
end)
