-- Two spheres that do the ball good. Both lie in an arc that turns.
class "Sphere" (Disc)

local RADIUS, ARC_RADIUS = 25, 35

function Sphere:__init(y)
    Disc.__init(self, y, RADIUS)
    self.spin = 6
end

function Sphere:OnDraw()
    self:DrawSign()
    Graphics.render_arc(self.x, self.y, ARC_RADIUS, 12, 0.75, Colors.RED, Colors.YELLOW, -self.angle, 2)
end

-- Holds up everything but the ball.
class "DelaySphere" (Sphere)

function DelaySphere:DrawSign()
    for _, x in ipairs { -12, 4 } do
        Graphics.render_rectangle(self.x + x, self.y - 7, 8, 20, Colors.MAGENTA, 4)
    end
end

function DelaySphere:OnTouch(level) level:Freeze() end

-- Blows up everything that is on its way.
class "BombSphere" (Sphere)

function BombSphere:DrawSign() Graphics.render_circle(self.x, self.y + 2, 18, 6, Colors.MAGENTA, self.angle, 5) end

function BombSphere:OnTouch(level) level:BlowUpContent() end
