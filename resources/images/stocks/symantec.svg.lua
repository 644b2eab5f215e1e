local emblem = require "emblem"

return emblem.of("SYMC", yellow, function()
    color(white)
    curve {-0.45, 0.1, -0.45, 0.1, -0.45, 0.6, -0.3, 0.9, 0, 1, 0.3, 0.9, 0.45, 0.6, 0.45, 0.1, 0.45, 0.1}
    color(yellow)
    emblem.box(-0.78, -0.98, 0.78, 0.12, 0.14)
    color(cyan)
    line {-0.35, -0.42, -0.08, -0.7, 0.4, -0.15}
end)
