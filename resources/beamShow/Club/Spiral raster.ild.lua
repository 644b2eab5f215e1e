-- A grid of beams that light up from the middle outwards, along a spiral.
local places = {}
do
    local x, y, dx, dy, run, left, turns = 0, 0, 1, 0, 1, 1, 0
    for i = 1, 25 do
        places[i] = {x * 0.32, y * 0.3}
        x, y, left = x + dx, y + dy, left - 1
        if left == 0 then
            dx, dy, turns = -dy, dx, turns + 1
            if turns % 2 == 0 then run = run + 1 end
            left = run
        end
    end
end

return {beats = 12, framesPerBeat = 3, beamPoints = 600, draw = function(beat)
    local head = beat * 3 + 1
    for i, p in ipairs(places) do
        local age = (head - i) % 36
        if age >= 0 and age < 9 then
            color(age < 1 and white or hue(i / 25))
            dot(p[1], p[2], age < 1 and 18 or 10)
        end
    end
end}
