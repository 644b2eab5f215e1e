class "Ball" (Object)

Ball.SPEED = 1200 -- a second
Ball.RADIUS = 25

local SURGE = 1.5 -- times its speed after a rebound
local SPIN = 8 -- radians a second

function Ball:__init(position, frozen_seconds)
    Object.__init(self)
    self.position = position
    self.direction = Vector(0, 1)
    self.base_speed = Ball.SPEED
    self.surge = 1
    self.angle = 0
    self.spin = SPIN
    self.is_frozen = frozen_seconds ~= nil
    if frozen_seconds then self:AddAction(frozen_seconds, function() self.is_frozen = false end) end
end

function Ball:OnUpdate(delta)
    if self.is_frozen then return end
    self.position = self.position + self.direction * (self.base_speed * self.surge * delta)
    self.angle = self.angle + self.spin * delta
end

function Ball:GetBox()
    local side = 2 * Ball.RADIUS
    return { x = self.position.x - Ball.RADIUS, y = self.position.y - Ball.RADIUS, width = side, height = side }
end

-- Off an obstacle, if it touches one.
function Ball:Rebound(obstacle)
    local shift = PushOut(self:GetBox(), obstacle, self.direction)
    if not shift then return false end
    self.position = self.position + shift
    self.spin = shift.x ~= 0 and SPIN or -self.spin
    TweenTemplates.ChangeField(self, "surge", SURGE, 1, 0.5, easing.outCubic)
    return true
end

function Ball:IsHeadingFor(place)
    local way = place - self.position
    return way.x * self.direction.x + way.y * self.direction.y > 0
end

-- Where two triangles meet, the way out may lie along a side: a ball that still flies inwards would slip through.
function Ball:TurnFrom(place)
    for _, axis in ipairs { "y", "x" } do
        local is_inwards = (place - self.position)[axis] * self.direction[axis] > 0
        if is_inwards and self:IsHeadingFor(place) then self.direction[axis] = -self.direction[axis] end
    end
end

function Ball:OnDraw() Graphics.render_ball(self.position.x, self.position.y, Ball.RADIUS, self.angle) end
