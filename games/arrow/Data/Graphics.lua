include("Data/Strokes.lua")

Graphics.climb = 0 -- how far the picture is up the corridor; texts stay where they are

local stroke = Graphics.stroke

function Graphics.stroke(count, Point)
    stroke(count, function(i)
        local x, y, color, dwelling = Point(i)
        return x, y + Graphics.climb, color, dwelling
    end)
end
