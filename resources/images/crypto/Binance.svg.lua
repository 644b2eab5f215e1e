local emblem = require "emblem"

return emblem.coin("BNB", yellow, function()
    color(white)
    line {-0.55, 0.22, 0.55, 0.22, 0.25, 0.5}
    line {0.55, -0.22, -0.55, -0.22, -0.25, -0.5}
end)
