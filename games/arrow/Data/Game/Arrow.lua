include("Data/Dart.lua")

-- The player's arrow. It climbs by itself and drags a link for every diamond, up to ten.
class "Arrow" (Object)

local HEAD = { Vector(40, 0), Vector(-10, -25), Vector(-10, 25) }
local TURN = 0.1 -- radians a tick
local MAX_TURN = math.pi / 4 -- from straight up
local MAX_SPEED = 10 -- a tick
local FASTER_AT = { [2] = true, [15] = true, [25] = true, [150] = true, [250] = true } -- diamonds
local MAX_LINKS = 10
local LINK_DISTANCE = 48 -- on the way that the head took
local LINK_RADIUS = 23

function Arrow:__init()
    Object.__init(self)
    self.position = Vector(400, 400)
    self.turn = 0 -- from straight up, to the right
    self.speed = 6
    self.diamonds = 0
    self.path = { self.position } -- as much of it as the longest tail needs
    self.head = Dart(HEAD, Colors.MAGENTA)
    self:AddChild(self.head)
    self:PlaceHead()
end

function Arrow:GetHeading() return Vector(math.sin(self.turn), -math.cos(self.turn)) end
function Arrow:PlaceHead() self.head:Place(self.position, self:GetHeading()) end

function Arrow:Grow()
    self.diamonds = self.diamonds + 1
    if FASTER_AT[self.diamonds] then self.speed = math.min(self.speed + 1, MAX_SPEED) end
end

function Arrow:OnUpdate()
    local turn = InputEvents.LeftKeyPress and -TURN or InputEvents.RightKeyPress and TURN or 0
    self.turn = math.max(-MAX_TURN, math.min(MAX_TURN, self.turn + turn))
    self.position = self.position + self:GetHeading() * self.speed
    self:PlaceHead()
    table.insert(self.path, self.position)
    if #self.path > 100 then table.remove(self.path, 1) end
end

-- Where the links are, the first one behind the head.
function Arrow:GetLinks()
    local links, way = {}, 0
    local count = math.min(self.diamonds, MAX_LINKS)
    for i = #self.path, 2, -1 do
        if #links == count then break end
        local step = self.path[i - 1] - self.path[i]
        local left = (#links + 1) * LINK_DISTANCE - way
        way = way + step:GetLength()
        if left <= step:GetLength() then table.insert(links, self.path[i] + step:Normalize() * left) end
    end
    return links
end

function Arrow:OnDraw()
    local leader = self.position
    for _, link in ipairs(self:GetLinks()) do
        Graphics.render_circle(link.x, link.y, LINK_RADIUS, 3, Colors.YELLOW, (leader - link):GetAngle(), 1)
        leader = link
    end
end
