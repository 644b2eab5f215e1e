-- Four beams run against the walls of the room; the wall lights up where one hits it.
local balls = {{3, 2, 0, 0.25, red}, {2, 3, 0.4, 0, lime}, {5, 2, 0.7, 0.6, azure}, {2, 5, 0.15, 0.8, yellow}}
local function bounce(t) return 1 - 4 * abs(t % 1 - 0.5) end

return {beats = 16, framesPerBeat = 15, beamPoints = 600, draw = function(beat)
    for _, b in ipairs(balls) do
        local x, y = 0.86 * bounce(b[1] * beat / 16 + b[3]), 0.6 * bounce(b[2] * beat / 16 + b[4])
        color(b[5])
        dot(x, y, 14)
        local hitX, hitY = (abs(x) / 0.86) ^ 8, (abs(y) / 0.6) ^ 8
        if hitX > 0.25 then line {x, y - 0.3 * hitX, x, y + 0.3 * hitX} end
        if hitY > 0.25 then line {x - 0.3 * hitY, y, x + 0.3 * hitY, y} end
    end
end}
