local emblem = require "emblem"

return emblem.of("YOUTUBE", red, function()
    color(white)
    circle(-0.7, 0.62, 0.34)
    circle(0.12, 0.62, 0.34)
    color(red)
    emblem.box(-1.1, -0.9, 0.55, 0.22, 0.12)
    color(white)
    ring {0.68, -0.2, 1.25, 0.12, 1.25, -0.8, 0.68, -0.48}
end)
