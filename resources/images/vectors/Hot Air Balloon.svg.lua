local still = require "still"

return still.picture(function()
    local function gore(width)
        curve {0, 0.9, width, 0.7, width * 1.32, 0.34, width * 0.9, -0.1, width * 0.36, -0.44}
    end
    color(red)
    still.both(function() gore(0.5) end)
    color(yellow)
    still.both(function() gore(0.2) end)
    color(orange)
    curve {-0.18, -0.44, 0, -0.48, 0.18, -0.44}
    color(white)
    still.both(function() line {0.18, -0.46, 0.13, -0.68} end)
    color(azure)
    ring {-0.14, -0.68, 0.14, -0.68, 0.11, -0.9, -0.11, -0.9}
    color(cyan)
    curve {-0.94, -0.5, -0.86, -0.4, -0.74, -0.44, -0.64, -0.34, -0.52, -0.46, -0.44, -0.56}
    curve {0.52, 0.78, 0.6, 0.88, 0.72, 0.84, 0.8, 0.92, 0.92, 0.8}
end)
