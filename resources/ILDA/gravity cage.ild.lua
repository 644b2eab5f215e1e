-- Somebody round lives in a cage that turns over. Gravity takes its time to notice.
local space = require "space"

local half, size = 0.55, 0.2
local floor_ = size - half

-- One turn lasts two beats: over in three poses, a wait under the ceiling, the fall, and two bounces.
local poses = {
    {angle = 0, y = floor_, face = 0, mood = "glad"}, {angle = 40, y = floor_, face = 40, mood = "shocked"},
    {angle = 125, y = floor_, face = 125, mood = "shocked"}, {angle = 180, y = floor_, face = 180, mood = "shocked"},
    {angle = 180, y = floor_, face = 172, mood = "shocked"}, {angle = 180, y = 0.12, face = 90, mood = "shocked"},
    {angle = 180, y = -floor_ - 0.04, face = 10, mood = "hurt", flat = 0.3},
    {angle = 180, y = 0.12, face = -14, mood = "hurt"}, {angle = 180, y = -floor_, face = 8, mood = "hurt", flat = 0.12},
    {angle = 180, y = -floor_, face = 0, mood = "glad"}}

local function face(mood)
    color(white)
    for _, side in ipairs {-1, 1} do
        local x = side * 0.07
        if mood == "glad" then
            curve {x - 0.035, 0.04, x, 0.075, x + 0.035, 0.04}
        elseif mood == "hurt" then
            line {x + side * 0.035, 0.085, x - side * 0.03, 0.05, x + side * 0.035, 0.015}
        else
            ball(x, 0.055, 0.045, 0.06)
        end
    end
    color(red)
    if mood == "glad" then curve {-0.08, -0.05, 0, -0.105, 0.08, -0.05}
    elseif mood == "hurt" then curve {-0.06, -0.09, 0, -0.06, 0.06, -0.09}
    else ball(0, -0.085, 0.035, 0.045) end
end

return {beats = 8, framesPerBeat = 5, draw = function(beat)
    local step = floor(beat * 5 + 0.5)
    local pose = poses[step % 10 + 1]
    local view = space.turned(24 * sin(tau * beat / 8), 10, 0)
    local turned = math.rad(-pose.angle)
    local function placed(x, y, z)
        return space.seen(view(x * cos(turned) - y * sin(turned), x * sin(turned) + y * cos(turned), z))
    end
    local function wall(z)
        local c = {}
        for i, corner in ipairs {{-1, -1}, {1, -1}, {1, 1}, {-1, 1}} do
            c[2 * i - 1], c[2 * i] = placed(corner[1] * half, corner[2] * half, z * half * 0.7)
        end
        return c
    end
    local back, front = wall(-1), wall(1)
    color(azure)
    ring(back)
    for i = 1, 7, 2 do line {back[i], back[i + 1], front[i], front[i + 1]} end

    local x, y = placed(0, pose.y, 0)
    local flat = pose.flat or 0
    push()
    move(x, y - size * flat)
    scale(1 + flat, 1 - flat)
    turn(-pose.face)
    color(yellow)
    ball(0, 0, size)
    face(pose.mood)
    pop()
    color(cyan)
    ring(front)
end}
