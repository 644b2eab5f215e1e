include("Data/Outline.lua")

-- A map of the editor Tiled: solid tiles, spikes, a start and a finish. Its outlines are made once, in map units.
class "Map"

local SOLID = 1
local BEND = 7 -- points of an outline from one colour to the next
local SPIKE_DANGER = 0.34 -- of its height, from below

function Map:__init(file)
    local data = json.decode(Graphics.visualizer:readResourceFile(file))
    self.columns, self.rows, self.tile = data.width, data.height, data.tilewidth
    self.width, self.height = self.columns * self.tile, self.rows * self.tile
    self.spikes = {}
    for _, layer in ipairs(data.layers) do
        if layer.type == "tilelayer" then
            self.tiles = layer.data -- row by row
        elseif layer.type == "objectgroup" then
            for _, object in ipairs(layer.objects) do self:AddObject(object) end
        end
    end
    self:TraceOutlines()
end

function Map:AddObject(object)
    if object.type == "obstacle" then
        local height = SPIKE_DANGER * object.height
        object.danger = { x = object.x, y = object.y - height, width = object.width, height = height }
        object.y = object.y - object.height -- the file has its lower edge
        table.insert(self.spikes, object)
    else
        self[object.name] = object -- start or finish
    end
end

function Map:GetTileCorner(x, y)
    local function First(place, count) return math.max(0, math.min(count - 1, place // self.tile)) * self.tile end
    return Vector(First(x, self.columns), First(y, self.rows))
end

function Map:IsTile(column, row)
    return column >= 0 and column < self.columns and self.tiles[row * self.columns + column + 1] == SOLID
end

function Map:IsSolid(x, y)
    local corner = self:GetTileCorner(x, y)
    return self:IsTile(corner.x // self.tile, corner.y // self.tile)
end

function Map:HasSpikeIn(box)
    for _, spike in ipairs(self.spikes) do
        if CheckRectanglesOverlap(box, spike.danger) then return true end
    end
    return false
end

function Map:TraceOutlines()
    local edges = {}
    for row = 0, self.rows - 1 do
        for column = 0, self.columns - 1 do
            if self:IsTile(column, row) then self:AddFreeSides(edges, column, row) end
        end
    end
    self.outlines = JoinEdges(edges)
    for _, outline in ipairs(self.outlines) do
        self.Colour(outline)
        outline.left, outline.right, outline.top, outline.bottom = math.huge, 0, math.huge, 0
        for _, point in ipairs(outline) do
            outline.left, outline.right = math.min(outline.left, point.x), math.max(outline.right, point.x)
            outline.top, outline.bottom = math.min(outline.top, point.y), math.max(outline.bottom, point.y)
        end
    end
end

function Map:AddFreeSides(edges, column, row)
    for _, side in ipairs { { 0, -1, 0, 0, 1, 0 }, { 1, 0, 1, 0, 1, 1 }, { 0, 1, 1, 1, 0, 1 }, { -1, 0, 0, 1, 0, 0 } } do
        local dx, dy, from_x, from_y, to_x, to_y = table.unpack(side)
        if not self:IsTile(column + dx, row + dy) then
            table.insert(edges, {
                Vector(column + from_x, row + from_y) * self.tile, Vector(column + to_x, row + to_y) * self.tile
            })
        end
    end
end

-- From one bright colour to the next, all the way around.
function Map.Colour(outline)
    local function Next() return Colorise.rgb2hex(GetRandomRGB()) end
    local from, to = Next(), Next()
    for i = 1, #outline do
        local step = i % BEND + 1
        outline.colors[i] = zqColorUtil.lerpInt(from, to, step / BEND)
        if step == BEND then from, to = outline.colors[i], Next() end
    end
end

function Map:DrawAt(window)
    local function IsInSight(left, top, right, bottom)
        return left < window.x + SCREEN_WIDTH and right > window.x
            and top < window.y + SCREEN_HEIGHT and bottom > window.y
    end
    local function IsObjectInSight(object)
        return IsInSight(object.x, object.y, object.x + object.width, object.y + object.height)
    end
    for _, outline in ipairs(self.outlines) do
        if IsInSight(outline.left, outline.top, outline.right, outline.bottom) then
            local points = {}
            for i, point in ipairs(outline) do points[i] = point - window end
            Graphics.render_polygon(points, function(i) return outline.colors[i] end, 3)
        end
    end
    for _, spike in ipairs(self.spikes) do
        if IsObjectInSight(spike) then
            Graphics.render_circle(spike.x + 26 - window.x, spike.y + 32 - window.y, spike.width - 18, 3, Colors.CYAN,
                math.pi / 6)
        end
    end
    local start = self.start
    if IsObjectInSight(start) then
        Graphics.render_rectangle(start.x - window.x, start.y - window.y, start.width, start.height)
    end
end
