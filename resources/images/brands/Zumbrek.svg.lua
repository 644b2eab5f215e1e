local still = require "still"

return still.picture(function()
    color(yellow)
    ring(still.star(0, 0.24, 14, 0.66, 0.58))
    color(red)
    circle(0, 0.24, 0.46)
    color(orange)
    blob {0, 0.56, 0, 0.56, 0.2, 0.2, 0.14, 0, 0, -0.06, -0.14, 0, -0.2, 0.2}
    color(white)
    still.write("ZUMBREK", 0, -0.88, 0.26)
end)
