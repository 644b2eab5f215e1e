-- A flight through gates that change their shape on the way, round bends and over hills.
local shapes = {{3, 90}, {4, 45}, {6, 0}, {5, 90}}
local tones = {magenta, cyan, yellow, lime}
local far, gap = 9, 1

-- How far the way has turned aside at a distance that was flown.
local function bend(s) return 0.9 * sin(tau * s / 16) + 0.3 * sin(tau * s / 8 + 1), 0.6 * sin(tau * s / 16 + 2) end

return {beats = 16, framesPerBeat = 15, draw = function(beat)
    local ox, oy = bend(beat)
    local nx, ny = bend(beat + 1)
    local roll = (nx - ox) * -50
    -- From near to far: a gate hides nothing, for it is open.
    for k = 0, far - 1 do
        local number = floor(beat) + k + 1
        local depth = number - beat
        if depth > 0.12 then
            local gx, gy = bend(number)
            local near = 0.62 / depth
            local x = (gx - ox - (nx - ox) * depth) * near * 0.5
            local y = (gy - oy - (ny - oy) * depth) * near * 0.5
            local kind = number // 4 % 4 + 1
            local sides, start = shapes[kind][1], shapes[kind][2]
            local points = {}
            for i = 0, sides - 1 do
                local a = math.rad(start + 360 * i / sides + roll + 7 * depth)
                points[#points + 1], points[#points + 2] = x + near * 1.25 * cos(a), y + near * 1.25 * sin(a)
            end
            color(mix(tones[kind], 0x000030, clamp((depth - 5) / 5, 0, 0.8)))
            ring(points)
        end
    end
end}
