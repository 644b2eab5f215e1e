local still = require "still"

local limbs, leaves

-- Grows a branch and those that it ends in, each one thinner, shorter and straighter. Twigs have leaves.
local function grow(x, y, angle, length, radius, spread, depth)
    local x1, y1 = x + length * cos(angle), y + length * sin(angle)
    local thin = depth == 0 and 0.3 or 0.7
    for _, value in ipairs {x, y, radius, x1, y1, radius * thin} do limbs[#limbs + 1] = value end
    if depth < 2 then
        for _, side in ipairs {-1, 1} do
            leaves[#leaves + 1] = {lerp(x, x1, 0.6), lerp(y, y1, 0.6), angle + 0.9 * side}
        end
    end
    if depth == 0 then
        leaves[#leaves + 1] = {x1, y1, angle}
        return
    end
    -- The trunk ends in three branches.
    for _, side in ipairs(depth == 4 and {-1, 0, 1} or {-1, 1}) do
        local share = depth == 4 and side == 0 and 0.85 or 1
        grow(x1, y1, angle + side * spread, length * 0.76 * share, radius * 0.66, spread * 0.56, depth - 1)
    end
end

return still.picture(function()
    circle(0, 0, 0.97)
    circle(0, 0, 0.91)
    still.around(0, 0, 36, function() circle(0, 0.94, 0.016) end)
    limbs, leaves = {}, {}
    grow(0, -0.36, tau / 4, 0.35, 0.08, 0.98, 4)
    local crown
    crown, leaves = leaves, {}
    for _, side in ipairs {-1, 1} do grow(0, -0.34, -tau / 4 + side * 0.85, 0.22, 0.06, 0.5, 3) end
    for _, leaf in ipairs(crown) do
        push() move(leaf[1], leaf[2]) turn(math.deg(leaf[3]) - 90)
        blob {0, 0, 0, 0, 0.026, 0.05, 0, 0.1, 0, 0.1, -0.026, 0.05}
        pop()
    end
    body(limbs, 0.012)
end)
