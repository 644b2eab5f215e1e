include("Data/Game/Body.lua")
include("Data/Game/Shackle.lua")
include("Data/Game/Pointer.lua")
include("Data/Game/Target.lua")

-- One lock after the other. The first takes one hit, the second two, and so on; the second miss spoils a lock.
class "World" (Object)

local NEAR = 1.2 -- radii of the target within which a press hits it
local SPOILT_REST = 1 -- seconds in which a lock that isn't open can be looked at

World.is_calm = true

function World:__init()
    Object.__init(self)
    self.level = 1
    self:AddAction(0.2, function() self:StartLevel() end)
end

function World:StartLevel()
    self.hits_left = self.level
    self.has_missed = false
    self.is_over = false
    self.lock = Object()
    self.shackle, self.target, self.pointer = Shackle(), Target(), Pointer()
    for _, part in ipairs { Body(), self.shackle, self.target, self.pointer } do self.lock:AddChild(part) end
    self:AddChild(self.lock)
    self:ShowHitsLeft()
end

function World:ShowHitsLeft()
    if self.counter then self.lock:RemoveChild(self.counter) end
    self.counter = TextLabel(tostring(self.hits_left), 0.06, Vector(385, 420), Colors.YELLOW)
    self.lock:AddChild(self.counter)
end

function World:OnUpdate()
    local is_pressed = TakePress("SpaceKeyPress")
    if not self.lock or self.is_over then return end
    if not self.pointer.is_running then
        self.pointer.is_running = InputEvents.SpaceKeyPress
    elseif is_pressed then
        self:Pick()
    end
end

function World:Pick()
    local distance = (self.pointer:GetPosition() - self.target:GetPosition()):GetLength()
    if distance <= NEAR * self.target.radius then
        self:Hit()
    elseif self.has_missed then
        self:Spoil()
    else
        self.has_missed = true
    end
end

function World:Hit()
    Sound.Play(SFX.PICK)
    self.hits_left = self.hits_left - 1
    self:ShowHitsLeft()
    self.target:Jump()
    self.pointer:TurnBack()
    if self.hits_left > 0 then return end
    Sound.Play(SFX.OPEN)
    self:EndLevel()
    self.shackle:Open(function() self:Announce(self.level + 1) end)
end

function World:Spoil()
    Sound.Play(SFX.MISS)
    self:EndLevel()
    self.target.pipe_render:Set(false)
    self.shackle:Shake(function()
        self:AddAction(SPOILT_REST, function() self:Announce(self.level) end)
    end)
end

function World:EndLevel()
    self.is_over = true
    self.pointer.pipe_render:Set(false)
end

function World:Announce(level)
    self.level = level
    self:RemoveChild(self.lock)
    self.lock, self.counter = nil, nil
    self:Show({ "Level: " .. level, Vector(280, 500), 0.05, Colors.CYAN }, 1, function() self:StartLevel() end)
end
