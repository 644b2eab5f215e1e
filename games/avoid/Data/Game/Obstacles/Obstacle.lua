-- Something to avoid. Its kinds draw themselves around `position` and know whether they contain a point.
class "Obstacle" (Object)

function Obstacle:__init(position)
    Object.__init(self)
    self.position = position
end

-- Down, as far as the line climbed.
function Obstacle:Move(climb) self.position = self.position - climb end

function Obstacle.RandomColor()
    local colors = { Colors.YELLOW, Colors.MAGENTA, Colors.CYAN, Colors.RED, Colors.ORANGE }
    return colors[math.random(#colors)]
end
