-- Things that many pictures have: water, stars, smoke.

local M = {}

-- A wave that runs over the whole width and joins itself after `beats`.
function M.sea(y, height, waves, beat, beats, way)
    local points = {}
    for i = 0, waves * 4 do
        local x = -1 + 2 * i / (waves * 4)
        points[#points + 1] = x
        points[#points + 1] = y + height * sin(tau * (x / 2 * waves - (way or 1) * beat / beats))
    end
    return points
end

-- The same with everything below it hidden.
function M.water(y, height, waves, beat, beats, way)
    local points = M.sea(y, height, waves, beat, beats, way)
    local below = {table.unpack(points)}
    for _, v in ipairs {1, -1.1, -1, -1.1} do below[#below + 1] = v end
    cover(below)
    curve(points)
end

-- A star of four rays that twinkles.
function M.star(x, y, size)
    line {x - size, y, x + size, y}
    line {x, y - size, x, y + size}
end

function M.fish(x, y, size, way, swim)
    push()
    move(x, y)
    scale(size * way, size)
    local tail = 0.22 * sin(tau * swim)
    blob {-0.5, 0, -0.5, 0, -0.1, 0.27, 0.4, 0.2, 0.62, 0, 0.62, 0, 0.4, -0.2, -0.1, -0.27}
    line {-0.5, 0, -0.86, 0.28 + tail, -0.8, tail * 0.5, -0.86, -0.28 + tail, -0.5, 0}
    pop()
end

return M
