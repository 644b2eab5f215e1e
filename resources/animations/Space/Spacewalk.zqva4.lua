-- An astronaut drifts on a line, turns over and waves home.
local figure = require "figure"

local float = {legL = {26, 40, 40, -60}, legR = {18, 60, 44, -70}}
local place = figure.rehearse(8, {
    {0, armL = {70, 10, 100, 30}, armR = {80, 10, 110, 20}, bow = 4}, {1.6, armL = {60, 20, 90, 40}, armR = {130, 0,
        172, 0}, legL = {40, 50, 60, -70}, legR = {14, 40, 30, -70}, cock = -6},
    {2.2, armL = {62, 20, 92, 40}, armR = {130, 0, 130, 0}}, {2.8, armL = {60, 20, 90, 40}, armR = {130, 0, 176, 0},
        cock = -8}, {3.4, armL = {62, 20, 92, 40}, armR = {130, 0, 130, 0}},
    {4, armL = {64, 20, 94, 40}, armR = {130, 0, 172, 0}, smile = 1, open = 0.6},
    {5.6, armL = {90, 20, 60, 30}, armR = {70, 10, 50, 30}, legL = {14, 40, 26, -60},
        legR = {36, 60, 56, -80}, bow = 10},
}, {framesPerBeat = 20, base = float, isSliding = true, build = {height = 0.8, head = 1.5, jaw = 2.1,
    chest = 1.4, waist = 1.7, seat = 1.6, thick = 1.5, knee = 1.75, ankle = 2, sole = 1.7, upperArm = 1.6, elbow = 1.8,
    wrist = 2, hand = 1.6, shoulders = 1.15, arm = 0.9, forearm = 0.9, thigh = 0.8, shin = 0.75}})

return {beats = 8, framesPerBeat = 20, draw = function(beat)
    local a = tau * beat / 8
    local j = place(beat)
    -- The earth below, with a coast that passes.
    color(azure)
    curve {-1, -0.86, -0.5, -0.7, 0, -0.65, 0.5, -0.7, 1, -0.86}
    color(green)
    for i = 0, 1 do
        local x = 1.4 - 2.8 * ((beat / 8 + i / 2) % 1)
        curve {x - 0.3, -0.86 - 0.1 * x * x, x - 0.12, -0.75 - 0.12 * x * x, x + 0.05, -0.8 - 0.12 * x * x, x + 0.2,
            -0.74 - 0.12 * x * x, x + 0.34, -0.88 - 0.1 * x * x}
    end
    local x, y, roll = 0.1 + 0.1 * sin(a), 0.1 + 0.06 * sin(2 * a), 20 * sin(a) - 8
    color(yellow)
    local hx, hy = x + 0.05 * cos(math.rad(roll)), y + 0.02
    curve {-1, 0.75, -0.75, 0.45 + 0.1 * sin(a), -0.5, 0.55 - 0.12 * sin(a + 1), -0.28, 0.2 + 0.1 * sin(a + 2), hx, hy}
    push()
    move(x, y)
    turn(roll)
    move(0, 0.34)
    local r = j.build.head
    figure.draw(j, {top = white, legs = white, head = white, face = false, held = function()
        local vx, vy, vr = figure.seen(j.head, r)
        color(orange)
        blob {vx - vr * 0.64, vy + vr * 0.3, vx, vy + vr * 0.46, vx + vr * 0.64, vy + vr * 0.3, vx + vr * 0.56,
            vy - vr * 0.56, vx, vy - vr * 0.74, vx - vr * 0.56, vy - vr * 0.56}
        figure.drawFace(j, {eyes = cyan})
        local cx, cy = figure.seen(j.waist, 0)
        color(red)
        shape {cx - 0.06, cy + 0.02, cx + 0.06, cy + 0.02, cx + 0.06, cy + 0.1, cx - 0.06, cy + 0.1}
    end})
    pop()
end}
