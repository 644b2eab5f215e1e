local still = require "still"

return still.picture(function()
    color(red)
    curve {-0.72, 0.1, -0.72, 0.1, -0.66, -0.6, -0.66, -0.6, -0.36, -0.78, 0, -0.84, 0.36, -0.78, 0.66, -0.6, 0.66,
        -0.6, 0.72, 0.1}
    color(yellow)
    for i = 0, 3 do
        local x = -0.7 + 0.35 * i
        local function rim(t) return 0.1 - 0.22 * sqrt(max(0, 1 - t * t / 0.52)) end
        line {x, rim(x), x + 0.175, rim(x + 0.175) - 0.66, x + 0.35, rim(x + 0.35)}
    end
    color(white)
    ball(0, 0.1, 0.72, 0.24)
    color(cyan)
    push() move(-0.06, 0.14) turn(52) shape {0, 0.03, 0, -0.03, 0.84, -0.03, 0.84, 0.03} ball(0, 0, 0.08, 0.06) pop()
    push() move(0.1, 0.1) turn(128) shape {0, 0.03, 0, -0.03, 0.84, -0.03, 0.84, 0.03} ball(0, 0, 0.08, 0.06) pop()
end)
