local still = require "still"

return still.picture(function()
    local function cube(x, y, size, outer, inner)
        push() move(x, y) scale(size)
        color(outer)
        shape(still.star(0, 0, 6, 1))
        color(inner)
        line {-0.866, 0.5, 0, 0, 0.866, 0.5}
        line {0, 0, 0, -1}
        pop()
    end
    color(white)
    line {-0.5, -0.36, 0, 0.38, 0.5, -0.36}
    cube(-0.56, -0.44, 0.38, cyan, azure)
    cube(0.56, -0.44, 0.38, magenta, violet)
    cube(0, 0.48, 0.4, yellow, orange)
end)
