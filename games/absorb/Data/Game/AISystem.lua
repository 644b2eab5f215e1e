-- How the other cells live. Each one flees from what could eat it soon; otherwise it hunts the nearest that it could
-- eat, and without one it wanders.
class "AISystem" (Object)

local INTERVAL = 0.5 -- seconds
local FLIGHT = 50 -- pushes at once

function AISystem:__init(field)
    Object.__init(self)
    self.field = field
    self:Repeat(0, function()
        for _, cell in ipairs(field.cells) do
            if cell ~= field.player then self:Steer(cell) end
        end
        return INTERVAL
    end)
end

function AISystem:Steer(cell)
    local threat, prey = self:FindThreat(cell), self:FindPrey(cell)
    if threat then
        cell.held = Entity.DirectionOf(cell.position - threat.position)
        for _ = 1, FLIGHT do cell:Push(1 / 60) end
        cell.held = {}
    elseif not prey then
        cell:Hold(Entity.RandomDirection())
    elseif prey == cell.prey then
        cell:Hold(Entity.DirectionOf(prey.position - cell.position))
    end
    cell.prey = prey -- a new one is only looked at first
end

function AISystem:FindThreat(cell)
    for _, other in ipairs(self.field.cells) do
        local reach = 2 * cell.size + other.size
        if other.size > cell.size and (other.position - cell.position):GetLength() < reach then return other end
    end
end

function AISystem:FindPrey(cell)
    local nearest, least = nil, math.huge
    for _, other in ipairs(self.field.cells) do
        local distance = (other.position - cell.position):GetLength()
        if other.size < cell.size and distance < least then nearest, least = other, distance end
    end
    return nearest
end
