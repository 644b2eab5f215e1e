-- The player's bat.
class "Bat" (Object)

local SPEED = 2500 -- a second
local WIDTH, HEIGHT = 300, 150 -- for the ball; it is drawn flatter
local DRAWN_HEIGHT = 30
local LEAST_RISE = 0.3 -- of the ball's direction: a level ball would never come back

function Bat:__init()
    Object.__init(self)
    self.x, self.y = 800, 1900
    self.width, self.height = WIDTH, HEIGHT
    self.color = Colors.YELLOW
end

function Bat:OnUpdate(delta)
    local step = SPEED * delta
    if InputEvents.LeftKeyPress and self.x - step > 0 then self.x = self.x - step end
    if InputEvents.RightKeyPress and self.x + step + self.width < SCREEN_WIDTH then self.x = self.x + step end
end

-- The width is so many times the usual one; the left edge stays.
function Bat:Stretch(times) self.width = WIDTH * times end

-- The ball flies off from the middle of the bat. One that the bat has caught with its side is pushed along until it is
-- above: that is still the same hit.
function Bat:Hit(ball)
    local old = Vector(ball.direction.x, ball.direction.y)
    if not ball:Rebound(self) or old.y < 0 then return false end
    local middle = Vector(self.x + self.width / 2, self.y + self.height / 2)
    local way = (ball.position - old * Ball.RADIUS - middle):Normalize()
    if math.abs(way.y) < LEAST_RISE then way.y = -LEAST_RISE end
    ball.direction = way:Normalize()
    self.color = Colorise.rgb2hex(GetRandomRGB())
    Sound.Play(SFX.BAT)
    return true
end

function Bat:OnDraw()
    Graphics.render_rectangle(self.x, self.y, self.width, DRAWN_HEIGHT, self.color, 10)
    local points = DivideLineOnSegments(Vector(self.x, 0), Vector(self.x + self.width, 0), 4)
    for _, point in ipairs(points) do
        point.y = self.y + DRAWN_HEIGHT / 2 + math.random(8, 15) * (math.random(0, 1) * 2 - 1)
    end
    Graphics.render_linestrip(points, 0xfc55cf)
end
