local still = require "still"

return still.picture(function()
    local function board(angle, outer, inner)
        push() turn(angle) move(0, 0.06)
        color(outer)
        blob {0, -0.84, 0.2, -0.5, 0.25, 0.1, 0, 0.88, 0, 0.88, -0.25, 0.1, -0.2, -0.5}
        color(inner)
        line {0, -0.76, 0, 0.72}
        line {-0.245, 0, 0, 0.16, 0.245, 0}
        line {-0.24, -0.14, 0, 0.02, 0.24, -0.14}
        pop()
    end
    board(28, magenta, yellow)
    board(-28, cyan, lime)
    board(0, orange, white)
end)
