include("Data/Burst.lua")

-- A world of one run after the other: a text, the run, a burst where it ended, the score, and again.
--
--     class "World" (Rounds)
--     World.start = { "START!", Vector(300, 400), 0.05, Colors.CYAN }
--     function World:StartRun(run) run:AddChild(Player()) end
class "Rounds" (Object)

Rounds.start = nil -- shows for a second before each run, if there is one
Rounds.result = { "SCORE: ", Vector(250, 400), 0.05, Colors.MAGENTA } -- the score follows the text
Rounds.first_wait = 1 -- seconds
Rounds.wait = 1 -- seconds between two rounds
Rounds.burst = 6 -- particles
Rounds.burst_corners = 4 -- of each
Rounds.plays_on = false -- the music between two runs

function Rounds:__init()
    Object.__init(self)
    self.score = 0
    self.is_silent = true
    self:AddAction(self.first_wait, function() self:Announce() end)
end

-- Adds what makes up a run to `run`; it is gone after the round. `self.score` is 0.
function Rounds:StartRun(run) end

-- The score is about to show: hides what would lie behind it.
function Rounds:OnResult(run) run.pipe_render:Set(false) end

function Rounds:Announce()
    self.is_silent = false
    if self.start then
        self:Show(self.start, 1, function() self:Begin() end)
    else
        self:Begin()
    end
end

function Rounds:Begin()
    self.score = 0
    self.run = Object()
    self:AddChild(self.run)
    self:StartRun(self.run)
end

-- Ends the run; a second hit in the same moment changes nothing.
function Rounds:Hit(position, sound)
    if not self.run.pipe_update:Get() then return end
    self.run.pipe_update:Set(false)
    self.is_silent = not self.plays_on
    if sound then Sound.Play(sound) end
    self:AddChild(Burst(position, self.burst, function() self:ShowResult() end, self.burst_corners))
end

function Rounds:ShowResult()
    self:OnResult(self.run)
    local text, position, size, color = table.unpack(self.result)
    self:Show({ text .. self.score, position, size, color }, 2, function()
        self:RemoveChild(self.run)
        self:AddAction(self.wait, function() self:Announce() end)
    end)
end
