local emblem = require "emblem"
local still = require "still"

return emblem.coin("EOS", magenta, function()
    color(yellow)
    curve(still.arc(0, -0.25, 0.4, 0.4, 0, 180))
    still.around(0, -0.25, 8, function(i) if i < 2 or i > 6 then line {0, 0.55, 0, 0.8} end end)
    color(white)
    line {-0.8, -0.25, 0.8, -0.25}
end)
