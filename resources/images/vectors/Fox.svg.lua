local still = require "still"

return still.picture(function()
    color(orange)
    still.both(function()
        line {0, -0.82, -0.14, -0.68, -0.5, -0.36, -0.82, 0.02, -0.74, 0.82, -0.3, 0.44, 0, 0.4}
        line {-0.66, 0.52, -0.6, 0.2, -0.4, 0.35}
    end)
    color(white)
    still.both(function()
        line {-0.82, 0.02, -0.42, 0, -0.14, -0.4, -0.14, -0.68}
    end)
    color(azure)
    still.both(function()
        shape {-0.46, 0.14, -0.2, 0.02, -0.26, 0.16}
    end)
    color(red)
    shape {-0.14, -0.62, 0.14, -0.62, 0, -0.8}
end)
