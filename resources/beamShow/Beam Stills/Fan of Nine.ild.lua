-- Nine beams, evenly spread over the room.
return {beats = 1, framesPerBeat = 1, beamPoints = 600, draw = function()
    for i = -4, 4 do
        color(i % 2 == 0 and cyan or azure)
        dot(i * 0.23, 0.1, 14)
    end
end}
