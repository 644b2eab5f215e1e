-- An upright bar.
class "Line" (Obstacle)

local HALF_WIDTH = 5

function Line:__init(position, length, color)
    Obstacle.__init(self, position)
    self.half = Vector(HALF_WIDTH, (length or math.random(60, 140)) / 2)
    self.color = color or self.RandomColor()
end

function Line:OnDraw()
    local start, finish = self.position - self.half, self.position + self.half
    Graphics.render_linestrip({
        start, Vector(finish.x, start.y), finish, Vector(start.x, finish.y), start
    }, self.color)
end

function Line:Contains(point)
    return IsPointInRectangle(point, { start = self.position - self.half, finish = self.position + self.half })
end
