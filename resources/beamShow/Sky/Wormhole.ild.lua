-- A tunnel travels through the room, splits in two, and the halves change sides before they join.
return {beats = 16, framesPerBeat = 15, beamPoints = 600, draw = function(beat)
    local apart = ease(4, 7, beat) - ease(12, 15, beat)
    local cross = cos(math.pi * ease(7, 12, beat))
    local cx, cy = 0.25 * sin(tau * beat / 8) * (1 - apart), 0.12 * sin(tau * beat / 4) * (1 - apart)
    for side = -1, 1, 2 do
        local r = lerp(0.5, 0.3, apart)
        local x = cx + side * 0.55 * apart * cross
        local y = cy + side * 0.3 * apart * sin(math.pi * ease(7, 12, beat))
        color(side < 0 and lime or azure)
        -- Together they are one ring of two halves.
        local points = {}
        local span = lerp(180, 360, apart)
        local start = 90 + 45 * beat
        for i = 0, 12 do
            local a = math.rad(start + (side > 0 and 180 or 0) + span * i / 12)
            points[#points + 1], points[#points + 2] = x + r * cos(a), y + r * sin(a)
        end
        curve(points)
    end
end}
