local emblem = require "emblem"

return emblem.of("REDDIT", orange, function()
    color(orange)
    ring {-0.7, 0.98, -0.05, 0.3, -0.42, 0.3, -0.42, -0.75, -0.98, -0.75, -0.98, 0.3, -1.35, 0.3}
    color(azure)
    ring {0.7, -0.98, 0.05, -0.3, 0.42, -0.3, 0.42, 0.75, 0.98, 0.75, 0.98, -0.3, 1.35, -0.3}
end)
