local emblem = require "emblem"

return emblem.of("FIT", cyan, function()
    color(azure)
    line {-0.4, 0.62, -0.3, 1, 0.3, 1, 0.4, 0.62}
    line {-0.4, -0.62, -0.3, -1, 0.3, -1, 0.4, -0.62}
    color(white)
    emblem.box(-0.72, -0.62, 0.72, 0.62, 0.25)
    color(red)
    line {-0.55, 0, -0.25, 0, -0.1, 0.38, 0.1, -0.38, 0.25, 0, 0.55, 0}
end)
