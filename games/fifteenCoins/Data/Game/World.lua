include("Data/Rounds.lua")
include("Data/Game/Player.lua")
include("Data/Game/Ghosts.lua")
include("Data/Game/Treasures.lua")

-- The player collects coins until a ghost of the past catches up. A crystal freezes the ghosts.
class "World" (Rounds)

World.start = { "START!", Vector(300, 400), 0.05, Colors.CYAN }
World.result = { "Score: ", Vector(250, 550), 0.06, Colors.GREEN }
World.first_wait = 1 / 60
World.wait = 0.5
World.burst = 10
World.plays_on = true

local FREEZE = 3 -- seconds

-- The music sets in with the first run.
function World:Announce()
    self:Show(self.start, 1, function() self:Begin() end)
end

function World:StartRun(run)
    self.is_silent = false
    self.player = Player()
    self.ghosts = Ghosts(self.player)
    self.coins, self.crystals = Coins(), Crystals()
    self.count = TextLabel("0", 0.04, Vector(400, 50), Colors.YELLOW)
    self.count.pipe_render:Set(false)
    for _, thing in ipairs { self.coins, self.crystals, self.ghosts, self.player, self.count } do run:AddChild(thing) end
    function run.OnUpdate() self:Touch() end
end

-- The first of these things that the player touches.
function World:FindTouched(things)
    local touched
    things:GetChildren():ForEach(function(thing)
        if not touched and self.player.dart:Reaches(thing) then touched = thing end
    end)
    return touched
end

function World:Touch()
    local ghost = self:FindTouched(self.ghosts)
    if ghost and not self.ghosts.is_frozen then
        self:Hit(self.player.position, SFX.COLLISION)
        return
    end
    if ghost then
        self.ghosts:RemoveChild(ghost)
        Sound.Play(SFX.HIT)
    end
    local crystal, coin = self:FindTouched(self.crystals), self:FindTouched(self.coins)
    if crystal then self:Freeze(crystal) end
    if coin then self:Collect(coin) end
end

function World:Freeze(crystal)
    self.crystals:Take(crystal)
    Sound.Play(SFX.BEEP)
    self.ghosts:Freeze(true)
    self.run:AddAction(FREEZE, function() self.ghosts:Freeze(false) end)
end

function World:Collect(coin)
    self.coins:RemoveChild(coin)
    Sound.Play(SFX.COIN)
    self.score = self.score + 1
    self.count:SetText(tostring(self.score))
    self.count.pipe_render:Set(true)
    self.count:ReplaceComponent("Hide", Timer(1, function() self.count.pipe_render:Set(false) end))
end

function World:OnDraw()
    for _, corner in ipairs { { 10, 10 }, { 10, 790 }, { 790, 790 }, { 790, 10 } } do
        Graphics.render_circle(corner[1], corner[2], 1, 2, Colors.CYAN)
    end
end
