-- A square of the burst.
class "ParticleQuad" (Object)

function ParticleQuad:__init(position, color)
    Object.__init(self)
    self.position = position
    self.color = color
    self.size = 0
end

function ParticleQuad:OnDraw()
    Graphics.render_circle(self.position.x, self.position.y, self.size / 2, 4, self.color, math.pi / 4, 1)
end
