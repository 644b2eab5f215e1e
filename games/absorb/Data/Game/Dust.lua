-- Specks that lie still all over the field: without them nobody sees that he drifts. Zoomed out there are fewer, so that
-- about ten are always in sight.
class "Dust" (Object)

local COUNT = 240
local COLOR = 0x6060FF

function Dust:__init(side)
    Object.__init(self)
    self.specks = {}
    for i = 1, COUNT do self.specks[i] = Vector(math.random() * side, math.random() * side) end
end

function Dust:OnDraw()
    local reach = HALF_SCREEN_WIDTH / View.zoom
    for i = 1, math.floor(COUNT * (View.zoom / View.MAX_ZOOM) ^ 2) do
        local speck = self.specks[i]
        if math.abs(speck.x - View.centre.x) < reach and math.abs(speck.y - View.centre.y) < reach then
            Graphics.render_linestrip({ View.ToScreen(speck) }, COLOR)
        end
    end
end
