-- The bow on top of the lock. It swings open around its left foot, or shakes and stays closed.
class "Shackle" (Object)

local HINGE = Vector(290, 295)
local OUTLINE = {
    { 290, 295 }, { 290, 215 }, { 310, 145 }, { 340, 115 }, { 400, 100 }, { 460, 115 }, { 490, 145 }, { 510, 215 },
    { 510, 295 }, { 455, 260 }, { 455, 215 }, { 440, 170 }, { 400, 160 }, { 360, 170 }, { 345, 215 }, { 345, 260 },
    { 290, 295 }
}
local INNER_FEET = { 10, 16 } -- they stand on the body while the lock is closed
local SHAKE = 0.25 -- radians

function Shackle:__init()
    Object.__init(self)
    self.points = {}
    for i, point in ipairs(OUTLINE) do self.points[i] = Vector(table.unpack(point)) end
    self.centre = HINGE -- of its turns
    self.angle = 0
end

function Shackle:Open(OnFinish)
    for _, foot in ipairs(INNER_FEET) do self.points[foot].y = HINGE.y end
    TweenTemplates.ChangeField(self, "angle", 0, -math.pi / 2, 2, easing.outBounce, OnFinish)
end

function Shackle:Shake(OnFinish)
    self.centre = LOCK_CENTRE
    local function Turn(from, to, seconds, Next)
        TweenTemplates.ChangeField(self, "angle", from, to, seconds, easing.outQuad, Next)
    end
    Turn(0, SHAKE, 0.125, function()
        Turn(SHAKE, -SHAKE, 0.25, function() Turn(-SHAKE, 0, 0.125, OnFinish) end)
    end)
end

function Shackle:OnDraw()
    local points = {}
    for i, point in ipairs(self.points) do points[i] = self.centre + (point - self.centre):Rotate(self.angle) end
    Graphics.render_linestrip(points, Colors.CYAN, 2)
end
