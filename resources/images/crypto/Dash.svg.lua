local emblem = require "emblem"

return emblem.coin("DASH", azure, function()
    color(white)
    line {0, 0.5, 0.5, 0, 0, -0.5}
    color(cyan)
    line {-0.5, 0.5, 0, 0, -0.5, -0.5}
end)
