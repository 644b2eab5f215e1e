-- Closed ribbons that pass over and under each other by turns:
--
--     require "weave" {{color = {cyan}, width = 0.1, at = function(t) return cos(tau * t), sin(tau * t) end}}
--
-- `at` tells the place for 0 to 1, `color` is what the function of that name takes.
local Steps = 240 -- places of a ribbon
local Gap = 0.035 -- what the upper one keeps clear on both sides
local Reach = Steps // 12 -- how far from a crossing a ribbon can be hidden

-- Whether the line through a and b runs between c and d.
local function separates(a, b, c, d)
    local function side(p) return (b[1] - a[1]) * (p[2] - a[2]) > (b[2] - a[2]) * (p[1] - a[1]) end
    return side(c) ~= side(d)
end

-- All crossings of a ribbon, in order; each knows its `twin`, the same place seen from the other ribbon.
local function findCrossings(ribbons)
    local known = {}
    for i, one in ipairs(ribbons) do
        for k = 0, Steps - 1 do
            for j, other in ipairs(ribbons) do
                for m = 0, Steps - 1 do
                    local a, b, c, d = one[k], one[(k + 1) % Steps], other[m], other[(m + 1) % Steps]
                    local isSame = i == j and min((k - m) % Steps, (m - k) % Steps) < 2
                    if not isSame and separates(a, b, c, d) and separates(c, d, a, b) then
                        local crossing = {at = k, ribbon = one, twin = known[m .. " " .. j .. " " .. k .. " " .. i]}
                        if crossing.twin then crossing.twin.twin = crossing end
                        known[k .. " " .. i .. " " .. m .. " " .. j] = crossing
                        table.insert(one.crossings, crossing)
                    end
                end
            end
        end
    end
end

-- Who is above at one crossing is below at the next, and so is who comes across there.
local function layOver(ribbon, first, isAbove)
    for n = 0, #ribbon.crossings - 1 do
        local crossing = ribbon.crossings[(first + n - 1) % #ribbon.crossings + 1]
        crossing.isAbove = isAbove
        local twin = crossing.twin
        if twin.isAbove == nil and twin.ribbon ~= ribbon then
            for other, c in ipairs(twin.ribbon.crossings) do
                if c == twin then layOver(twin.ribbon, other, not isAbove) end
            end
        end
        isAbove = not isAbove
    end
end

local function isHidden(ribbon, k, x, y)
    for _, crossing in ipairs(ribbon.crossings) do
        if not crossing.isAbove and min((k - crossing.at) % Steps, (crossing.at - k) % Steps) < Reach then
            local upper = crossing.twin.ribbon
            for m = crossing.twin.at - Reach, crossing.twin.at + Reach do
                local place = upper[m % Steps]
                if (x - place[1]) ^ 2 + (y - place[2]) ^ 2 < (upper.width / 2 + Gap) ^ 2 then return true end
            end
        end
    end
    return false
end

-- The lines of one edge, which lies so far to the left of the ribbon's middle.
local function drawEdge(ribbon, left)
    local function point(k)
        local place, before, after = ribbon[k % Steps], ribbon[(k - 1) % Steps], ribbon[(k + 1) % Steps]
        local dx, dy = after[1] - before[1], after[2] - before[2]
        local way = math.sqrt(dx ^ 2 + dy ^ 2)
        return place[1] - left * dy / way, place[2] + left * dx / way
    end
    local first = 0 -- where it is hidden, so that no line is cut in two
    while first < Steps and not isHidden(ribbon, first, point(first)) do first = first + 1 end
    local stroke = {}
    for k = first, first + Steps do
        local x, y = point(k)
        if first == Steps or not isHidden(ribbon, k % Steps, x, y) then
            stroke[#stroke + 1] = x
            stroke[#stroke + 1] = y
        elseif #stroke > 0 then
            line(stroke)
            stroke = {}
        end
    end
    if #stroke > 0 then line(stroke) end
end

return function(ribbons)
    for _, ribbon in ipairs(ribbons) do
        ribbon.crossings = {}
        for k = 0, Steps - 1 do ribbon[k] = {ribbon.at(k / Steps)} end
    end
    findCrossings(ribbons)
    for _, ribbon in ipairs(ribbons) do
        if ribbon.crossings[1] and ribbon.crossings[1].isAbove == nil then layOver(ribbon, 1, true) end
        color(table.unpack(ribbon.color))
        drawEdge(ribbon, -ribbon.width / 2)
        drawEdge(ribbon, ribbon.width / 2)
    end
end
