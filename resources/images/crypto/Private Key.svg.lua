local still = require "still"

return still.picture(function()
    push() turn(38)
    color(yellow)
    ball(-0.52, 0, 0.34)
    circle(-0.52, 0, 0.14)
    line {-0.19, 0.07, 0.86, 0.07, 0.94, 0, 0.86, -0.07, 0.76, -0.07, 0.76, -0.26, 0.64, -0.26, 0.64, -0.07, 0.5,
        -0.07, 0.5, -0.2, 0.38, -0.2, 0.38, -0.07, -0.19, -0.07}
    pop()
    color(cyan)
    local bits = {{0.3, -0.62, 1}, {0.46, -0.62}, {0.62, -0.62, 1}, {-0.66, 0.56}, {-0.5, 0.56, 1}, {-0.34, 0.56}}
    for _, bit in ipairs(bits) do
        if bit[3] then line {bit[1], bit[2] - 0.1, bit[1], bit[2] + 0.1} else circle(bit[1], bit[2], 0.05, 0.1) end
    end
end)
