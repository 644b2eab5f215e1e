-- A row of standing beams; a melody presses them down one by one, and each rings for a while.
local melody = {{0, 3}, {0.5, 5}, {1, 7}, {1.5, 5}, {2, 8}, {2.75, 7}, {3.5, 5}, {4, 2}, {4.5, 4}, {5, 6}, {5.5, 4},
    {6, 9}, {6.75, 6}, {7.25, 4}, {7.5, 1}}

return {beats = 8, framesPerBeat = 15, beamPoints = 600, draw = function(beat)
    for key = 1, 9 do
        local ring_ = 0
        for _, note in ipairs(melody) do
            if note[2] == key then
                local t = (beat - note[1]) % 8
                ring_ = max(ring_, math.exp(-2.2 * t) * min(t * 12, 1))
            end
        end
        local x = -1.1 + 0.22 * key
        color(ring_ > 0.12 and hue(0.5 + key / 22) or blue)
        if ring_ > 0.12 then
            line {x, 0.35 - 0.75 * ring_, x, 0.35}
        end
        dot(x, 0.35 - 0.75 * ring_, ring_ > 0.12 and 14 or 9)
    end
end}
