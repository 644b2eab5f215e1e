-- The ball. It bounces between the stops by itself; the player only slows it down.
class "Runner" (Object)

STOPS = { TOP = Vector(60, 80), BOTTOM = Vector(60, 720) }

-- Units a second, the last one in every update. From stop to stop it takes two beats of the track.
local SPEED, LEAST_SPEED, BRAKING = 667, 667 / 3, 40
local RADIUS, LARGEST_RADIUS, GROWTH = 25, 31.25, 0.4
local BLUE = 0x3399ff
local TAIL_INTERVAL, TAIL_SECONDS = 0.05, 0.15

local colors = { [17] = BLUE }
for i = 1, 8 do
    colors[i] = zqColorUtil.lerpInt(BLUE, Colors.YELLOW, (i - 1) / 8)
    colors[i + 8] = zqColorUtil.lerpInt(Colors.YELLOW, BLUE, (i - 1) / 8)
end

function Runner:__init()
    Object.__init(self)
    self.position = Vector(STOPS.TOP.x, 100)
    self.radius = RADIUS
    self.speed = SPEED
    self.direction = 1 -- down
    self.is_braking = false
    self:Repeat(TAIL_INTERVAL, function()
        if not self.is_braking then self:LeaveTail() end
    end)
end

function Runner:OnUpdate(delta)
    if self.is_dying then return end
    self:Brake(InputEvents.SpaceKeyPress)
    if self.position.y > STOPS.BOTTOM.y then
        self.position.y, self.direction = STOPS.BOTTOM.y, -1
    elseif self.position.y < STOPS.TOP.y then
        self.position.y, self.direction = STOPS.TOP.y, 1
    end
    self.position.y = self.position.y + self.direction * self.speed * delta
end

-- A slow ball is larger, and has no tail.
function Runner:Brake(is_braking)
    self.is_braking = is_braking
    if is_braking then
        self.radius = math.min(self.radius + GROWTH, LARGEST_RADIUS)
        self.speed = math.max(self.speed - BRAKING, LEAST_SPEED)
    else
        self.radius = math.max(self.radius - GROWTH, RADIUS)
        self.speed = SPEED
    end
end

function Runner:LeaveTail()
    local circle, place = Object(), self.position - Vector(0, self.direction * self.radius * 1.33)
    local color = math.random(2) == 1 and BLUE or Colors.YELLOW
    function circle.OnDraw() Graphics.render_circle(place.x, place.y, circle.radius, 8, color, 0, 1) end
    self:AddChild(circle)
    TweenTemplates.ChangeField(circle, "radius", self.radius / 2, 1, TAIL_SECONDS, easing.inQuad, function()
        self:RemoveChild(circle)
    end)
end

-- The end of the ball, before it bursts.
function Runner:Swell(OnFinish)
    self.is_dying, self.is_braking = true, true
    TweenTemplates.ChangeField(self, "radius", self.radius / 2, self.radius * 1.5, 0.25, easing.inBack, function()
        self.radius = 2
        OnFinish()
    end)
end

function Runner:OnDraw()
    Graphics.render_gradient_circle_by_color_scheme(self.position.x, self.position.y, self.radius, 16, colors, 0, 2)
end
