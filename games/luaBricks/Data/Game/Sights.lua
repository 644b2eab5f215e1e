-- What flies, grows and fades around the game.

-- A regular polygon that shrinks, grows or spins. `Draw` is one of the circles in `Graphics`.
class "Figure" (Object)

function Figure:__init(position, radius, corners, color, Draw)
    Object.__init(self)
    self.x, self.y = position.x, position.y
    self.radius, self.corners, self.color = radius, corners, color
    self.DrawCircle = Draw or Graphics.render_circle
    self.angle = 0
    self.spin = 0 -- radians a second
end

function Figure:OnUpdate(delta) self.angle = self.angle + self.spin * delta end

function Figure:OnDraw() self.DrawCircle(self.x, self.y, self.radius, self.corners, self.color, self.angle) end

-- From one size to another; OnFinish follows.
function Figure:Grow(to, seconds, Easing, OnFinish)
    TweenTemplates.ChangeField(self, "radius", self.radius, to, seconds, Easing, OnFinish)
    return self
end

-- A broken triangle that jumps off and falls out of the picture.
function Shard(position, color, OnFinish)
    local shard = Figure(position, 70, 3, color)
    shard.spin = 1
    local way = math.random(100, 500) * (math.random(0, 1) * 2 - 1)
    TweenTemplates.ChangeField(shard, "x", shard.x, shard.x + way, 1.5, easing.linear)
    local top = shard.y - 200
    TweenTemplates.ChangeField(shard, "y", shard.y, top, 0.5, easing.outQuad, function()
        TweenTemplates.ChangeField(shard, "y", top, top + 2000, 1, easing.inQuad, OnFinish)
    end)
    return shard
end

-- Three rings; one after the other opens.
class "Countdown" (Object)

local RINGS = { Vector(500, 1000), Vector(900, 1000), Vector(1300, 1000) }

function Countdown:__init(OnFinish)
    Object.__init(self)
    for _, place in ipairs(RINGS) do self:AddRing(place, -10) end
    self:AddAction(1, function() self:Open(1, OnFinish) end)
end

function Countdown:AddRing(place, spin)
    local ring = Figure(place, 50, 10, Colorise.rgb2hex(GetRandomRGB()), Graphics.render_bright_circle)
    ring.spin = spin
    self:AddChild(ring)
    return ring
end

function Countdown:Open(i, OnFinish)
    if i > #RINGS then return OnFinish() end
    self:AddRing(RINGS[i], 10):Grow(150, 0.5, easing.outQuad, function() self:Open(i + 1, OnFinish) end)
end
