-- Every beat another figure strikes, and its corners stand on as beams; the second time round all is upside down.
local figures = {
    {-0.75, -0.5, 0.75, 0.5, 0.75, -0.5, -0.75, 0.5}, {-0.7, -0.45, 0, 0.7, 0.7, -0.45}, {0, -0.75, 0, 0.75}, {-0.8, 0, 0, 0.6, 0.8, 0, 0, -0.6},
    {-0.9, -0.3, 0, 0.4, 0.9, -0.3}, {-0.55, -0.55, -0.55, 0.55, 0.55, 0.55, 0.55, -0.55}, {-0.9, 0.5, -0.45, -0.3, 0, 0.5, 0.45,
        -0.3, 0.9, 0.5}, {-0.9, 0, 0.9, 0},
}
local isOpen = {[3] = true, [5] = true, [7] = true, [8] = true}
local tones = {red, cyan, yellow, magenta, azure, orange, lime, pink}

return {beats = 16, framesPerBeat = 3, beamPoints = 600, draw = function(beat)
    local i, part = floor(beat + 0.01), floor(beat * 3 + 0.5) % 3
    if i == 15 then return end -- before it begins again
    local kind = i % 8 + 1
    local points = figures[kind]
    if i >= 8 then scale(1, -1) end
    color(part == 0 and mix(tones[kind], white, 0.4) or tones[kind])
    if part == 0 then
        if isOpen[kind] then line(points) else ring(points) end
        return
    end
    -- They spring inwards for the last third.
    local size = part == 1 and 1 or 0.6
    for k = 1, #points, 2 do dot(size * points[k], size * points[k + 1], 14) end
end}
