local emblem = require "emblem"

return emblem.of("BAC", azure, function()
    color(red)
    ring {-1.2, 0.35, 0, 1, 1.2, 0.35}
    color(white)
    for x = -0.8, 0.8, 0.53 do line {x, 0.22, x, -0.62} end
    color(azure)
    ring {-1.2, -0.75, 1.2, -0.75, 1.2, -0.98, -1.2, -0.98}
end)
