-- A station of our own invention: a comet rounds its mast and every round sends waves.
return {beats = 4, framesPerBeat = 15, draw = function(beat)
    local a = tau * beat / 4 + 0.5
    local function comet(t) return 0.82 * cos(t), 0.32 + 0.3 * sin(t) + 0.18 * cos(t) end
    -- The tail follows the same way and narrows.
    local function tail()
        local outer, inner = {}, {}
        for k = 0, 5 do
            local x, y = comet(a - 0.17 * k)
            local nx, ny = comet(a - 0.17 * k - 0.05)
            local length = sqrt((nx - x) ^ 2 + (ny - y) ^ 2)
            local wide = 0.085 * (1 - k / 5) / length
            outer[2 * k + 1], outer[2 * k + 2] = x - (ny - y) * wide, y + (nx - x) * wide
            inner[2 * k + 1], inner[2 * k + 2] = x + (ny - y) * wide, y - (nx - x) * wide
        end
        local x, y = comet(a)
        color(red)
        curve(outer)
        curve(inner)
        color(yellow)
        ball(x, y, 0.085)
    end
    local isBehind = sin(a) > 0
    if isBehind then tail() end
    color(cyan)
    shape {-0.05, 0.26, -0.3, -0.78, -0.2, -0.78, 0, -0.2, 0.2, -0.78, 0.3, -0.78, 0.05, 0.26}
    line {-0.13, -0.12, 0.13, -0.12}
    color(white)
    ball(0, 0.32, 0.075)
    for i = 0, 2 do
        local t = (beat / 4 * 2 + i / 3) % 1
        color(mix(magenta, violet, t))
        local r = 0.14 + 0.42 * t
        for _, side in ipairs {-1, 1} do
            local points = {}
            for k = -2, 2 do
                local b = math.rad(20 * k)
                points[#points + 1], points[#points + 2] = side * r * cos(b), 0.32 + r * sin(b)
            end
            curve(points)
        end
    end
    if not isBehind then tail() end
end}
