local emblem = require "emblem"

return emblem.of("AAPL", white, function()
    color(white)
    emblem.box(-0.62, -1, 0.62, 1, 0.2)
    color(magenta)
    ball(-0.17, -0.33, 0.17, 0.13)
    line {0, -0.33, 0, 0.5, 0.32, 0.3}
end)
