local emblem = require "emblem"
local still = require "still"

return emblem.of("DIS", magenta, function()
    color(white)
    line {-0.65, -1, 0, 0.12, 0.65, -1}
    color(azure)
    circle(0, 0.12, 0.55)
    for i = 0, 2 do
        push() move(0, 0.12) turn(60 * i) line {-0.55, 0, 0.55, 0} pop()
    end
    still.around(0, 0.12, 6, function(i)
        color(({red, orange, yellow, lime, cyan, magenta})[i + 1])
        circle(0.72, 0, 0.16)
    end)
end)
