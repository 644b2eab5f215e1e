local still = require "still"

local limbs, leaves

-- Grows a branch and those that it ends in, each one thinner, shorter and straighter. Twigs have leaves.
local function grow(x, y, angle, length, radius, spread, depth)
    local x1, y1 = x + length * cos(angle), y + length * sin(angle)
    local thin = depth == 0 and 0.3 or 0.7
    for _, value in ipairs {x, y, radius, x1, y1, radius * thin} do limbs[#limbs + 1] = value end
    if depth == 0 then
        for _, side in ipairs {-1, 1} do
            leaves[#leaves + 1] = {lerp(x, x1, 0.6), lerp(y, y1, 0.6), angle + 0.9 * side}
        end
        leaves[#leaves + 1] = {x1, y1, angle}
        return
    end
    -- The trunk ends in three branches.
    for _, side in ipairs(depth == 3 and {-1, 0, 1} or {-1, 1}) do
        local share = depth == 3 and side == 0 and 0.85 or 1
        grow(x1, y1, angle + side * spread, length * 0.76 * share, radius * 0.66, spread * 0.56, depth - 1)
    end
end

return still.picture(function()
    circle(0, 0, 0.97)
    circle(0, 0, 0.91)
    for side = -1, 1, 2 do -- a rope
        local strand = {}
        for i = 0, 95 do
            local r = 0.94 + 0.022 * side * sin(tau * i / 4)
            strand[#strand + 1] = r * sin(tau * i / 96)
            strand[#strand + 1] = r * cos(tau * i / 96)
        end
        loop(strand)
    end
    limbs, leaves = {}, {}
    grow(0, -0.36, tau / 4, 0.38, 0.085, 0.98, 3)
    local crown
    crown, leaves = leaves, {}
    for _, side in ipairs {-1, 1} do grow(0, -0.34, -tau / 4 + side * 0.85, 0.26, 0.065, 0.5, 2) end
    for _, leaf in ipairs(crown) do
        push() move(leaf[1], leaf[2]) turn(math.deg(leaf[3]) - 90)
        blob {0, 0, 0, 0, 0.042, 0.08, 0, 0.17, 0, 0.17, -0.042, 0.08}
        pop()
    end
    body(limbs, 0.012)
end)
