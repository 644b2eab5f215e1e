include("Data/Game/Obstacles/Obstacle.lua")
include("Data/Game/Obstacles/Circle.lua")
include("Data/Game/Obstacles/Quad.lua")
include("Data/Game/Obstacles/Line.lua")
include("Data/Game/Obstacles/DoubleLine.lua")

-- Sends obstacles down as the line climbs. Each one that leaves counts, and makes the game a little faster.
class "ObstaclesSpawner" (Object)

local KINDS = { Circle, Quad, Line, DoubleLine, DoubleLine, DoubleLine }
local BIRTHPLACE = Vector(400, -400)
local LOWEST = 900
local MIN_INTERVAL = 1.0 -- seconds

function ObstaclesSpawner:__init(curve, OnScore)
    Object.__init(self)
    self.curve = curve
    self.OnScore = OnScore
    self.interval = 1.33
    self:Spawn()
    self:Repeat(self.interval, function()
        self:Spawn()
        return self.interval
    end)
end

function ObstaclesSpawner:Spawn() self:AddChild(KINDS[math.random(#KINDS)](BIRTHPLACE)) end

function ObstaclesSpawner:Contains(point)
    local is_inside = false
    self:GetChildren():ForEach(function(obstacle) is_inside = is_inside or obstacle:Contains(point) end)
    return is_inside
end

function ObstaclesSpawner:OnUpdate()
    local has_scored = false
    self:GetChildren():ForEach(function(obstacle)
        obstacle:Move(self.curve.last_offset)
        if obstacle.position.y > LOWEST then
            self:RemoveChild(obstacle)
            has_scored = true
        end
    end)
    if has_scored then
        self.interval = math.max(self.interval - 0.0033, MIN_INTERVAL)
        self.curve:SpeedUp()
        self.OnScore()
    end
end
