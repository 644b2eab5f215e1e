-- Two fans of beams cut through each other, meet on the beat and part again.
return {beats = 8, framesPerBeat = 15, beamPoints = 600, draw = function(beat)
    beat = (beat + 5) % 8
    local bar = beat % 4
    local open = bar < 2 and ease(0, 0.3, bar) or 1 - 0.8 * ease(2, 3.8, bar)
    for side = -1, 1, 2 do
        color(side < 0 and red or azure)
        local centre = side * 0.72 * cos(tau * beat / 8)
        for i = -2, 2 do
            local x = clamp(centre + i * 0.17 * open, -0.95, 0.95)
            dot(x, side * 0.2 + 0.09 * i * side * sin(tau * beat / 4), 12)
        end
    end
    -- Where they meet it flashes.
    if beat % 4 > 1.8 and beat % 4 < 2.3 then
        color(white)
        line {0, -0.5, 0, 0.5}
    end
end}
