include("Data/Strokes.lua")

-- What the picture shows of the field: `centre`, in field units, lies in its middle.
View = { centre = Vector(), zoom = 5, MIN_ZOOM = 1, MAX_ZOOM = 5 }

local MIN_CORNERS = 8
local FLATNESS = 1.5 -- screen units between a circle and its sides

function View.Zoom(change) View.zoom = math.max(View.MIN_ZOOM, math.min(View.MAX_ZOOM, View.zoom + change)) end

function View.ToScreen(position)
    return Vector(HALF_SCREEN_WIDTH, HALF_SCREEN_HEIGHT) + (position - View.centre) * View.zoom
end

-- A circle in the field: the larger it looks, the more corners it has.
function Graphics.render_cell(position, size, colors, angle)
    local centre, radius = View.ToScreen(position), size * View.zoom
    local corners = math.max(MIN_CORNERS, math.floor(math.pi * math.sqrt(radius / (2 * FLATNESS))))
    Graphics.render_gradient_circle(centre.x, centre.y, radius, corners, colors[1], colors[2], angle)
end
