-- Two arches of beams.
return {beats = 1, framesPerBeat = 1, beamPoints = 600, draw = function()
    for i = 0, 6 do
        local a = math.pi * i / 6
        color(magenta)
        dot(0.85 * cos(a), -0.4 + 0.95 * sin(a), 12)
    end
    for i = 1, 4 do
        local a = math.pi * i / 5
        color(yellow)
        dot(0.5 * cos(a), -0.4 + 0.55 * sin(a), 12)
    end
end}
