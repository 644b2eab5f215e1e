-- The player's line. It climbs; the picture follows, so that its head stays at one height.
class "Curve" (Object)

local DIAGONAL = math.sqrt(0.5)
local MAX_SPEED = 7 -- a tick
local LOWEST = 1600 -- turns below this are forgotten
local COLORS = { Colors.MAGENTA, Colors.YELLOW, Colors.RED, Colors.CYAN }

function Curve:__init()
    Object.__init(self)
    self.position = Vector(400, 550) -- of the start of the line
    self.head = Vector(0, 0) -- from there
    self.last_offset = Vector(0, 0) -- how far the last tick climbed
    self.speed = 6
    self.is_left = true
    self.turns = { Vector(0, 0) } -- from the start, too
    self.forgotten = 0 -- turns
end

function Curve:GetHead() return self.position + self.head end

function Curve:SpeedUp() self.speed = math.min(self.speed + 0.01, MAX_SPEED) end

function Curve:Steer()
    local wants_left = InputEvents.LeftKeyPress or self.is_left and not InputEvents.RightKeyPress
    if wants_left ~= self.is_left then
        self.is_left = wants_left
        table.insert(self.turns, self.head)
    end
end

function Curve:OnUpdate()
    self:Steer()
    local step = self.speed * DIAGONAL
    self.last_offset = Vector(0, -step)
    self.head = self.head + Vector(self.is_left and -step or step, -step)
    self.position = self.position - self.last_offset
    while self.turns[2] and (self.position + self.turns[2]).y >= LOWEST do
        table.remove(self.turns, 1)
        self.forgotten = self.forgotten + 1
    end
end

function Curve:OnDraw()
    local points, colors = {}, {}
    for i, turn in ipairs(self.turns) do points[i] = self.position + turn end
    table.insert(points, self:GetHead())
    -- Each piece keeps its colours when the ones before it are forgotten.
    for i = 1, #points do colors[i] = COLORS[(self.forgotten + i - 1) % #COLORS + 1] end
    Graphics.render_gradient_linestrip(points, colors)
end
