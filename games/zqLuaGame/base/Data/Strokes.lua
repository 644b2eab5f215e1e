-- The strokes that all games draw with. A game's "Data/Graphics.lua" includes this, sets how long its beam dwells and
-- adds or replaces what is its own. Coordinates are those of a square screen, y down.

SCREEN_WIDTH = SCREEN_WIDTH or 800
SCREEN_HEIGHT = SCREEN_WIDTH
HALF_SCREEN_WIDTH = SCREEN_WIDTH / 2
HALF_SCREEN_HEIGHT = SCREEN_HEIGHT / 2
MAX_VAL = 0.99

Graphics = {
    visualizer = nil,
    -- How often a point is given, to hold the beam there.
    dwell = {
        line = 3, -- at the points of a line
        circle = 5, -- at the corners of a circle, unless it says otherwise
        closing = 3 -- more, where a circle closes
    },
    line_parts = 5 -- steps of colour between two points of a gradient line
}

function Graphics.init_visualizer(visualizer) Graphics.visualizer = visualizer end

-- One stroke. `Point(i)` gives the x, y, colour and dwelling of its i-th point.
function Graphics.stroke(count, Point)
    local renderer = Graphics.visualizer.m_renderer
    renderer:begin(OL_LINESTRIP)
    for i = 1, count do
        local x, y, color, dwelling = Point(i)
        renderer:vertex(x / HALF_SCREEN_WIDTH - MAX_VAL, MAX_VAL - y / HALF_SCREEN_WIDTH, color, dwelling)
    end
    renderer:end_()
end

-- The points of a circle and the first one again, where it closes. `Color(i)` colours the i-th one.
function Graphics.ring(cx, cy, r, n, Color, angle, dwelling)
    local step = 2 * math.pi / n
    Graphics.stroke(n + 1, function(i)
        local a = angle + step * i
        return cx + r * math.cos(a), cy + r * math.sin(a), Color(i), i > n and dwelling + Graphics.dwell.closing or dwelling
    end)
end

-- n + 1 points from a to b.
function DivideLineOnSegments(a, b, n)
    local points = {}
    for i = 0, n do points[i + 1] = a + (b - a) * (i / n) end
    return points
end

function Graphics.render_linestrip(points, color, dwelling)
    dwelling = (dwelling or 1) * Graphics.dwell.line
    Graphics.stroke(#points, function(i) return points[i].x, points[i].y, color or Colors.RED, dwelling end)
end

function Graphics.render_circle(cx, cy, r, n, color, angle, dwelling)
    local function Color() return color or Colors.RED end
    Graphics.ring(cx, cy, r, n, Color, angle or 0, dwelling or Graphics.dwell.circle)
end

function Graphics.render_gradient_circle(cx, cy, r, n, c1, c2, angle, dwelling)
    local function Color(i) return i > n and c2 or zqColorUtil.lerpInt(c1, c2, (i - 1) / (n + 1)) end
    Graphics.ring(cx, cy, r, n, Color, angle or 0, dwelling or 1)
end

-- A colour for each point, the closing one included.
function Graphics.render_gradient_circle_by_color_scheme(cx, cy, r, n, colors, angle, dwelling)
    Graphics.ring(cx, cy, r, n, function(i) return colors[i] end, angle or 0, dwelling or Graphics.dwell.circle)
end

-- The first part (0 to 1) of a circle of n corners, open at its end.
function Graphics.render_arc(cx, cy, r, n, part, c1, c2, angle, dwelling)
    local count = math.floor(part * n)
    Graphics.stroke(count, function(i)
        local a = (angle or 0) + 2 * math.pi * i / n
        return cx + r * math.cos(a), cy + r * math.sin(a), zqColorUtil.lerpInt(c1, c2, (i - 1) / (n + 1)),
            (dwelling or 1) + (i == count and Graphics.dwell.closing or 0)
    end)
end

-- A ring that runs through one pair of colours after the other, each as long as the others.
function Graphics.render_paired_circle(cx, cy, r, n, pairs, angle, dwelling)
    local run = n / #pairs
    Graphics.ring(cx, cy, r, n, function(i)
        if i > n then return pairs[#pairs][2] end
        local pair = pairs[math.ceil(i / run)]
        return zqColorUtil.lerpInt(pair[1], pair[2], ((i - 1) % run + 1) / run)
    end, angle or 0, dwelling or 1)
end

local function corners(x, y, w, h)
    return { Vector(x, y), Vector(x + w, y), Vector(x + w, y + h), Vector(x, y + h), Vector(x, y) }
end

function Graphics.render_rectangle(x, y, w, h, color, extra)
    local points = corners(x, y, w, h)
    Graphics.stroke(#points, function(i) return points[i].x, points[i].y, color or Colors.RED, 1 + (extra or 0) end)
end

-- From corner to corner the colour goes on from c1 to c2.
function Graphics.render_shaded_rectangle(x, y, w, h, c1, c2, extra)
    local points = corners(x, y, w, h)
    Graphics.stroke(#points, function(i)
        return points[i].x, points[i].y, zqColorUtil.lerpInt(c1, c2, (i - 1) / #points), 1 + (extra or 0)
    end)
end

-- Every side in colours of its own.
local sides = {
    { Colors.CYAN, Colors.MAGENTA }, { Colors.MAGENTA, Colors.YELLOW },
    { Colors.YELLOW, Colors.CYAN }, { Colors.RED, Colors.GREEN }
}
local SIDE_PARTS = 10

function Graphics.render_gradient_rectangle(x, y, w, h, _, _, extra)
    Graphics.gradient_line(corners(x, y, w, h), sides, SIDE_PARTS, 1 + (extra or 0))
end

-- A line whose i-th piece runs through the i-th pair of colours, in that many parts.
function Graphics.gradient_line(points, pairs, parts, dwelling)
    local vertices = {}
    for piece = 1, #points - 1 do
        local from, way, pair = points[piece], points[piece + 1] - points[piece], pairs[piece]
        for part = 0, parts do
            local place = from + way * (part / parts)
            table.insert(vertices, { place.x, place.y, zqColorUtil.lerpInt(pair[1], pair[2], part / (parts + 1)) })
        end
    end
    Graphics.stroke(#vertices, function(i)
        local vertex = vertices[i]
        return vertex[1], vertex[2], vertex[3], dwelling
    end)
end

-- A line from colour to colour; as many colours as points.
function Graphics.render_gradient_linestrip(points, colors)
    assert(#colors >= 2 and #colors >= #points, "a gradient needs a colour for each point")
    local pairs = { { colors[1], colors[2] } }
    for k = 2, #points - 1 do pairs[k] = { colors[k - 1], colors[k] } end
    Graphics.gradient_line(points, pairs, Graphics.line_parts, 2)
end

local LEAST_TURN = math.cos(0.1) -- radians; what turns less is no corner

local function isCorner(before, point, after)
    local from, to = point - before, after - point
    return from.x * to.x + from.y * to.y < LEAST_TURN * from:GetLength() * to:GetLength()
end

-- A line in the colours of `Color(i)`, which is held so often at its ends and where it turns.
function Graphics.render_polygon(points, Color, dwelling)
    Graphics.stroke(#points, function(i)
        local point = points[i]
        local is_held = i == 1 or i == #points or isCorner(points[i - 1], point, points[i + 1])
        return point.x, point.y, Color(i), is_held and dwelling or 1
    end)
end

function Graphics.render_text(label) label:innerDraw(Graphics.visualizer.m_renderer) end
