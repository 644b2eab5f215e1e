local emblem = require "emblem"

return emblem.coin("ETH", violet, function()
    color(cyan)
    ring {0, 0.75, 0.46, -0.02, 0, -0.75, -0.46, -0.02}
    line {-0.46, -0.02, 0, -0.25, 0.46, -0.02}
end)
