local emblem = require "emblem"
local still = require "still"

return emblem.of("V", azure, function()
    color(yellow)
    line {-0.35, 0.72, -0.35, 1, 0.35, 1, 0.35, 0.72}
    color(azure)
    emblem.box(-0.6, -1, 0.6, 0.72, 0.14)
    color(white)
    ring {-0.4, 0.18, 0.4, 0.18, 0.4, 0.5, -0.4, 0.5}
    for i, c in ipairs {red, yellow, lime} do
        color(c)
        line {-0.62 + 0.31 * i, -0.65, -0.62 + 0.31 * i, -0.15}
    end
    color(white)
    curve(still.arc(0.6, 0.2, 0.4, 0.55, -45, 45))
    curve(still.arc(0.6, 0.2, 0.72, 0.9, -45, 45))
end)
