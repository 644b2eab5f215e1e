local still = require "still"

return still.picture(function()
    color(violet, 0, 0.8, azure, 0, -0.8)
    blob {-0.56, 0.84, -0.56, 0.84, -0.24, 0.66, 0, 0.62, 0.24, 0.66, 0.56, 0.84, 0.56, 0.84, 0.62, 0.3, 0.6, -0.3,
        0.36, -0.72, 0, -0.84, -0.36, -0.72, -0.6, -0.3, -0.62, 0.3}
    still.both(function()
        color(yellow)
        circle(0.27, 0.34, 0.23)
        color(white)
        circle(0.25, 0.34, 0.09)
        color(azure)
        curve {0.6, 0.06, 0.36, -0.12, 0.3, -0.42, 0.4, -0.68}
    end)
    color(orange)
    shape {-0.07, 0.2, 0.07, 0.2, 0, 0.02}
    color(cyan)
    for row = 0, 1 do
        curve {-0.2, -0.2 - 0.2 * row, -0.1, -0.28 - 0.2 * row, 0, -0.2 - 0.2 * row, 0, -0.2 - 0.2 * row, 0.1,
            -0.28 - 0.2 * row, 0.2, -0.2 - 0.2 * row}
    end
end)
