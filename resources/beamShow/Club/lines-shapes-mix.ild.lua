-- Every beat another figure, and in between its corners alone, as beams.
local figures = {
    {-0.8, 0, 0.8, 0}, {-0.6, -0.45, 0, 0.6, 0.6, -0.45}, {-0.5, -0.5, -0.5, 0.5, 0.5, 0.5, 0.5, -0.5}, {0, -0.75, 0,
        0.75},
    {-0.75, 0, 0, 0.55, 0.75, 0, 0, -0.55}, {-0.8, 0.4, -0.3, -0.4, 0.2, 0.4, 0.7, -0.4}, {-0.7, 0.3, 0.7, 0.3, 0,
        -0.55}, {-0.7, -0.4, 0.7, 0.4, 0.7, -0.4, -0.7, 0.4},
}
local tones = {red, lime, azure, magenta, yellow, cyan, orange, violet}

return {beats = 8, framesPerBeat = 3, beamPoints = 600, draw = function(beat)
    local i = floor(beat)
    local points, part = figures[i % #figures + 1], floor((beat - i) * 3 + 0.5)
    color(tones[i % #tones + 1])
    if part < 2 then
        if #points > 4 then ring(points) else line(points) end
    end
    if part > 0 then
        for k = 1, #points, 2 do dot(points[k], points[k + 1], 14) end
    end
end}
