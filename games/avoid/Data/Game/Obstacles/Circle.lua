class "Circle" (Obstacle)

function Circle:__init(position)
    Obstacle.__init(self, position)
    self.radius = math.random(30, 100)
end

function Circle:OnDraw()
    Graphics.render_gradient_circle(self.position.x, self.position.y, self.radius, 8, Colors.RED, Colors.CYAN, 0, 1)
end

function Circle:Contains(point) return (point - self.position):GetLength() < self.radius end
