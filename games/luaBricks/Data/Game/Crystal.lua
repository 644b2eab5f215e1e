include("Data/Outline.lua")

-- The crystal: triangles that hold together along their sides. Every cell of a level's scheme is a pair of them, the
-- first of the cell's kind, the second a plain one. Corners lie around the middle of the crystal as it is before it turns.
class "Crystal" (Object)

Crystal.PLAIN = 1 -- the kind of triangle without a power

local SIDE = 140
local HEIGHT = SIDE * math.sqrt(3) / 2
local PLACE = Vector(900, 0) -- of the scheme's first corner
local TURN = 0.5 -- radians a second
local DWELLING = 6 -- at corners

function Crystal:__init(level)
    Object.__init(self)
    self.does_turn = level.rotation
    self.angle = -math.pi / 2
    self.defence = 0 -- hits that break nothing
    self.triangles = {}
    for row, kinds in ipairs(level.scheme) do
        for column, kind in ipairs(kinds) do
            if kind ~= 0 then self:AddCell(row, column, kind) end
        end
    end
    self:Centre()
    self:TraceOutlines()
end

function Crystal:AddCell(row, column, kind)
    local function Corner(i, k) return Vector(SIDE / 2 * (k - i), HEIGHT * (k + i)) end
    local left, right = Corner(row, column - 1), Corner(row - 1, column)
    self:AddTriangle(kind, { Corner(row - 1, column - 1), right, left })
    self:AddTriangle(Crystal.PLAIN, { Corner(row, column), right, left })
end

function Crystal:AddTriangle(kind, corners)
    local color = kind == Crystal.PLAIN and Colorise.rgb2hex(GetRandomRGB()) or Colors.MAGENTA
    table.insert(self.triangles, { kind = kind, corners = corners, color = color })
end

-- It turns about the middle between its nearest and its farthest corner.
function Crystal:Centre()
    local nearest, farthest
    for _, triangle in ipairs(self.triangles) do
        for _, corner in ipairs(triangle.corners) do
            local distance = corner:GetLength()
            if not nearest or distance < nearest:GetLength() then nearest = corner end
            if not farthest or distance > farthest:GetLength() then farthest = corner end
        end
    end
    local middle = (nearest + farthest) / 2
    self.position = PLACE + middle
    for _, triangle in ipairs(self.triangles) do
        for i, corner in ipairs(triangle.corners) do triangle.corners[i] = corner - middle end
        local a, b, c = table.unpack(triangle.corners)
        triangle.middle = (a + (b + c) / 2) / 2
    end
end

-- Finds the sides that no other triangle covers: they are the outline, and only what has one can break.
function Crystal:TraceOutlines()
    local sides, edges = {}, {}
    for _, triangle in ipairs(self.triangles) do
        triangle.is_free = false
        for i, from in ipairs(triangle.corners) do
            local to = triangle.corners[i % 3 + 1]
            local key = math.floor(from.x + to.x + 0.5) .. " " .. math.floor(from.y + to.y + 0.5)
            sides[key] = not sides[key] and { from, to, triangle.color, triangle = triangle } or "covered"
            table.insert(edges, key)
        end
    end
    for i = #edges, 1, -1 do
        local side = sides[edges[i]]
        if side == "covered" then
            table.remove(edges, i)
        else
            side.triangle.is_free = true
            edges[i] = side
        end
    end
    self.outlines = JoinEdges(edges)
end

function Crystal:IsGone() return #self.triangles == 0 end

function Crystal:OnUpdate(delta)
    if self.does_turn then self.angle = self.angle + TURN * delta end
end

-- Where a point of the crystal is now.
function Crystal:Place(point) return self.position + Vector(point.x, point.y):Rotate(self.angle) end

-- The ball flies off the nearest triangle that it flies into. Returns that, and where it is.
function Crystal:Hit(ball)
    local nearest, place
    local reach = HEIGHT / 2 + Ball.RADIUS
    for _, triangle in ipairs(self.triangles) do
        local middle = self:Place(triangle.middle)
        local distance = (middle - ball.position):GetLength()
        if distance < reach and ball:IsHeadingFor(middle) then nearest, place, reach = triangle, middle, distance end
    end
    if not nearest then return nil end
    ball:Rebound { x = place.x - HEIGHT / 2, y = place.y - HEIGHT / 2, width = HEIGHT, height = HEIGHT }
    ball:TurnFrom(place)
    return nearest, place
end

-- Whether the triangle came off.
function Crystal:Break(triangle)
    if not triangle.is_free then return false end
    if self.defence > 0 then
        self.defence = self.defence - 1
        return false
    end
    for i, other in ipairs(self.triangles) do
        if other == triangle then
            table.remove(self.triangles, i)
            break
        end
    end
    self:TraceOutlines()
    return true
end

function Crystal:OnDraw()
    for _, outline in ipairs(self.outlines) do
        local points = {}
        for i, point in ipairs(outline) do points[i] = self:Place(point) end
        Graphics.render_polygon(points, function(i)
            return Graphics.Brighten(self.defence > 0 and Colors.CYAN or outline.colors[i], i / #points)
        end, DWELLING)
    end
end
