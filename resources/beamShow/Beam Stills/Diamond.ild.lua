-- Four beams about a fifth.
return {beats = 1, framesPerBeat = 1, beamPoints = 600, draw = function()
    color(azure)
    for i = 0, 3 do dot(({0, 0.6, 0, -0.6})[i + 1], ({0.45, 0, -0.45, 0})[i + 1], 16) end
    color(pink)
    dot(0, 0, 22)
end}
