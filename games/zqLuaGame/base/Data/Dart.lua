-- A triangle that points along its heading: a ship, a ghost, the head of an arrow. `corners` are three vectors as they
-- lie when it heads to the right; from corner to corner the colour goes on from `from` towards `to`, if there is one.
class "Dart" (Object)

local DWELLING = 3 -- at the corners

function Dart:__init(corners, from, to)
    Object.__init(self)
    self.shape = corners
    self.from, self.to = from, to or from
    self.corners = corners -- where they are now
end

function Dart:Place(position, heading)
    local angle = heading:GetAngle()
    self.corners = {}
    for i, corner in ipairs(self.shape) do
        self.corners[i] = position + Vector(corner.x, corner.y):Rotate(angle)
    end
end

function Dart:Contains(point) return IsPointBelongToTriangle(point, self.corners) end

-- Whether one of its corners lies in a thing that has a `Contains(point)`.
function Dart:Reaches(thing)
    for _, corner in ipairs(self.corners) do
        if thing:Contains(corner) then return true end
    end
    return false
end

function Dart:OnDraw()
    Graphics.stroke(4, function(i)
        local corner = self.corners[(i - 1) % 3 + 1]
        return corner.x, corner.y, zqColorUtil.lerpInt(self.from, self.to, (i - 1) / 4), DWELLING
    end)
end
