local still = require "still"

-- The right half, in facets as a cut stone has them.
local neck = {
    {0.12, 0, 0.2, 0.02, 0.3, -0.3, 0.12, -0.4}, {0.12, -0.4, 0.3, -0.3, 0.26, -0.62},
    {0.3, -0.3, 0.46, -0.68, 0.26, -0.62}, {0.12, -0.4, 0.26, -0.62, 0.14, -0.78, 0, -0.66, 0, -0.5},
    {0.26, -0.62, 0.46, -0.68, 0.2, -0.87, 0.14, -0.78}, {0, -0.66, 0.14, -0.78, 0.2, -0.87, 0, -0.98},
}
local ears = {{0.2, 0.16, 0.32, 0.26, 0.54, 0.24, 0.25, 0.12}, {0.25, 0.12, 0.54, 0.24, 0.42, 0.08, 0.21, 0.04}}
local head = {
    {0, 0.24, 0.1, 0.27, 0.07, 0.08, 0, 0}, {0.1, 0.27, 0.2, 0.16, 0.21, 0.04, 0.07, 0.08},
    {0.07, 0.08, 0.21, 0.04, 0.15, -0.14, 0.06, -0.1}, {0, 0, 0.07, 0.08, 0.06, -0.1, 0.055, -0.34, 0, -0.36},
    {0.06, -0.1, 0.15, -0.14, 0.1, -0.34, 0.055, -0.34}, {0.055, -0.34, 0.1, -0.34, 0.115, -0.44, 0.05, -0.43},
    {0, -0.36, 0.055, -0.34, 0.05, -0.43, 0.03, -0.48, 0, -0.49},
    {0, -0.49, 0.03, -0.48, 0.05, -0.43, 0.115, -0.44, 0.07, -0.53, 0, -0.56},
}
local antler = {
    0.1, 0.24, 0.036, 0.2, 0.42, 0.032, 0.2, 0.42, 0.032, 0.42, 0.54, 0.028, 0.42, 0.54, 0.028, 0.56, 0.74, 0.022,
    0.56, 0.74, 0.022, 0.54, 0.96, 0.008, 0.2, 0.42, 0.028, 0.16, 0.66, 0.008, 0.32, 0.485, 0.026, 0.31, 0.8, 0.008,
    0.45, 0.58, 0.024, 0.42, 0.9, 0.008, 0.5, 0.65, 0.022, 0.74, 0.8, 0.008, 0.14, 0.31, 0.026, 0.03, 0.48, 0.008,
}

-- Hides what is behind. An edge that two facets share is burned once.
local function draw(facets)
    local isDone = {}
    for _, side in ipairs {1, -1} do
        push() scale(side, 1)
        for _, facet in ipairs(facets) do cover(facet) end
        pop()
    end
    for _, side in ipairs {1, -1} do
        for _, facet in ipairs(facets) do
            for i = 1, #facet, 2 do
                local x, y = side * facet[i] + 0, facet[i + 1]
                local x1, y1 = side * (facet[i + 2] or facet[1]) + 0, facet[i + 3] or facet[2]
                if x > x1 or (x == x1 and y > y1) then x, y, x1, y1 = x1, y1, x, y end
                local key = table.concat({x, y, x1, y1}, " ")
                if not isDone[key] then line {x, y, x1, y1} end
                isDone[key] = true
            end
        end
    end
end

return still.picture(function()
    still.both(function() body(antler, 0.03) end)
    draw(ears)
    draw(neck)
    draw(head)
    still.both(function() ring {0.1, 0.02, 0.17, 0.04, 0.16, -0.005, 0.115, -0.02} end)
end)
