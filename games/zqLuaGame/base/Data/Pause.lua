-- What a paused game shows.
class "Pause" (Object)

function Pause:__init(pos)
    Object.__init(self)
    self:AddChild(TextLabel("PAUSE", 0.075, pos, 0xf15e75))
end
