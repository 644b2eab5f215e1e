-- A cloud of growing particles where something was destroyed. Calls OnFinish when the last one is gone.
-- The game's class `Particle(position, color)` draws itself and has a `size`.
class "Burst" (Object)

local SPREAD = 60
local FIRST_SIZE = 3

function Burst:__init(centre, count, Particle, OnFinish)
    Object.__init(self)
    self.left = count
    for _ = 1, count do
        local offset = Vector(math.random(1, 100) - SPREAD, math.random(1, 100) - SPREAD)
        self:Grow(Particle(centre + offset, Colorise.rgb2hex(GetRandomRGB())), OnFinish)
    end
end

function Burst:Grow(particle, OnFinish)
    local function SetSize(size) particle.size = size end
    local seconds = math.random(1, 10) / 10
    particle:AddComponent("Growth", TweenTemplates.ChangeValue(particle, FIRST_SIZE, math.random(10, 50), seconds, false,
        easing.inBounce, SetSize, function()
            self:RemoveChild(particle)
            self.left = self.left - 1
            if self.left == 0 then OnFinish() end
        end))
    self:AddChild(particle)
end
