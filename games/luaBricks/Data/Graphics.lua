SCREEN_WIDTH = 2000
include("Data/Strokes.lua")

Graphics.dwell.closing = 0

-- A colour on its way to half white.
function Graphics.Brighten(color, part) return zqColorUtil.lerpInt(color, (color + Colors.WHITE) // 2, part) end

-- From point to point brighter.
function Graphics.render_bright_circle(cx, cy, r, n, color, angle)
    Graphics.ring(cx, cy, r, n, function(i)
        color = Graphics.Brighten(color, i / (n + 1))
        return color
    end, angle or 0, 5)
end

local BALL_COLORS = {}
for i = 1, 7 do BALL_COLORS[i] = i % 2 == 1 and Colors.RED or Colors.YELLOW end

function Graphics.render_ball(cx, cy, r, angle)
    Graphics.render_gradient_circle_by_color_scheme(cx, cy, r, 6, BALL_COLORS, angle, 5)
end
