-- Two cones side by side.
return {beats = 1, framesPerBeat = 1, beamPoints = 600, draw = function()
    color(lime)
    circle(-0.5, 0, 0.36)
    color(azure)
    circle(0.5, 0, 0.36)
end}
