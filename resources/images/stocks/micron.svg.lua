local emblem = require "emblem"

return emblem.of("MU", lime, function()
    local edge = emblem.comb(-1.4, 1.4, -0.62, -0.4, 6)
    table.move({1.4, 0.55, -1.4, 0.55}, 1, 4, #edge + 1, edge)
    color(lime)
    ring(edge)
    color(white)
    for x = -1.2, 0.9, 0.66 do ring {x, -0.18, x + 0.44, -0.18, x + 0.44, 0.34, x, 0.34} end
end)
