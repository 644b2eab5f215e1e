-- The body of the lock: two rings with a channel between them, in which pointer and target lie.
class "Body" (Object)

LOCK_CENTRE = Vector(400, 400)

local INNER, OUTER = 90, 150
CHANNEL_RADIUS = (INNER + OUTER) / 2

local pairs_of_colors = {
    { Colors.CYAN, Colors.MAGENTA }, { Colors.MAGENTA, Colors.YELLOW },
    { Colors.YELLOW, Colors.CYAN }, { Colors.CYAN, Colors.MAGENTA }
}

function Body:OnDraw()
    for radius, corners in pairs { [INNER] = 16, [OUTER] = 20 } do
        Graphics.render_paired_circle(LOCK_CENTRE.x, LOCK_CENTRE.y, radius, corners, pairs_of_colors, -math.pi / 2, 1)
    end
end
