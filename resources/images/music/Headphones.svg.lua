local still = require "still"

return still.picture(function()
    color(white)
    curve(still.arc(0, -0.04, 0.74, 0.84, 0, 180))
    color(azure)
    curve(still.arc(0, -0.04, 0.6, 0.7, 0, 180))
    still.both(function()
        color(magenta)
        blob {0.5, 0.02, 0.5, 0.02, 0.74, 0.04, 0.9, -0.14, 0.9, -0.46, 0.74, -0.64, 0.5, -0.62, 0.5, -0.62}
        color(cyan)
        blob {0.36, 0.02, 0.5, 0.06, 0.5, 0.06, 0.5, -0.66, 0.5, -0.66, 0.36, -0.62}
    end)
    color(yellow)
    line {-0.2, -0.4, -0.2, -0.2}
    line {-0.07, -0.52, -0.07, -0.08}
    line {0.07, -0.44, 0.07, -0.16}
    line {0.2, -0.36, 0.2, -0.24}
end)
