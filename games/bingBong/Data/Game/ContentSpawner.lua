include("Data/Game/Entity.lua")
include("Data/Game/Spheres.lua")

-- Sends in obstacles of more and more kinds, and now and then a sphere that helps.
class "ContentSpawner" (Object)

local HIGHEST, LOWEST = 140, 680 -- where things come in
local GONE = -100
local FIRST_WAIT, INTERVAL, LEAST_INTERVAL = 0.5, 1.5, 1 -- seconds
local BONUS_PERIOD, LEAST_BONUS_PERIOD = 20, 8 -- things

local function Quad(y) return { Box(y, 40, 40) } end

local function Triangle(y)
    local triangle = Disc(y, 30, 3, 5)
    triangle.spin = math.random(2) == 1 and 4 or -4
    return { triangle }
end

local function Hexagon(y)
    local hexagon = Disc(y, 20, 6, 5)
    TweenTemplates.ChangeField(hexagon, "radius", 20, 35, math.random(20, 40) / 10, easing.inExpo)
    return { hexagon }
end

local function Pulsar(y)
    local pulsar = Disc(y, 30, 10, 1)
    TweenTemplates.SwingField(pulsar, "radius", 30, 10, math.random(5, 15) / 10, easing.outBounce)
    return { pulsar }
end

-- Two that part on their way.
local function MovingSquares(y)
    if y > LOWEST - 40 then y = 590 end
    local squares = { Box(y, 40, 40), Box(y, 40, 40) }
    squares[2].y = y + 50
    for i, square in ipairs(squares) do
        function square.OnUpdate()
            if square.x >= 500 then return end
            square.OnUpdate = nil
            local way = i == 1 and -90 or 90
            TweenTemplates.ChangeField(square, "y", square.y, square.y + way, 3, easing.outQuad)
        end
    end
    return squares
end

local KINDS = {
    Quad, function(y) return { Box(y, 40, 80) } end, function(y) return { Box(y, 80, 40) } end, Triangle, Hexagon,
    MovingSquares, Pulsar, Quad
}
-- After so many things another kind joins in.
local KIND_STEPS = { 10, 20, 30, 40, 60, 80, 100 }

function ContentSpawner:__init()
    Object.__init(self)
    self.interval = INTERVAL
    self.count = 0
    self.bonus_period, self.since_bonus = BONUS_PERIOD, 0
    self:Repeat(FIRST_WAIT, function()
        self:Spawn()
        return self.interval
    end)
end

function ContentSpawner:SpeedUp()
    if self.interval > LEAST_INTERVAL then self.interval = self.interval - 0.0025 end
end

function ContentSpawner:Spawn()
    for _, entity in ipairs(self:Make(math.random(HIGHEST, LOWEST))) do self:AddChild(entity) end
    self.count = self.count + 1
end

function ContentSpawner:Make(y)
    self.since_bonus = self.since_bonus + 1
    if self.since_bonus == self.bonus_period then
        self.since_bonus = 0
        self.bonus_period = math.max(self.bonus_period - 10, LEAST_BONUS_PERIOD)
        return { math.random(2) == 1 and DelaySphere(y) or BombSphere(y) }
    end
    local kinds = 1
    for _, step in ipairs(KIND_STEPS) do
        if self.count >= step then kinds = kinds + 1 end
    end
    return KINDS[math.random(kinds)](y)
end

function ContentSpawner:OnUpdate()
    self:GetChildren():ForEach(function(entity)
        if entity.x < GONE then self:RemoveChild(entity) end
    end)
end

-- Removes what touches the ball, and returns it.
function ContentSpawner:TakeTouched(ball)
    local touched = {}
    self:GetChildren():ForEach(function(entity)
        if not entity:Touches(ball) then return end
        self:RemoveChild(entity)
        table.insert(touched, entity)
    end)
    return touched
end

-- Turns everything into bursts, which belong to `parent`. They lie around a point to the lower right of a disc's middle
-- or a box's corner.
function ContentSpawner:BlowUp(parent)
    self:GetChildren():ForEach(function(entity)
        if entity.x < SCREEN_WIDTH then
            parent:AddChild(Burst(Vector(entity.x + 30, entity.y + 30), 8, nil, 8, 1.5))
        end
        self:RemoveChild(entity)
    end)
end
