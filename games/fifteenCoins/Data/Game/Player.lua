include("Data/Dart.lua")

-- A ship that always flies on. Its path is what the ghosts follow.
class "Player" (Object)

SHIP = { Vector(26, 0), Vector(-17, -21), Vector(-17, 21) } -- the ghosts' shape, too
LIFE = 1200 -- ticks that a ghost lives: nobody needs more of the path

local SPEED = 200 -- a second
local TURN = 0.06 -- radians a tick
local SHORTEST_WAY = 200 -- across the field

function Player:__init()
    Object.__init(self)
    self.position = Vector(400, 400)
    self.heading = Vector(0, -1)
    self.path = {} -- a position and a heading for each tick, from the start
    self.dart = Dart(SHIP, Colors.YELLOW, Colors.RED)
    self:AddChild(self.dart)
    self:Arrive()
    self:Repeat(0.15, function() self:LeaveDot() end)
end

function Player:Arrive()
    self.dart:Place(self.position, self.heading)
    if #self.path <= LIFE then table.insert(self.path, { self.position, self.heading }) end
end

function Player:LeaveDot()
    local place, dot = self.position - self.heading * 25, Object()
    function dot.OnDraw() Graphics.render_circle(place.x, place.y, 2, 3, Colors.RED) end
    self:AddChild(dot)
    self:AddAction(0.5, function() self:RemoveChild(dot) end)
end

function Player:OnUpdate(delta)
    local turn = InputEvents.LeftKeyPress and -TURN or InputEvents.RightKeyPress and TURN or 0
    self.heading = Vector(self.heading.x, self.heading.y):Rotate(turn)
    self.position = self.position + self.heading * (SPEED * delta)
    local x, y = self.position.x, self.position.y
    if math.min(x, y) < 0 or math.max(x, y) > SCREEN_WIDTH then self:ComeBack() end
    self:Arrive()
end

-- The way back to the border behind, as far as one axis is concerned.
local function WayBack(place, heading)
    if heading == 0 then return math.huge end
    return (heading > 0 and place or place - SCREEN_WIDTH) / heading
end

local function Opposite(place, heading)
    if place <= 0 and heading < 0 then return SCREEN_WIDTH end
    if place >= SCREEN_WIDTH and heading > 0 then return 0 end
    return place
end

-- Comes in again where its line of flight enters the field. Where that only cuts a corner, the ship would be caught
-- there: it comes in straight across.
function Player:ComeBack()
    local field = { Vector(0, 0), Vector(SCREEN_WIDTH, SCREEN_HEIGHT) }
    self.position:Clamp(table.unpack(field))
    local position, heading = self.position, self.heading
    local way = math.min(WayBack(position.x, heading.x), WayBack(position.y, heading.y))
    if way < SHORTEST_WAY then
        self.position = Vector(Opposite(position.x, heading.x), Opposite(position.y, heading.y))
    else
        self.position = position - heading * way
        self.position:Clamp(table.unpack(field))
    end
end
