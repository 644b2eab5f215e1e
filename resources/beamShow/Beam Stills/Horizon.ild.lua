-- One sheet over all heads, held by a beam at either end.
return {beats = 1, framesPerBeat = 1, beamPoints = 600, draw = function()
    color(green, -0.95, 0, cyan, 0.95, 0)
    line {-0.95, 0, 0.95, 0}
    color(white)
    dot(-0.95, 0, 16)
    dot(0.95, 0, 16)
end}
