local emblem = require "emblem"

return emblem.coin("ADA", blue, function()
    color(cyan)
    line {-0.45, -0.55, 0, 0.65, 0.45, -0.55}
    line {-0.55, 0.05, 0.55, 0.05}
    line {-0.6, -0.2, 0.6, -0.2}
end)
