-- Beams stand in two rows like teeth; a slider joins them and opens them again.
return {beats = 8, framesPerBeat = 15, beamPoints = 600, draw = function(beat)
    local slider = 0.95 * cos(tau * beat / 8)
    for i = 0, 11 do
        local x = -0.88 + 0.16 * i
        local closed = ease(-0.12, 0.3, x - slider)
        local side = i % 2 == 0 and 1 or -1
        color(side > 0 and lime or magenta)
        dot(x, side * lerp(0.02, 0.42, closed), 10)
    end
    color(white)
    line {slider, -0.14, slider, 0.14}
end}
