-- Who touches whom, and colours by chance.

local LEAST_BRIGHTNESS = 125 -- darker colours are hard to see in a beam

-- Boxes with x, y, width and height. Touching edges count.
function CheckRectanglesOverlap(a, b)
    return a.x <= b.x + b.width and b.x <= a.x + a.width
        and a.y <= b.y + b.height and b.y <= a.y + a.height
end

-- Things with a position and a radius.
function CheckCirclesOverlap(a, b)
    return (a.position - b.position):GetLength() < a.radius + b.radius
end

-- A rectangle from `start` to `finish`, edges included.
function IsPointInRectangle(point, rectangle)
    local start, finish = rectangle.start, rectangle.finish
    return point.x >= start.x and point.x <= finish.x and point.y >= start.y and point.y <= finish.y
end

-- A bright colour as a list of three channels.
function GetRandomRGB()
    local red, green, blue
    repeat
        red, green, blue = math.random(0, 255), math.random(0, 255), math.random(0, 255)
    until 0.2126 * red + 0.7152 * green + 0.0722 * blue >= LEAST_BRIGHTNESS
    local left, result = { red, green, blue }, {}
    while #left > 0 do table.insert(result, table.remove(left, math.random(#left))) end
    return result
end

-- A triangle of three vectors, edges included. Everything lies on whole coordinates.
function IsPointBelongToTriangle(point, triangle)
    local function side(from, to)
        local fromX, fromY = math.ceil(from.x), math.ceil(from.y)
        return (math.ceil(to.x) - fromX) * (math.ceil(point.y) - fromY)
            - (math.ceil(to.y) - fromY) * (math.ceil(point.x) - fromX)
    end
    local a = side(triangle[1], triangle[2])
    local b = side(triangle[2], triangle[3])
    local c = side(triangle[3], triangle[1])
    return a >= 0 and b >= 0 and c >= 0 or a <= 0 and b <= 0 and c <= 0
end

-- Pushes a box, with x, y, width and height, out of an obstacle on the shorter way. Returns how far, or nothing when
-- they don't overlap. A velocity, if given, turns away from the obstacle, never towards it.
function PushOut(box, obstacle, velocity)
    if not CheckRectanglesOverlap(box, obstacle) then return nil end
    local function Shift(from, size, other, other_size)
        return from + size / 2 < other + other_size / 2 and other - from - size or other + other_size - from
    end
    local shift = Vector(
        Shift(box.x, box.width, obstacle.x, obstacle.width), Shift(box.y, box.height, obstacle.y, obstacle.height))
    local axis = math.abs(shift.x) <= math.abs(shift.y) and "x" or "y"
    if velocity and velocity[axis] * shift[axis] < 0 then velocity[axis] = -velocity[axis] end
    shift[axis == "x" and "y" or "x"] = 0
    return shift
end

-- Whether the lines from a to b and from c to d meet. Parallel ones don't.
function DoSegmentsCross(a, b, c, d)
    local function Turn(from, to, point)
        return (to.x - from.x) * (point.y - from.y) - (to.y - from.y) * (point.x - from.x)
    end
    local start, finish = Turn(a, b, c), Turn(a, b, d)
    return start ~= finish and start * finish <= 0 and Turn(c, d, a) * Turn(c, d, b) <= 0
end
