-- What follows a pause: the player finds the keys before anything moves.
class "Resume" (Object)

local SECONDS = 3
local MIDDLE = 0.11 -- of the word "PAUSE", from its left

function Resume:__init(position, OnFinish)
    Object.__init(self)
    self.position = position + Vector(MIDDLE * SCREEN_WIDTH, 0)
    self.OnFinish = OnFinish
    self:Count(SECONDS)
end

function Resume:Count(seconds)
    if seconds == 0 then return self.OnFinish() end
    self:Show({ tostring(seconds), self.position, 0.075, 0xf15e75 }, 1, function() self:Count(seconds - 1) end)
end
