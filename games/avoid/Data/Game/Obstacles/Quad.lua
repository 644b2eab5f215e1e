-- A square that stands on a corner.
class "Quad" (Obstacle)

local COLORS = { Colors.YELLOW, Colors.MAGENTA, Colors.CYAN, Colors.RED, Colors.ORANGE }

function Quad:__init(position)
    Obstacle.__init(self, position)
    local half = math.random(40, 110) // 2
    self.corners = {}
    for i, corner in ipairs { Vector(half, half), Vector(-half, half), Vector(-half, -half), Vector(half, -half) } do
        self.corners[i] = corner:Rotate(math.pi / 4)
    end
end

function Quad:GetOutline()
    local outline = {}
    for i = 1, 5 do outline[i] = self.position + self.corners[(i - 1) % 4 + 1] end
    return outline
end

function Quad:OnDraw() Graphics.render_gradient_linestrip(self:GetOutline(), COLORS) end

function Quad:Contains(point)
    local a, b, c, d = table.unpack(self:GetOutline())
    return IsPointBelongToTriangle(point, { a, b, c }) or IsPointBelongToTriangle(point, { c, d, a })
end
