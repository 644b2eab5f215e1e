-- What the ball collects. It waits at one stop, then at the other.
class "Orb" (Object)

local RADIUS = 30

local colors = { [13] = Colors.CYAN }
for i, color in ipairs { Colors.CYAN, 0x7bb3ff, 0xe86af0 } do
    local next_color = ({ 0x7bb3ff, 0xe86af0, Colors.CYAN })[i]
    for step = 0, 3 do colors[4 * i - 3 + step] = zqColorUtil.lerpInt(color, next_color, step / 4) end
end

local function DrawAt(position, radius)
    Graphics.render_gradient_circle_by_color_scheme(position.x, position.y, radius, 12, colors, 0, 1)
end

function Orb:__init()
    Object.__init(self)
    self.position = STOPS.TOP
    self.radius = RADIUS
end

-- To the other stop; a copy shrinks where it was.
function Orb:Move()
    local copy, place = Object(), self.position
    function copy.OnDraw() DrawAt(place, copy.radius) end
    self:AddChild(copy)
    TweenTemplates.ChangeField(copy, "radius", RADIUS, 1, 0.5, easing.outQuad, function() self:RemoveChild(copy) end)
    self.position = place == STOPS.TOP and STOPS.BOTTOM or STOPS.TOP
end

function Orb:OnDraw() DrawAt(self.position, self.radius) end
