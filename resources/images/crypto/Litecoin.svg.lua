local emblem = require "emblem"

return emblem.coin("LTC", cyan, function()
    color(white)
    line {0, 0.65, -0.2, -0.5, 0.42, -0.5}
    line {-0.45, -0.15, 0.3, 0.2}
end)
