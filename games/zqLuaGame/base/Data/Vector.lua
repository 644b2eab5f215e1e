-- A point or direction in the plane.
class "Vector"

function Vector:__init(x, y)
    self.x = x or 0
    self.y = y or 0
end

function Vector.__add(a, b) return Vector(a.x + b.x, a.y + b.y) end
function Vector.__sub(a, b) return Vector(a.x - b.x, a.y - b.y) end
function Vector.__mul(a, k) return Vector(a.x * k, a.y * k) end
function Vector.__div(a, k) return Vector(a.x / k, a.y / k) end
function Vector:__tostring() return "x: " .. self.x .. " y: " .. self.y end

function Vector:GetLength() return math.sqrt(self.x * self.x + self.y * self.y) end

-- The same direction at length 1; the zero vector has none and stays.
function Vector:Normalize()
    local length = self:GetLength()
    return length == 0 and self or self / length
end

-- Turns the vector itself.
function Vector:Rotate(angle)
    local cos, sin = math.cos(angle), math.sin(angle)
    self.x, self.y = self.x * cos - self.y * sin, self.x * sin + self.y * cos
    return self
end

-- From the x axis towards the y axis, 0 to 2 pi.
function Vector:GetAngle() return math.atan(self.y, self.x) % (2 * math.pi) end

-- Keeps the vector itself between two corners.
function Vector:Clamp(start, finish)
    self.x = math.max(start.x, math.min(finish.x, self.x))
    self.y = math.max(start.y, math.min(finish.y, self.y))
end
