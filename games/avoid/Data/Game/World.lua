include("Data/Rounds.lua")
include("Data/Game/Curve.lua")
include("Data/Game/ObstaclesSpawner.lua")

-- Two walls, and a line that climbs between them until its head touches something.
class "World" (Rounds)

World.start = { "START!", Vector(300, 400), 0.05, Colors.CYAN }

Walls = { LEFT = 200, RIGHT = 600, TOP = 0, BOTTOM = 800 }

-- The walls flash on from run to run.
local wall_colors = { Colors.CYAN, Colors.MAGENTA }

function World:__init()
    Rounds.__init(self)
    self:Repeat(0.2, function() wall_colors[1], wall_colors[2] = wall_colors[2], wall_colors[1] end)
end

function World:StartRun(run)
    local curve = Curve()
    self.spawner = ObstaclesSpawner(curve, function() self.score = self.score + 1 end)
    run:AddChild(curve)
    run:AddChild(self.spawner)
    function run.OnUpdate()
        local head = curve:GetHead()
        if head.x < Walls.LEFT or head.x > Walls.RIGHT or self.spawner:Contains(head) then
            self:Hit(head, SFX.COLLISION)
        end
    end
end

-- The score takes the place of the obstacles.
function World:OnResult() self.spawner.pipe_render:Set(false) end

function World:OnDraw()
    for _, x in ipairs { Walls.LEFT, Walls.RIGHT } do
        Graphics.render_zebra_line(Vector(x, Walls.TOP), Vector(x, Walls.BOTTOM), 4, wall_colors)
    end
end
