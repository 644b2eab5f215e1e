local still = require "still"
local weave = require "weave"

-- A ribbon that ties itself into a knot, over and under, and has no end.
return still.picture(function()
    local function at(t)
        local a = tau * t
        return 0.3 * (sin(a) + 2 * sin(2 * a)), 0.3 * (cos(a) - 2 * cos(2 * a)) + 0.13
    end
    weave {{color = {cyan, -0.9, 0, magenta, 0.9, 0}, width = 0.14, at = at}}
end)
