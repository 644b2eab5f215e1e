-- A cell. It drifts, and pushes itself in the directions that it holds.
class "Entity" (Object)

-- The keys to hold for each eighth of a circle, clockwise from the right.
local DIRECTIONS = {
    { Right = true }, { Right = true, Down = true }, { Down = true }, { Left = true, Down = true },
    { Left = true }, { Left = true, Up = true }, { Up = true }, { Right = true, Up = true }
}
local NOWHERE = {}
local MIN_PUSH = 1 / 20

local function RandomSpeed() return math.random(2, 20) * (math.random(2) == 1 and 1 or -1) end

function Entity:__init(position, size, level)
    Object.__init(self)
    self.position = position
    self.size = size -- the radius
    self.level = level -- the higher, the more it gains from a meal
    self.velocity = Vector(RandomSpeed(), RandomSpeed()) -- a second
    self.angle = 0
    self.held = NOWHERE
    self.hold_seconds = math.random(10, 35) / 10
end

function Entity.DirectionOf(way) return DIRECTIONS[math.floor(way:GetAngle() / (math.pi / 4) + 0.5) % 8 + 1] end

function Entity.RandomDirection() return DIRECTIONS[math.random(8)] end

-- Holds a direction for a while. An earlier hold that ends meanwhile ends this one, too.
function Entity:Hold(direction)
    self.held = direction
    self:AddAction(self.hold_seconds, function() self.held = NOWHERE end)
end

-- The bigger, the slower. Who pushes along one axis only is braked on the other. Returns the change of velocity.
function Entity:Push(delta)
    local step, held = math.max(1 / self.size, MIN_PUSH), self.held
    local x = held.Left and -step or held.Right and step
    local y = held.Up and -step or held.Down and step
    local change = Vector(x or y and -self.velocity.x * delta or 0, y or x and -self.velocity.y * delta or 0)
    self.velocity = self.velocity + change
    return change
end

function Entity:OnUpdate(delta)
    self:Push(delta)
    self.position = self.position + self.velocity * delta
    self.angle = self.angle + delta
end

function Entity:Touches(other)
    local x, y, reach = other.position.x - self.position.x, other.position.y - self.position.y, self.size + other.size
    return self.size > 0 and other.size > 0 and x * x + y * y < reach * reach
end

-- Bounces off the walls of a square.
function Entity:StayWithin(side)
    for _, axis in ipairs { "x", "y" } do
        local place, speed = self.position[axis], self.velocity[axis]
        local inside = math.max(self.size, math.min(side - self.size, place))
        if inside ~= place then
            self.position[axis] = inside
            if speed * (inside - place) < 0 then
                self.velocity[axis] = -speed
                self:OnBounce(math.abs(speed))
            end
        end
    end
end

function Entity:OnBounce(speed) end

function Entity:OnDraw() Graphics.render_cell(self.position, self.size, self:GetParent():GetColors(self), self.angle) end
