-- Two bars with a way between them.
class "DoubleLine" (Obstacle)

function DoubleLine:__init(position)
    Obstacle.__init(self, position)
    local length, gap, color = math.random(60, 140), Vector(math.random(60, 150), 0), self.RandomColor()
    self.left = Line(position - gap, length, color)
    self.right = Line(position + gap, length, color)
    self:AddChild(self.left)
    self:AddChild(self.right)
end

function DoubleLine:Move(climb)
    Obstacle.Move(self, climb)
    self.left:Move(climb)
    self.right:Move(climb)
end

function DoubleLine:Contains(point) return self.left:Contains(point) or self.right:Contains(point) end
