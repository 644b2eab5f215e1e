-- Joins loose edges, { from, to, color } each, into as few strokes as possible. A stroke is a list of points, with
-- the colour of the way to each in its `colors`; a closed one ends with its first point. Ends that lie within 2 units
-- of each other are one. Draw it with `Graphics.render_polygon`; make it when something changed, not in every frame.

local NEAR = 2

-- Ends by the square in which they lie, so that nobody has to look at all of them. Squares that share a number by
-- chance do no harm.
local function squareOf(x, y) return x // (2 * NEAR) * 73856093 ~ y // (2 * NEAR) * 19349663 end

local function CollectEnds(edges)
    local squares = {}
    for _, edge in ipairs(edges) do
        for _, point in ipairs { edge[1], edge[2] } do
            local square = squareOf(math.floor(point.x), math.floor(point.y))
            squares[square] = squares[square] or {}
            table.insert(squares[square], edge)
        end
    end
    return squares
end

local function isNear(a, b) return math.abs(a.x - b.x) <= NEAR and math.abs(a.y - b.y) <= NEAR end

-- An edge that nobody has used, with its far end.
local function FindNext(squares, used, point)
    for _, dx in ipairs { -NEAR, NEAR } do
        for _, dy in ipairs { -NEAR, NEAR } do
            local square = squareOf(math.floor(point.x + dx), math.floor(point.y + dy))
            for _, edge in ipairs(squares[square] or {}) do
                if not used[edge] then
                    if isNear(edge[1], point) then return edge, edge[2] end
                    if isNear(edge[2], point) then return edge, edge[1] end
                end
            end
        end
    end
end

function JoinEdges(edges)
    local squares, used, strokes = CollectEnds(edges), {}, {}
    for _, first in ipairs(edges) do
        if not used[first] then
            local stroke = { first[1], colors = { first[3] } }
            local edge, far = first, first[2]
            while edge do
                used[edge] = true
                table.insert(stroke, far)
                table.insert(stroke.colors, edge[3])
                if isNear(far, stroke[1]) then break end
                edge, far = FindNext(squares, used, far)
            end
            table.insert(strokes, stroke)
        end
    end
    return strokes
end
