-- Pendulums of different lengths start together, run into waves and chaos, and find each other again.
return {beats = 16, framesPerBeat = 20, draw = function(beat)
    color(white)
    line {-0.8, 0.86, 0.9, 0.86}
    for i = 0, 8 do
        -- Whole swings within the loop, one more for each neighbour.
        local swings = 8 + i
        local length = 1.5 * (8 / swings) ^ 1.1
        local a = 0.4 * cos(tau * swings * beat / 16)
        local x = -0.64 + 0.17 * i
        local px, py = x + 0.42 * length * sin(a), 0.86 - length * cos(a)
        color(hue(0.5 + i / 16))
        line {x, 0.86, px, py}
        ball(px, py, 0.062)
    end
end}
