local emblem = require "emblem"

return emblem.of("MA", orange, function()
    turn(10)
    color(orange)
    emblem.box(-1.2, -0.75, 1.2, 0.75, 0.16)
    color(white)
    line {-1.15, 0.36, 1.15, 0.36}
    color(yellow)
    ring {-0.9, -0.2, -0.45, -0.2, -0.45, 0.12, -0.9, 0.12}
    color(white)
    line {-0.9, -0.48, 0.3, -0.48}
end)
