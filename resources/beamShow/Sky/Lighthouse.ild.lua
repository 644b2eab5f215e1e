-- One cone of light goes round over a dark sea; a small boat answers when it is found.
return {beats = 8, framesPerBeat = 15, beamPoints = 600, draw = function(beat)
    local a = tau * beat / 8
    local x, depth = 0.72 * sin(a), cos(a)
    local wide = 0.1 + 0.07 * (1 + depth)
    color(yellow)
    circle(x, 0.28, wide, wide * 1.3)
    color(white)
    dot(x, 0.28, 10)
    color(blue)
    local points = {}
    for i = 0, 8 do
        points[#points + 1], points[#points + 2] = -0.95 + 0.2375 * i, -0.45 + 0.05 * sin(i * 1.6 - a * 2)
    end
    curve(points)
    -- The answer: three short flashes.
    local t = (beat - 2) % 8
    if t < 1.5 and t % 0.5 < 0.25 then
        color(red)
        dot(0.72, -0.3, 22)
    end
end}
