-- What flies in from the right. A kind has a shape, and knows what happens when the ball touches it.
class "Entity" (Object)

local BIRTHPLACE = 1500
local LANE_END = 680
local SPEED = 300 -- units a second

-- `size` is what has to fit above the end of the lane.
function Entity:__init(y, size)
    Object.__init(self)
    self.x = BIRTHPLACE
    self.y = math.min(y, LANE_END - size)
    self.colors = ColorPairs[math.random(#ColorPairs)]
end

function Entity:Update(delta)
    Object.Update(self, delta)
    self.x = self.x - SPEED * delta
end

function Entity:OnTouch(level) level:DestroyRunner() end

-- x and y are its upper left corner.
class "Box" (Entity)

function Box:__init(y, width, height)
    Entity.__init(self, y, height)
    self.width, self.height = width, height
end

function Box:Touches(ball)
    local size = 2 * ball.radius
    return CheckRectanglesOverlap(self,
        { x = ball.position.x - ball.radius, y = ball.position.y - ball.radius, width = size, height = size })
end

function Box:OnDraw()
    Graphics.render_shaded_rectangle(self.x, self.y, self.width, self.height, self.colors[1], self.colors[2], 5)
end

-- x and y are its middle.
class "Disc" (Entity)

function Disc:__init(y, radius, corners, dwelling)
    Entity.__init(self, y, radius)
    self.radius = radius
    self.corners, self.dwelling = corners, dwelling
    self.angle, self.spin = 0, 0 -- radians, and how many a second
end

function Disc:OnUpdate(delta) self.angle = self.angle + self.spin * delta end

function Disc:Touches(ball)
    return CheckCirclesOverlap({ position = Vector(self.x, self.y), radius = self.radius }, ball)
end

function Disc:OnDraw()
    Graphics.render_gradient_circle(
        self.x, self.y, self.radius, self.corners, self.colors[1], self.colors[2], self.angle, self.dwelling)
end
