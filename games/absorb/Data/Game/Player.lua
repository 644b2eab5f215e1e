-- The player's cell, with a pointer to where it drifts.
class "Player" (Entity)

local FIRST_SIZE = 10
local EXHAUST_INTERVAL = 0.3 -- seconds
local LEAST_AUDIBLE = 2 -- units a second; who leans against a wall bounces all the time

function Player:__init(position)
    Entity.__init(self, position, FIRST_SIZE, 1)
    self.velocity = Vector(0, 0)
    self.held_seconds = 0
end

function Player:Push(delta)
    self.held = {}
    for _, key in ipairs { "Left", "Right", "Up", "Down" } do self.held[key] = InputEvents[key .. "KeyPress"] or nil end
    local change = Entity.Push(self, delta)
    if not next(self.held) then
        self.held_seconds = 0
        return
    end
    local puffs = self.held_seconds // EXHAUST_INTERVAL
    self.held_seconds = self.held_seconds + delta
    if self.held_seconds // EXHAUST_INTERVAL > puffs then self:Puff(change:Normalize() * -self.size) end
end

-- A spark that leaves the cell at its edge, against the push.
function Player:Puff(offset)
    local field, spark, from = self:GetParent(), Object(), self.position
    function spark.OnDraw()
        local place = View.ToScreen(from + offset * spark.way)
        Graphics.render_circle(place.x, place.y, View.zoom / 2, 4, Colors.RED)
    end
    field:AddChild(spark)
    TweenTemplates.ChangeField(spark, "way", 1, 3, 0.5, easing.inQuad, function() field:RemoveChild(spark) end)
end

function Player:OnBounce(speed)
    if speed > LEAST_AUDIBLE then Sound.Play(SFX.WALL_BOUNCE) end
end

function Player:OnDraw()
    Entity.OnDraw(self)
    local centre, colors = View.ToScreen(self.position), self:GetParent():GetColors(self)
    local radius = self.size * View.zoom / 2
    Graphics.render_gradient_circle(centre.x, centre.y, radius, 3, colors[1], colors[2], self.velocity:GetAngle(), 3)
end
