local emblem = require "emblem"

return emblem.of("NFLX", red, function()
    color(white)
    line {-0.45, -1, 0.45, -1}
    color(red)
    emblem.box(-1.3, -0.72, 1.3, 0.95, 0.12)
    color(white)
    ring {-0.3, -0.32, -0.3, 0.56, 0.5, 0.12}
end)
