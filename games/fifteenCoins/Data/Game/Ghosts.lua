-- Every three seconds a ghost sets out from the start and flies as the player flew.
class "Ghosts" (Object)

local INTERVAL = 3 -- seconds
local FREE_RADIUS = 100 -- around the start
local RETRY = 0.1 -- seconds
local PURPLE = 0x8F20B6
local COLORS = { -- from how many seconds before its end
    { 3, PURPLE, Colors.BLUE }, { 6, PURPLE, Colors.MAGENTA }, { 9, Colors.MAGENTA, PURPLE },
    { math.huge, Colors.MAGENTA, Colors.CYAN }
}

class "Ghost" (Object)

function Ghost:__init(path)
    Object.__init(self)
    self.path = path
    self.age = 0 -- ticks
    self.dart = Dart(SHIP, Colors.MAGENTA, Colors.CYAN)
    self:AddChild(self.dart)
    self.dart:Place(table.unpack(path[1]))
end

function Ghost:Contains(point) return self.dart:Contains(point) end

function Ghost:Paint(from, to) self.dart.from, self.dart.to = from, to end

function Ghost:OnUpdate(delta)
    self.age = self.age + 1
    if self.age > LIFE then
        self:GetParent():RemoveChild(self)
        return
    end
    self.dart:Place(table.unpack(self.path[self.age]))
    for _, colors in ipairs(COLORS) do
        if (LIFE - self.age) * delta < colors[1] then return self:Paint(colors[2], colors[3]) end
    end
end

function Ghosts:__init(player)
    Object.__init(self)
    self.is_frozen = false
    self:Repeat(INTERVAL, function()
        -- Nobody shall die of a ghost that comes out of nothing.
        local start = player.path[1][1]
        if (player.position - start):GetLength() < FREE_RADIUS then return RETRY end
        self:AddChild(Ghost(player.path))
        return INTERVAL
    end)
end

-- Frozen ghosts neither fly nor age, and no new one comes.
function Ghosts:Freeze(is_frozen)
    self.is_frozen = is_frozen
    self.pipe_update:Set(not is_frozen)
    if is_frozen then
        self:GetChildren():ForEach(function(ghost) ghost:Paint(Colors.CYAN, Colors.CYAN) end)
    end
end
