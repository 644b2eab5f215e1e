include("Data/Strokes.lua")

Graphics.dwell.closing = 0

local GATE_COLORS = { Colors.YELLOW, Colors.GREEN, Colors.CYAN, Colors.MAGENTA, Colors.YELLOW }
local GATE_PARTS = 12 -- of each long side

-- A tall box in colours that rise on both sides.
function Graphics.render_gate(x, y, w, h, seconds)
    local points, colors = {}, {}
    for side = 0, 1 do
        for part = 0, GATE_PARTS do
            local height = side == 0 and part or GATE_PARTS - part
            table.insert(points, Vector(x + side * w, y + h - height / GATE_PARTS * h))
            local place = (2 * seconds - height / 3) % (#GATE_COLORS - 1)
            local from = math.floor(place) + 1
            table.insert(colors, zqColorUtil.lerpInt(GATE_COLORS[from], GATE_COLORS[from + 1], place % 1))
        end
    end
    table.insert(points, points[1])
    table.insert(colors, colors[1])
    Graphics.render_polygon(points, function(i) return colors[i] end, 3)
end
