local still = require "still"

local loops, rounds, width = 8, 3, 0.042

-- The middle of the band; it comes back after three rounds.
local function middle(t)
    local r = 0.62 + 0.27 * cos(loops / rounds * t)
    return r * sin(t), r * cos(t)
end

local function edge(t, side)
    local x, y = middle(t)
    local x1, y1 = middle(t + 0.001)
    local length = sqrt((x1 - x) ^ 2 + (y1 - y) ^ 2)
    return x + (y1 - y) / length * side, y - (x1 - x) / length * side
end

-- One crossing lies above, the next one below.
local function isAbove(phase)
    local half = phase % tau < tau / 2 and -1 or 1
    return half * cos(rounds * phase) > 0
end

local function band(from, to)
    local left, right, outline = {}, {}, {}
    local steps = 14
    for i = 0, steps do
        for side, points in pairs {[width] = left, [-width] = right} do
            local x, y = edge(lerp(from, to, i / steps), side)
            points[#points + 1] = x
            points[#points + 1] = y
        end
    end
    for i = 1, #left do outline[i] = left[i] end
    for i = #right - 1, 1, -2 do
        outline[#outline + 1] = right[i]
        outline[#outline + 1] = right[i + 1]
    end
    cover(outline)
    curve(left)
    curve(right)
    local thread = {}
    for i = 0, steps do
        local x, y = middle(lerp(from, to, i / steps))
        thread[#thread + 1] = x
        thread[#thread + 1] = y
    end
    curve(thread)
end

return still.picture(function()
    for _, above in ipairs {false, true} do
        -- Phases at which the band changes between above and below.
        local changes = {0, 1 / 6, 1 / 2, 5 / 6, 1, 7 / 6, 3 / 2, 11 / 6, 2}
        for round = 0, loops - 1 do
            for i = 1, #changes - 1 do
                local from, to = changes[i] * tau / 2, changes[i + 1] * tau / 2
                if isAbove((from + to) / 2) == above then
                    band((from + round * tau) * rounds / loops, (to + round * tau) * rounds / loops)
                end
            end
        end
    end
    circle(0, 0, 0.97)
    circle(0, 0, 0.26)
    still.around(0, 0, 4, function()
        loop {0, 0, 0, 0, 0.09, 0.11, 0, 0.22, 0, 0.22, -0.09, 0.11}
    end)
end)
