-- Moves a list of numbers from one state to another. A cyclic tween runs back and forth.
class "Tween"

function Tween:__init(from, to, duration, cyclic, Easing, Setter, OnFinish)
    self.from = from
    self.to = to
    self.duration = duration
    self.cyclic = cyclic
    self.Easing = Easing
    self.Setter = Setter
    self.OnFinish = OnFinish
    self.time = 0
end

function Tween:SetOnFinish(OnFinish) self.OnFinish = OnFinish end

function Tween:Update(delta)
    self.time = self.time + delta
    if self.time < self.duration then
        local values = {}
        for k, from in ipairs(self.from) do
            values[k] = self.Easing(self.time, from, self.to[k] - from, self.duration)
        end
        self.Setter(table.unpack(values))
        return
    end
    self.Setter(table.unpack(self.to))
    if self.cyclic then
        self.from, self.to = self.to, self.from
        self.time = 0
    elseif self.OnFinish then
        self.OnFinish()
    end
end
