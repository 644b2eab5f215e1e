class "GameTitle" (Object)

function GameTitle:__init()
    Object.__init(self)
    self:AddChild(TextLabel("Avoid!", 0.075, Vector(280, 400), Colors.ORANGE))
end
