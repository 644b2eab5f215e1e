include("Data/Strokes.lua")

-- What the picture shows of the field: `centre`, in field units, lies in its middle.
View = { centre = Vector(), zoom = 5, MIN_ZOOM = 1, MAX_ZOOM = 5 }

local CORNERS = 8 -- of a cell

function View.Zoom(change) View.zoom = math.max(View.MIN_ZOOM, math.min(View.MAX_ZOOM, View.zoom + change)) end

function View.ToScreen(position)
    return Vector(HALF_SCREEN_WIDTH, HALF_SCREEN_HEIGHT) + (position - View.centre) * View.zoom
end

function Graphics.render_cell(position, size, colors, angle)
    local centre, radius = View.ToScreen(position), size * View.zoom
    Graphics.render_gradient_circle(centre.x, centre.y, radius, CORNERS, colors[1], colors[2], angle)
end
