local emblem = require "emblem"

return emblem.of("AMZN", orange, function()
    color(orange)
    ring {0, 1, 0.95, 0.55, 0.95, -0.5, 0, -0.95, -0.95, -0.5, -0.95, 0.55}
    line {-0.95, 0.55, 0, 0.1, 0.95, 0.55}
    line {0, 0.1, 0, -0.95}
    color(white)
    line {-0.55, 0.79, 0.4, 0.34, 0.4, -0.1}
end)
