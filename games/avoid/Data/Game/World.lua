include("Data/Burst.lua")
include("Data/Game/Curve.lua")
include("Data/Game/ObstaclesSpawner.lua")
include("Data/Game/CollisionHandler.lua")
include("Data/Game/ParticleQuad.lua")

-- Two walls, and between them one run after the other.
class "World" (Object)

local BURST = 6

Walls = { LEFT = 200, RIGHT = 600, TOP = 0, BOTTOM = 800 }

-- The walls flash on from run to run.
local wall_colors = { Colors.CYAN, Colors.MAGENTA }
local FLASH = 0.2 -- seconds
local flash_left = FLASH

function World:__init()
    Object.__init(self)
    self.is_running = false
    self:AddAction(1.0, function() self:Announce() end)
end

function World:RestartMusic()
    Sound.Stop(SFX.SOUNDTRACK)
    Sound.Play(SFX.SOUNDTRACK)
end

-- Shows a text for some seconds, then goes on.
function World:Show(text, position, color, seconds, Next)
    local label = TextLabel(text, 0.05, position, color)
    self:AddChild(label)
    self:AddAction(seconds, function()
        self:RemoveChild(label)
        Next()
    end)
end

function World:Announce()
    self.is_running = true
    self:RestartMusic()
    self:Show("START!", Vector(300, 400), Colors.CYAN, 1.0, function() self:StartRun() end)
end

function World:StartRun()
    self.score = 0
    self.run = Object()
    self.curve = Curve()
    self.spawner = ObstaclesSpawner(self.curve, function() self.score = self.score + 1 end)
    self.run:AddChild(self.curve)
    self.run:AddChild(self.spawner)
    self.run:AddChild(CollisionHandler(self.curve, self.spawner, function() self:EndRun() end))
    self:AddChild(self.run)
end

function World:EndRun()
    self.is_running = false
    Sound.Stop(SFX.SOUNDTRACK)
    Sound.Play(SFX.COLLISION)
    self.run.pipe_update:Set(false)
    local burst
    burst = Burst(self.curve:GetHead(), BURST, ParticleQuad, function()
        self:RemoveChild(burst)
        self.spawner.pipe_render:Set(false) -- the score takes its place
        self:Show("SCORE: " .. self.score, Vector(250, 400), Colors.MAGENTA, 2.0, function()
            self:RemoveChild(self.run)
            self:AddAction(1.0, function() self:Announce() end)
        end)
    end)
    self:AddChild(burst)
end

function World:OnUpdate(delta)
    flash_left = flash_left - delta
    if flash_left <= 0 then
        flash_left = FLASH
        wall_colors[1], wall_colors[2] = wall_colors[2], wall_colors[1]
    end
end

function World:OnDraw()
    for _, x in ipairs { Walls.LEFT, Walls.RIGHT } do
        Graphics.render_zebra_line(Vector(x, Walls.TOP), Vector(x, Walls.BOTTOM), 4, wall_colors)
    end
end
