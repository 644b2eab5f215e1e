local emblem = require "emblem"

return emblem.of("BABA", orange, function()
    color(white)
    ring {-1.5, -0.3, 1.5, -0.3, 1.15, -0.95, -1.25, -0.95}
    for i, place in ipairs {{-1.1, -0.2}, {0.05, -0.2}, {-0.5, 0.4}} do
        local x, y = table.unpack(place)
        color(({orange, cyan, yellow})[i])
        ring {x, y, x + 1.05, y, x + 1.05, y + 0.5, x, y + 0.5}
    end
end)
