-- Two upright sheets and a beam between them.
return {beats = 1, framesPerBeat = 1, beamPoints = 600, draw = function()
    color(red)
    line {-0.7, -0.5, -0.5, 0.5}
    line {0.7, -0.5, 0.5, 0.5}
    color(white)
    dot(0, 0, 24)
end}
