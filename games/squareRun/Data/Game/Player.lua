-- The square. It runs by itself, turns in the air, and dies at walls, on spikes and below the map. All is in map units;
-- `position` is its upper left corner.
class "Player" (Object)

local SIZE = 50
local SPEED = 400 -- a second, to either side and up; it falls no faster
local GRAVITY = 2000
local JUMP_RISE = 64 -- as long as the key is held
local SPIN = 4 -- radians a second
local FLAT = math.pi / 4 -- the angle of a square that lies on a side
local DISTANCE = 1.01 -- kept from what it touches
local REACH = 6 -- to the side: what lies so near is a wall it ran into

function Player:__init(map)
    Object.__init(self)
    self.map = map
    self.position = Vector(map.start.x, map.start.y)
    self.direction = 1 -- or -1, to the left
    self.fall_speed = 0
    self.rise_left = 0
    self.is_on_ground = false
    self.was_held = true -- the jump key; it takes a new press
    self.angle = FLAT
    self.size = SIZE -- as it is drawn
    self.has_finished = false
    self.is_dead = false
end

-- What follows a death, if anything does.
function Player.OnDeath() end

function Player:OnUpdate(delta)
    if self.is_dead or self.has_finished then return end
    self:Steer()
    self:Run(SPEED * delta * self.direction)
    self:Fall(delta)
    self:Spin(delta)
    if self:IsHurt() then
        self:Die()
    else
        self.has_finished = CheckRectanglesOverlap(self:GetBox(), self.map.finish)
    end
end

function Player:Steer()
    local is_held = InputEvents.UpKeyPress
    if not is_held then
        self.rise_left = 0
    elseif not self.was_held and self.is_on_ground then
        self.rise_left = JUMP_RISE
    end
    self.was_held = is_held
end

-- Where a corner of the square, with its upper left one at (x, y), lies in the ground: the corner of that tile.
function Player:FindGround(x, y)
    for _, dx in ipairs { 0, SIZE } do
        for _, dy in ipairs { 0, SIZE } do
            if self.map:IsSolid(x + dx, y + dy) then return self.map:GetTileCorner(x + dx, y + dy) end
        end
    end
end

-- The place beside a tile, on the side from which the square came.
function Player:Touch(tile, is_before)
    return is_before and tile - SIZE - DISTANCE or tile + self.map.tile + DISTANCE
end

function Player:Run(way)
    local position = self.position
    position.x = position.x + way
    local ground = self:FindGround(position.x, position.y)
    if ground then position.x = self:Touch(ground.x, way > 0) end
    if position.x > self.map.width - SIZE then
        position.x, self.direction = self.map.width - SIZE, -1
    elseif position.x < SIZE then
        position.x, self.direction = SIZE, 1
    end
end

function Player:Fall(delta)
    self.fall_speed = self.rise_left > 0 and -SPEED or math.min(self.fall_speed + GRAVITY * delta, SPEED)
    local way = self.fall_speed * delta
    self.rise_left = self.rise_left + math.min(way, 0)
    local position = self.position
    position.y = position.y + way
    local ground = self:FindGround(position.x, position.y)
    if ground then position.y = self:Touch(ground.y, way > 0) end
    self.is_on_ground = ground ~= nil -- a ceiling will do, too
end

function Player:Spin(delta)
    self.angle = self.is_on_ground and FLAT or self.angle + SPIN * delta * self.direction
end

function Player:GetBox() return { x = self.position.x, y = self.position.y, width = SIZE, height = SIZE } end

function Player:IsHurt()
    local x, y, middle = self.position.x, self.position.y, self.position.y + SIZE / 2
    return self.map:IsSolid(x - REACH, middle) or self.map:IsSolid(x + SIZE + REACH, middle)
        or y > self.map.height - SIZE or self.map:HasSpikeIn(self:GetBox())
end

function Player:Die()
    self.is_dead = true
    TweenTemplates.ChangeField(self, "size", SIZE, 1, 1, easing.inElastic, function() self.pipe_render:Set(false) end)
    self.OnDeath()
end

function Player:DrawAt(window)
    if not self.pipe_render:Get() then return end
    local middle = self.position - window + Vector(SIZE / 2, SIZE / 2)
    Graphics.render_circle(middle.x, middle.y, self.size / 2 + 8, 4, Colors.YELLOW, self.angle)
end
