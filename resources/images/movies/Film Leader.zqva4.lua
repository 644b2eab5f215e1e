-- Three, two, one, while a hand sweeps the circle once for each.
local digits = {
    {-0.2, 0.26, 0, 0.36, 0.2, 0.22, 0.02, 0.02, 0.02, 0.02, 0.24, -0.16, 0.02, -0.38, -0.24, -0.26},
    {-0.2, 0.2, -0.06, 0.36, 0.16, 0.32, 0.2, 0.12, 0, -0.14, -0.24, -0.36, -0.24, -0.36, 0.24, -0.36},
    {-0.14, 0.2, 0.04, 0.36, 0.04, 0.36, 0.04, -0.36, 0.04, -0.36},
}
return {
    beats = 6,
    draw = function(beat)
        local sweep = beat / 2 % 1
        color(azure)
        circle(0, 0, 0.88)
        color(cyan)
        circle(0, 0, 0.7)
        push() turn(-360 * sweep)
        color(red)
        line {0, 0.46, 0, 0.94}
        pop()
        color(blue)
        line {-0.98, 0, -0.4, 0}
        line {0.4, 0, 0.98, 0}
        color(white)
        curve(digits[floor(beat / 2) % 3 + 1])
    end
}
