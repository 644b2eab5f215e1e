include("Data/Rounds.lua")
include("Data/Game/Arrow.lua")
include("Data/Game/Map.lua")
include("Data/Game/Diamonds.lua")

-- An arrow that climbs a corridor until its head touches a wall.
class "World" (Rounds)

World.result = { "SCORE: ", Vector(250, 550), 0.06, Colors.CYAN }
World.wait = 0.1
World.is_calm = true -- until the first key

function World:StartRun(run)
    self.map, self.arrow = Map(), Arrow()
    self.diamonds = Diamonds(self.map, self.arrow.position.y)
    for _, thing in ipairs { self.map, self.diamonds, self.arrow } do run:AddChild(thing) end
    Graphics.climb = 0
    self:AwaitKey(run)
end

-- The arrow waits for a key that is pressed now, not for one still held since the last run.
function World:AwaitKey(run)
    local prompt = TextLabel("Press < or >", 0.05, Vector(200, 500), Colors.CYAN)
    run:AddChild(prompt)
    self.arrow.pipe_update:Set(false)
    self.is_calm = true
    TakePress("LeftKeyPress")
    TakePress("RightKeyPress")
    function run.OnUpdate()
        if not TakePress("LeftKeyPress") and not TakePress("RightKeyPress") then return end
        run:RemoveChild(prompt)
        self.arrow.pipe_update:Set(true)
        self.is_calm = false
        function run.OnUpdate() self:Follow() end
    end
end

-- The picture climbs with the arrow.
function World:Follow()
    local position, head = self.arrow.position, self.arrow.head
    Graphics.climb = HALF_SCREEN_HEIGHT - position.y
    self.map:Follow(position.y)
    self.diamonds:Follow(position.y)
    if self.diamonds:Take(head) then
        Sound.Play(SFX.COIN)
        self.score = self.score + 1
        self.arrow:Grow()
    end
    if self.map:Touches(head.corners) then
        self.diamonds.pipe_render:Set(false)
        self:Hit(position, SFX.COLLISION)
    end
end
