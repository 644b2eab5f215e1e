-- Diamonds along the corridor, one for every 1,000 units that the arrow climbs.
class "Diamonds" (Object)

local DISTANCE = 1000
local LOWEST = 600 -- below the arrow
local DWELLING = 4

class "Diamond" (Object)

function Diamond:__init(position)
    Object.__init(self)
    self.position = position
    TweenTemplates.SwingField(self, "size", 20, 17, 0.5, easing.inElastic)
end

function Diamond:Contains(point)
    return math.abs(point.x - self.position.x) + math.abs(point.y - self.position.y) <= self.size
end

function Diamond:OnDraw()
    Graphics.render_gradient_circle(
        self.position.x, self.position.y, self.size, 4, Colors.YELLOW, Colors.ORANGE, math.pi / 2, DWELLING)
end

function Diamonds:__init(map, height)
    Object.__init(self)
    self.map = map
    self.next_height = height - DISTANCE
end

function Diamonds:Follow(height)
    if height < self.next_height then
        self.next_height = self.next_height - DISTANCE
        self:AddChild(Diamond(self.map:GetTop()))
    end
    self:GetChildren():ForEach(function(diamond)
        if diamond.position.y > height + LOWEST then self:RemoveChild(diamond) end
    end)
end

-- Removes a diamond that the dart touches, if there is one.
function Diamonds:Take(dart)
    local taken
    self:GetChildren():ForEach(function(diamond)
        if dart:Reaches(diamond) or dart:Contains(diamond.position) then taken = diamond end
    end)
    if taken then self:RemoveChild(taken) end
    return taken ~= nil
end
