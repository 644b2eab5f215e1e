-- One level in play: the crystal, the bat, the balls, and what the crystal's triangles let loose.
class "Field" (Object)

local BALL_PLACE = Vector(1000, 1600)
local BALL_WAIT = 2 -- seconds
local POWER_SECONDS = 40
local STRETCH = 1.33
local FLASH_COLORS = {
    0xC0C0C0, 0xFF0000, 0x800000, 0xFFFF00, 0x808000, 0x00FF00, 0x008000, 0x00FFFF, 0x008080, 0x0000FF, 0x000080,
    0xFF00FF, 0x800080
}
local WALL = 300 -- thick, outside the picture
local WALLS = {
    { x = -WALL, y = 1, width = WALL, height = 2300 },
    { x = 1980, y = 0, width = WALL, height = 2300, flash_shift = 50 },
    { x = 0, y = -WALL, width = 2000, height = WALL }
}
local FLOOR = 2100

-- By the kind of triangle; `corners` are those of its ring.
local POWERS = {
    [2] = { name = "Nrrw", corners = 4, Start = function(field) field:StretchBat(1 / STRETCH) end },
    [3] = { name = "Wide", corners = 4, Start = function(field) field:StretchBat(STRETCH) end },
    [5] = { name = "Spd", corners = 16, Start = function(field) field:SpeedUp() end },
    [7] = { name = "Def", corners = 3, Start = function(field) field.crystal.defence = field.crystal.defence + 30 end },
    [8] = { name = "Ball", corners = 5, Start = function(field) field:AddBall(Vector(1000, 0)) end }
}

-- The game hears of `CompleteLevel` and `LoseLife`.
function Field:__init(level, game)
    Object.__init(self)
    self.game = game
    self.crystal = Crystal(level)
    self.bat = Bat()
    self.balls = {}
    self:AddChild(self.crystal)
    self:AddChild(self.bat)
    self:AddBall(BALL_PLACE, BALL_WAIT)
end

function Field:AddBall(place, frozen_seconds)
    local ball = Ball(place, frozen_seconds)
    self:AddChild(ball)
    table.insert(self.balls, ball)
end

-- With a new ball, after the last one was lost.
function Field:GoOn(lives)
    self:AddBall(BALL_PLACE, BALL_WAIT)
    self.crystal.pipe_render:Set(false)
    self:Show({ "lives: " .. lives, Vector(500, 1400), 0.1, 0xff966c }, 1, function()
        self.crystal.pipe_render:Set(true)
    end)
end

function Field:OnUpdate()
    local left = {}
    for _, ball in ipairs(self.balls) do
        self:Collide(ball)
        if ball.position.y + Ball.RADIUS < FLOOR then
            table.insert(left, ball)
        else
            self:Flash(ball.position.x, FLOOR - Ball.RADIUS)
            self:RemoveChild(ball)
        end
    end
    local is_lost = #left == 0 and #self.balls > 0
    self.balls = left
    -- Nobody loses a life while the last shard falls.
    if is_lost and not self.crystal:IsGone() then self.game:LoseLife() end
end

function Field:Collide(ball)
    if self.bat:Hit(ball) then self:Spark(ball) end
    for _, wall in ipairs(WALLS) do
        if ball:Rebound(wall) then self:Flash(ball.position.x + (wall.flash_shift or 0), ball.position.y) end
    end
    local triangle, place = self.crystal:Hit(ball)
    if not triangle then return end
    self:Spark(ball)
    if self.crystal:Break(triangle) then self:Release(triangle, place) end
end

function Field:Spark(ball)
    local place = ball.position + Vector(math.random(0, 10), math.random(0, 10))
    local spark = Figure(place, 10, 4, Colors.WHITE)
    self:AddChild(spark:Grow(1, 0.9, easing.outCubic, function() self:RemoveChild(spark) end))
end

-- At the upper left corner of a ball that has its middle there.
function Field:Flash(x, y)
    local corner = Vector(x - Ball.RADIUS, y - Ball.RADIUS)
    local flash = Figure(corner, 200, 8, FLASH_COLORS[math.random(#FLASH_COLORS)])
    self:AddChild(flash:Grow(1, 1, easing.outElastic, function() self:RemoveChild(flash) end))
end

-- What becomes of a triangle that came off.
function Field:Release(triangle, place)
    local thing
    local function End()
        self:RemoveChild(thing)
        self:CheckEnd()
    end
    local power = POWERS[triangle.kind]
    if not power then
        thing = Shard(place, triangle.color, End)
        self:AddChild(thing)
        return
    end
    thing = Figure(place, 70, power.corners, Colors.MAGENTA):Grow(280, 0.75, easing.outQuad, End)
    self:AddChild(thing)
    self:AddAction(0.5, function()
        self:Show({ power.name, Vector(800, 100), 0.05, Colors.MAGENTA }, 0.5)
        power.Start(self)
    end)
end

function Field:CheckEnd()
    if self.crystal:IsGone() and self.game.field == self then self.game:CompleteLevel() end
end

-- Ends a power after its time; a new one of its kind takes its place.
function Field:EndLater(kind, End)
    self:ReplaceComponent(kind, Timer(POWER_SECONDS, function()
        self:ReplaceComponent(kind, nil)
        End()
    end))
end

function Field:StretchBat(times)
    self.bat:Stretch(times)
    self:EndLater("stretch", function() self.bat:Stretch(1) end)
end

function Field:SpeedUp()
    local function Set(speed)
        for _, ball in ipairs(self.balls) do ball.base_speed = speed end
    end
    Set(Ball.SPEED * 1.5)
    self:EndLater("speed", function() Set(Ball.SPEED) end)
end
