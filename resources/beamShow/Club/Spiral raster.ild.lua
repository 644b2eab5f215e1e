-- Four snakes of light wind through a grid, outwards with one bar and inwards with the next; on the bar the whole grid
-- lights up.
local still = require "still"
local arm = {{1, 0}, {1, 1}, {1, 2}, {2, 2}, {2, 1}, {2, 0}}
local tones = {{cyan, azure}, {magenta, pink}, {lime, cyan}, {orange, red}}

return {beats = 16, framesPerBeat = 3, beamPoints = 600, draw = function(beat)
    local frame = floor(beat * 3 + 0.5)
    local bar, isBeat = frame // 12, frame % 3 == 0
    local isInwards = bar % 2 == 1
    if frame % 12 == 0 then
        color(bar == 0 and white or tones[bar + 1][1])
        if isInwards then turn(90) end
        for i = -2, 2 do line {-0.76, 0.38 * i, 0.76, 0.38 * i} end
        return
    end
    color(isBeat and white or tones[bar + 1][1])
    dot(0, 0, 12)
    still.around(0, 0, 4, function(i)
        local path = {}
        for step = max(frame % 6 - 2, 0), frame % 6 do
            local p = arm[isInwards and 6 - step or step + 1]
            path[#path + 1], path[#path + 2] = 0.38 * p[1], 0.38 * (bar < 2 and p[2] or -p[2])
        end
        color(tones[bar + 1][i % 2 + 1])
        if #path > 2 then line(path) end
        color(isBeat and white or tones[bar + 1][i % 2 + 1])
        dot(path[#path - 1], path[#path], 10)
    end)
end}
