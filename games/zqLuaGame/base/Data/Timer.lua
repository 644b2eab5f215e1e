-- Calls OnFinish in the first update after its time, and in every later one: who wants one call removes the timer.
class "Timer"

function Timer:__init(time, OnFinish)
    assert(time > 0, time)
    self.time = time
    self.OnFinish = OnFinish
end

function Timer:Update(delta)
    if self.time <= 0 then self.OnFinish() end
    if self.time > 0 then self.time = self.time - delta end
end
