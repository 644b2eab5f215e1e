local still = require "still"

return still.picture(function()
    color(cyan)
    blob {-0.6, 0.92, -0.66, 0.86, -0.66, -0.86, -0.6, -0.92, 0.6, -0.92, 0.66, -0.86, 0.66, 0.86, 0.6, 0.92}
    local function spade()
        blob {0, 0.46, 0, 0.46, 0.14, 0.24, 0.38, 0, 0.38, -0.2, 0.2, -0.3, 0.04, -0.18, 0.04, -0.18, 0.14, -0.46,
            0.14, -0.46, -0.14, -0.46, -0.14, -0.46, -0.04, -0.18, -0.04, -0.18, -0.2, -0.3, -0.38, -0.2, -0.38, 0,
            -0.14, 0.24}
    end
    color(magenta)
    spade()
    color(white)
    still.write("A", -0.5, 0.62, 0.2)
    push() turn(180) still.write("A", -0.5, 0.62, 0.2) pop()
end)
