local emblem = require "emblem"

return emblem.coin("XRP", azure, function()
    color(white)
    line {-0.5, 0.5, 0.5, -0.5}
    line {-0.5, -0.5, 0.5, 0.5}
end)
