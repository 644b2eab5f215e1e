include("Data/Game/Entity.lua")
include("Data/Game/Player.lua")
include("Data/Game/AISystem.lua")

-- A square full of cells. Where two touch, the bigger one eats the smaller one, until one has a third of everything.
class "Field" (Object)

Field.SIZE = 780

local OTHERS = 14
local WINNING_SHARE = 1 / 3 -- of all sizes
-- For each tick of a meal:
local GROWTH, GROWTH_A_LEVEL = 0.225, 0.025
local LOSS = 0.5
local ZOOM_OUT = 0.015
-- Who grows moves towards the point opposite the player, the player himself towards the middle: away from the walls.
local OPPOSITE = Vector(790, 790)

local SMALLER = { Colors.CYAN, Colors.BLUE }
local BIGGER = { Colors.MAGENTA, Colors.YELLOW }
local EQUAL = { Colors.CYAN, Colors.MAGENTA }

-- `OnEnd(is_won)` is called once.
function Field:__init(level, OnEnd)
    Object.__init(self)
    self.level = level
    self.OnEnd = OnEnd
    self.is_over = false
    self.player = Player(Vector(Field.SIZE / 2, Field.SIZE / 2))
    self.cells = { self.player }
    self:AddChild(self.player)
    for i = 1, OTHERS do self.cells[i + 1] = self:AddCell() end
    self.ai = AISystem(self)
    self:AddChild(self.ai)
end

-- A new cell where there is room, or else where it is least crowded.
function Field:AddCell()
    local size = math.random(5, 10)
    local best, most_room
    for _ = 1, 100 do
        local position = Vector(math.random(50, 730), math.random(50, 730))
        local room = math.huge
        for _, cell in ipairs(self.cells) do
            room = math.min(room, (cell.position - position):GetLength() - cell.size - size)
        end
        if not best or room > most_room then best, most_room = position, room end
        if room >= 0 then break end
    end
    local cell = Entity(best, size, self.level)
    self:AddChild(cell)
    return cell
end

function Field:GetColors(cell)
    local size = self.player.size
    return cell.size < size and SMALLER or cell.size > size and BIGGER or EQUAL
end

function Field:OnUpdate()
    if self.is_over then return end
    for _, cell in ipairs(self.cells) do cell:StayWithin(Field.SIZE) end
    self:FeedAll()
    self:ReplaceEaten()
    self:FindWinner()
end

function Field:FeedAll()
    for i, cell in ipairs(self.cells) do
        for k = i + 1, #self.cells do
            local other = self.cells[k]
            if cell:Touches(other) then
                if cell.size > other.size then
                    self:Feed(cell, other)
                elseif cell.size < other.size then
                    self:Feed(other, cell)
                end
            end
        end
    end
end

function Field:Feed(eater, prey)
    eater.size = eater.size + GROWTH + GROWTH_A_LEVEL * eater.level
    eater.position = eater.position + (OPPOSITE - self.player.position - eater.position):Normalize() * GROWTH
    prey.size = math.max(prey.size - LOSS, 0)
    if eater == self.player then
        View.Zoom(-ZOOM_OUT)
        if prey.size == 0 then Sound.Play(SFX.COLLISION) end
    end
end

function Field:ReplaceEaten()
    for i, cell in ipairs(self.cells) do
        if cell.size == 0 then
            self:RemoveChild(cell)
            if cell == self.player then return self:End(false) end
            self.cells[i] = self:AddCell()
        end
    end
end

function Field:FindWinner()
    if self.is_over then return end
    local biggest, total = self.player, 0
    for _, cell in ipairs(self.cells) do
        total = total + cell.size
        if cell.size > biggest.size then biggest = cell end
    end
    if biggest.size > total * WINNING_SHARE then self:End(biggest == self.player) end
end

function Field:End(is_won)
    self.is_over = true
    self:RemoveChild(self.ai)
    self.OnEnd(is_won)
end

function Field:OnDraw()
    if self.is_over then return end
    local corner, side = View.ToScreen(Vector(0, 0)), Field.SIZE * View.zoom
    Graphics.render_gradient_rectangle(corner.x, corner.y, side, side, nil, nil, 3)
end
