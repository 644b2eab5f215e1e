local still = require "still"

return still.picture(function()
    local function petal(angle, length, width)
        push() move(0, -0.42) turn(angle)
        blob {0, 0, 0, 0, width, length * 0.55, 0, length, 0, length, -width, length * 0.55}
        pop()
    end
    color(violet)
    petal(74, 0.86, 0.17) petal(-74, 0.86, 0.17)
    color(magenta)
    petal(48, 1, 0.2) petal(-48, 1, 0.2)
    color(pink)
    petal(24, 1.1, 0.21) petal(-24, 1.1, 0.21)
    color(white, 0, -0.4, pink, 0, 0.7)
    petal(0, 1.16, 0.2)
    color(azure)
    curve {-0.86, -0.62, -0.44, -0.7, 0, -0.72, 0.44, -0.7, 0.86, -0.62}
    curve {-0.44, -0.84, 0, -0.88, 0.44, -0.84}
end)
