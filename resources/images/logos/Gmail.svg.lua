local emblem = require "emblem"

return emblem.of("GMAIL", white, function()
    color(white)
    ring {-1.2, -0.8, 1.2, -0.8, 1.2, 0.75, -1.2, 0.75}
    color(azure)
    line {-1.1, 0.65, 0, -0.2, 1.1, 0.65}
    color(red)
    ball(1.15, 0.72, 0.25)
end)
