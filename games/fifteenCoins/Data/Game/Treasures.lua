-- What the player looks for.

local function AnyPlace() return Vector(math.random(50, 750), math.random(50, 750)) end

class "Coin" (Object)

function Coin:__init()
    Object.__init(self)
    self.position = AnyPlace()
    self.angle = 0
    TweenTemplates.SwingField(self, "size", 20, 17, 0.5, easing.inElastic)
end

function Coin:Contains(point) return (point - self.position):GetLength() <= self.size end

function Coin:OnUpdate(delta) self.angle = self.angle + 0.5 * delta end

function Coin:OnDraw()
    Graphics.render_gradient_circle(
        self.position.x, self.position.y, self.size, 10, Colors.YELLOW, Colors.ORANGE, self.angle)
end

class "Coins" (Object)

function Coins:__init()
    Object.__init(self)
    self:Repeat(10, function()
        local coin = Coin()
        self:AddChild(coin)
        coin:AddAction(15, function() self:RemoveChild(coin) end)
    end)
end

class "Crystal" (Object)

function Crystal:__init()
    Object.__init(self)
    self.position = AnyPlace()
    TweenTemplates.SwingField(self, "size", 20, 15, 0.5, easing.outExpo)
end

function Crystal:Contains(point)
    local half = Vector(self.size, self.size)
    return IsPointInRectangle(point, { start = self.position - half, finish = self.position + half })
end

function Crystal:OnDraw()
    Graphics.render_gradient_circle(
        self.position.x, self.position.y, self.size, 4, Colors.CYAN, Colors.GREEN, math.pi / 4, 4)
end

-- One crystal at a time.
class "Crystals" (Object)

function Crystals:__init()
    Object.__init(self)
    self.wait = 11 -- seconds until the next look whether one is missing
    self.crystal = nil
end

function Crystals:OnUpdate(delta)
    self.wait = self.wait - delta
    if self.wait > 0 then return end
    self.wait = 11
    if self.crystal then return end
    self.crystal = Crystal()
    self:AddChild(self.crystal)
end

function Crystals:Take(crystal)
    self:RemoveChild(crystal)
    self.crystal = nil
    self.wait = 4
end
