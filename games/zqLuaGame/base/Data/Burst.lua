-- A cloud of growing particles where something was destroyed. It removes itself and then calls OnFinish, if there is
-- one. Particles have 4 corners and grow for up to a second, each as long as it likes, unless told otherwise.
class "Burst" (Object)

local SPREAD = 60
local FIRST_SIZE = 3

function Burst:__init(centre, count, OnFinish, corners, seconds)
    Object.__init(self)
    self.corners = corners or 4
    self.seconds = seconds
    self.left = count
    self.OnFinish = OnFinish
    for _ = 1, count do
        local offset = Vector(math.random(1, 100) - SPREAD, math.random(1, 100) - SPREAD)
        self:AddParticle(centre + offset, Colorise.rgb2hex(GetRandomRGB()))
    end
end

function Burst:AddParticle(position, color)
    local particle = Object()
    function particle.OnDraw()
        local angle = self.corners == 4 and math.pi / 4 or 0
        Graphics.render_circle(position.x, position.y, particle.size / 2, self.corners, color, angle, 1)
    end
    self:AddChild(particle)
    local seconds = self.seconds or math.random(1, 10) / 10
    TweenTemplates.ChangeField(particle, "size", FIRST_SIZE, math.random(10, 50), seconds, easing.inBounce, function()
        self:RemoveChild(particle)
        self.left = self.left - 1
        if self.left == 0 then self:End() end
    end)
end

function Burst:End()
    self:GetParent():RemoveChild(self)
    if self.OnFinish then self.OnFinish() end
end
