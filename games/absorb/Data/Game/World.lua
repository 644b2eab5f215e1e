include("Data/Game/Field.lua")

-- One field after the other. Who wins gets a harder one.
class "World" (Object)

local ARROWS = { "Left", "Right", "Up", "Down" }

function World:__init()
    Object.__init(self)
    self.pipe_render:Set(false) -- the title shows alone
    self.is_silent = true
    self:AddAction(1, function() self.is_silent = false end)
    self.level = 1
    self:Prepare()
end

-- A new field, which waits for the player.
function World:Prepare()
    self:RemoveChildren()
    self.is_calm = true -- until the first key
    self.field = Field(self.level, function(is_won) self:End(is_won) end)
    self.field.pipe_update:Set(false)
    self:AddChild(self.field)
    self.hint = TextLabel("Become the biggest!", 0.05, Vector(100, 200), Colors.GREEN)
    self:AddChild(self.hint)
    View.zoom = View.MAX_ZOOM
    View.centre = self.field.player.position
end

function World:Begin()
    self:RemoveChild(self.hint)
    self.hint = nil
    self.is_calm = false
    self.field.pipe_update:Set(true)
    self:Show({ "Level: " .. self.level, Vector(300, 600), 0.05, 0x7fffd4 }, 1)
end

function World:End(is_won)
    self:AddChild(TextLabel("You", 0.1, Vector(300, 400), Colors.GREEN))
    self:AddChild(TextLabel(is_won and "win!" or "lose!", 0.1, Vector(300, 520), Colors.GREEN))
    if is_won then self.level = self.level + 1 end
    self:AddAction(2, function() self:Prepare() end)
end

function World:OnUpdate(delta)
    local is_steered = false
    for _, key in ipairs(ARROWS) do is_steered = TakePress(key .. "KeyPress") or is_steered end
    if self.hint and is_steered then self:Begin() end
    View.centre = self.field.player.position
    if self.field.is_over then return end
    if InputEvents.PageUpKeyPress then
        View.Zoom(delta)
    elseif InputEvents.PageDownKeyPress then
        View.Zoom(-delta)
    end
end
