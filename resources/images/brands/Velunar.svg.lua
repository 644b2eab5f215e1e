local still = require "still"

return still.picture(function()
    color(yellow)
    loop {0.18, 0.86, 0.18, 0.86, -0.3, 0.74, -0.5, 0.3, -0.28, -0.14, 0.18, -0.26, 0.18, -0.26, -0.1, 0, -0.16, 0.3,
        -0.1, 0.6}
    color(cyan)
    shape {-0.04, 0.28, 0.86, 0.72, 0.34, -0.02, 0.26, 0.2}
    line {0.26, 0.2, 0.86, 0.72}
    color(white)
    still.write("VELUNAR", 0, -0.88, 0.26)
end)
