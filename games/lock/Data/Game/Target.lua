-- The dot to hit. It jumps around the channel, one way and then the other.
class "Target" (Object)

function Target:__init()
    Object.__init(self)
    self.radius = 20
    self.offset = Vector(0, -CHANNEL_RADIUS)
    self.direction = -1 -- counter-clockwise, as the pointer begins
    self:Jump()
end

function Target:Jump()
    self.offset:Rotate(self.direction * math.random(100, 314) / 100)
    self.direction = -self.direction
end

function Target:GetPosition() return LOCK_CENTRE + self.offset end

function Target:OnDraw()
    local position = self:GetPosition()
    Graphics.render_circle(position.x, position.y, self.radius, 8, Colors.YELLOW, 0, 3)
end
