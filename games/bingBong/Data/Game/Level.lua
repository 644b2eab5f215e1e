include("Data/Rounds.lua")
include("Data/Game/Runner.lua")
include("Data/Game/Orb.lua")
include("Data/Game/ContentSpawner.lua")

-- The ball takes the orb from stop to stop until it meets an obstacle.
class "Level" (Rounds)

Level.result = { "Score: ", Vector(250, 450), 0.05, 0xf15eff }
Level.burst = 10
Level.burst_corners = 8
Level.plays_on = true

local FREEZE = 5 -- seconds

function Level:StartRun(run)
    self.runner, self.orb, self.content = Runner(), Orb(), ContentSpawner()
    self.score_label = TextLabel("0", 0.1, Vector(400, 400), 0xf15e75)
    self.frozen = 0 -- seconds left
    for _, child in ipairs { self.content, self.orb, self.runner, self.score_label } do run:AddChild(child) end
    self.is_silent = true -- for a moment: the track begins anew, so that the ball meets the stops on the beat
    function run.OnUpdate(_, delta)
        self.is_silent = false
        self:Thaw(delta)
        self:TakeOrb()
        for _, entity in ipairs(self.content:TakeTouched(self.runner)) do
            Sound.Play(SFX.HIT)
            entity:OnTouch(self)
        end
    end
end

function Level:TakeOrb()
    if not CheckCirclesOverlap(self.runner, self.orb) then return end
    Sound.Play(SFX.BUBBLE)
    self.orb:Move()
    self.content:SpeedUp()
    self.score = self.score + 1
    self.score_label:SetText(tostring(self.score))
end

function Level:Freeze()
    self.frozen = FREEZE
    self.content.pipe_update:Set(false)
end

function Level:Thaw(delta)
    self.frozen = self.frozen - delta
    if self.frozen <= 0 then self.content.pipe_update:Set(true) end
end

function Level:BlowUpContent() self.content:BlowUp(self.run) end

-- The ball swells and bursts, while everything else stands still.
function Level:DestroyRunner()
    if not self.run.OnUpdate then return end -- two obstacles at once destroy it once
    self.run.OnUpdate = nil
    self.content.pipe_update:Set(false)
    self.runner:Swell(function() self:Hit(self.runner.position) end)
end

function Level:OnResult(run)
    Rounds.OnResult(self, run)
    self:Show({ "GameOver", Vector(200, 350), 0.075, 0xf15e75 }, 2)
end
