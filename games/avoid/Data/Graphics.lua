include("Data/Strokes.lua")

Graphics.dwell.line = 1
Graphics.line_parts = 10

-- A line in n parts that change between two colours.
function Graphics.render_zebra_line(a, b, n, colors)
    local points = DivideLineOnSegments(a, b, n)
    Graphics.stroke(#points, function(i) return points[i].x, points[i].y, colors[i % 2 + 1], 1 end)
end
