-- The corridor: gates, each with a place on the left and on the right wall, from below the picture to well above it.
class "Map" (Object)

local START = Vector(400, 700)
local STEP = 250 * math.sqrt(0.5) -- up and to either side
local MIDDLE = { 50, 750 } -- where the middle of a gate may be
local HALF_WIDTH = { 100, 300 }
local ENTRANCE = { 100, 700 } -- the first two gates: wide, for a text and a calm start
local EDGES = { 10, 790 } -- the walls stay in the picture
local ABOVE, BELOW = 600, 500 -- from the arrow
local COLORS = { Colors.MAGENTA, Colors.YELLOW, Colors.RED, Colors.CYAN }

function Map:__init()
    Object.__init(self)
    self.gates = {}
    self.count = 0
    self:AddGate(START)
    self:Follow(HALF_SCREEN_HEIGHT)
end

function Map:AddGate(middle)
    self.middle = middle
    self.count = self.count + 1
    local left = middle.x - math.random(table.unpack(HALF_WIDTH))
    local right = middle.x + math.random(table.unpack(HALF_WIDTH))
    if self.count <= 2 then left, right = table.unpack(ENTRANCE) end
    table.insert(self.gates, {
        left = Vector(math.max(EDGES[1], left), middle.y),
        right = Vector(math.min(EDGES[2], right), middle.y),
        color = COLORS[(self.count - 1) % #COLORS + 1]
    })
end

function Map:AddStep()
    local x
    repeat
        x = self.middle.x + (math.random(2) == 1 and STEP or -STEP)
    until x > MIDDLE[1] and x < MIDDLE[2]
    self:AddGate(Vector(x, self.middle.y - STEP))
end

-- Grows ahead of an arrow at this height and forgets what it left behind.
function Map:Follow(height)
    while self.middle.y > height - ABOVE do self:AddStep() end
    while self.gates[2].left.y > height + BELOW do table.remove(self.gates, 1) end
end

-- A place between the walls, above the picture.
function Map:GetTop()
    return (self.gates[#self.gates].left + self.gates[#self.gates - 1].right) / 2
end

-- Whether the outline of a triangle meets a wall.
function Map:Touches(corners)
    for i = 2, #self.gates do
        local from, to = self.gates[i - 1], self.gates[i]
        for k = 1, 3 do
            local a, b = corners[k], corners[k % 3 + 1]
            if DoSegmentsCross(a, b, from.left, to.left) or DoSegmentsCross(a, b, from.right, to.right) then
                return true
            end
        end
    end
    return false
end

function Map:OnDraw()
    for _, side in ipairs { "left", "right" } do
        local points, pairs = {}, {}
        for i, gate in ipairs(self.gates) do
            points[i] = gate[side]
            pairs[i - 1] = { i > 1 and self.gates[i - 1].color, gate.color }
        end
        Graphics.gradient_line(points, pairs, Graphics.line_parts, 2)
    end
end
