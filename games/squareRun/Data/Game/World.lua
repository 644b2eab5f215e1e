-- A window on the map that follows the square. Whoever dies starts at the beginning.
class "World" (Object)

World.map = nil -- read once

local FIRST_WAIT = 1 -- seconds, to see where it begins
local LAST_WAIT = 2 -- seconds after a death
local AHEAD, ABOVE = 350, 400 -- where the window begins, seen from the square

function World:__init()
    Object.__init(self)
    self:StartRun()
end

function World:StartRun()
    local player = Player(self.map)
    self.player = player
    player.pipe_update:Set(false)
    self:AddAction(FIRST_WAIT, function() player.pipe_update:Set(true) end)
    function player.OnDeath() self:AddAction(LAST_WAIT, function() self:StartRun() end) end
end

function World:OnUpdate(delta) self.player:Update(delta) end

-- The upper left corner of what shows; it stays within the map.
function World:GetWindow()
    local position, map = self.player.position, self.map
    return Vector(
        math.max(0, math.min(map.width - SCREEN_WIDTH, position.x - AHEAD)),
        math.max(0, math.min(map.height - SCREEN_HEIGHT, position.y - ABOVE)))
end

function World:OnDraw()
    local window = self:GetWindow()
    self.map:DrawAt(window)
    self.player:DrawAt(window)
end
