local still = require "still"

return still.picture(function()
    local function pips(list, side, x, y)
        for _, pip in ipairs(list) do circle(x + pip[1] * side, y + pip[2] * side, 0.055) end
    end
    push() move(-0.36, -0.3) turn(14)
    color(cyan)
    shape {-0.44, -0.44, 0.44, -0.44, 0.44, 0.44, -0.44, 0.44}
    color(white)
    pips({{-1, -1}, {1, -1}, {0, 0}, {-1, 1}, {1, 1}}, 0.25, 0, 0)
    pop()
    push() move(0.4, 0.34) turn(-22)
    color(magenta)
    shape {-0.42, -0.42, 0.42, -0.42, 0.42, 0.42, -0.42, 0.42}
    color(white)
    pips({{-1, -1}, {1, -1}, {-1, 0}, {1, 0}, {-1, 1}, {1, 1}}, 0.22, 0, 0)
    pop()
end)
