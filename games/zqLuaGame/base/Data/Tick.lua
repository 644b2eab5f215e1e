-- Calls a function 60 times a second, however often frames are drawn.
class "Tick"

local INTERVAL = 1 / 60 -- seconds
-- Frames take a little more or less time. While that evens out, each one moves the game as far as the last one did.
local TOLERANCE = 0.75 -- ticks
local ROUNDING = 0.2 -- ticks; a frame that is shorter by a hair is no frame without a tick

function Tick:__init()
    self.unprocessed = 0
    self.ticks = 0 -- in the last frame
    self.OnTick = nil
end

function Tick:SetOnTick(OnTick) self.OnTick = OnTick end

-- Once a frame, with the seconds that it takes.
function Tick:Update(seconds)
    assert(self.OnTick, "nobody waits for the ticks")
    self.unprocessed = self.unprocessed + seconds / INTERVAL
    if math.abs(self.unprocessed - self.ticks - 0.5) > TOLERANCE then
        self.ticks = math.max(0, math.floor(self.unprocessed + ROUNDING))
    end
    self.unprocessed = self.unprocessed - self.ticks
    for _ = 1, self.ticks do self.OnTick(INTERVAL) end
end
