local still = require "still"
local weave = require "weave"

-- Three links of a chain.
return still.picture(function()
    local rings = {}
    for i, c in ipairs {magenta, yellow, cyan} do
        local x, y = 0.38 * sin(tau * i / 3), 0.38 * cos(tau * i / 3) - 0.09
        local function at(t) return x + 0.53 * cos(tau * t), y + 0.53 * sin(tau * t) end
        rings[i] = {color = {c}, width = 0.11, at = at}
    end
    weave(rings)
end)
