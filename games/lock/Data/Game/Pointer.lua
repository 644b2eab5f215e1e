-- The bar that circles in the channel. It stands at the top until it runs.
class "Pointer" (Object)

local SPEED = 1.8 -- radians a second
local INWARD, OUTWARD = 28, 25 -- how far it reaches from the middle of the channel

function Pointer:__init()
    Object.__init(self)
    self.offset = Vector(0, -CHANNEL_RADIUS)
    self.direction = -1 -- counter-clockwise
    self.is_running = false
end

function Pointer:TurnBack() self.direction = -self.direction end

function Pointer:GetPosition() return LOCK_CENTRE + self.offset end

function Pointer:OnUpdate(delta)
    if self.is_running then self.offset:Rotate(self.direction * SPEED * delta) end
end

function Pointer:OnDraw()
    local middle, way = self:GetPosition(), self.offset:Normalize()
    Graphics.render_linestrip({ middle - way * INWARD, middle + way * OUTWARD }, Colors.RED, 5)
end
