-- Two veils of light wander over the heads and change places.
return {beats = 16, framesPerBeat = 15, beamPoints = 600, draw = function(beat)
    for k = 0, 1 do
        local a = tau * beat / 16 + k * math.pi
        local points = {}
        for i = 0, 9 do
            local x = -0.95 + 1.9 * i / 9
            points[#points + 1] = x
            points[#points + 1] = 0.34 * cos(a) + 0.13 * sin(3.2 * x + tau * beat / 8 + k) + 0.06 * sin(7 * x - tau * beat / 4 + 2 * k)
        end
        if k == 0 then color(green, -0.9, 0, cyan, 0.9, 0) else color(violet, -0.9, 0, pink, 0.9, 0) end
        curve(points)
    end
end}
