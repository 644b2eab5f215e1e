-- The time between two frames, from the milliseconds of the clock: whole seconds don't count, so a game goes on
-- calmly after it was hidden.
class "DeltaTimeCounter"

local SAME_MOMENT = 1000 / 30 -- the clock stands still only for frames that are drawn ahead

function DeltaTimeCounter:__init() self.previous = nil end

-- Seconds and milliseconds since the last call.
function DeltaTimeCounter:Update()
    local current = QTime:currentTime():msec()
    local elapsed = (current - (self.previous or current) + 1000) % 1000
    self.previous = current
    if elapsed == 0 then elapsed = SAME_MOMENT end
    return elapsed * 0.001, elapsed
end
