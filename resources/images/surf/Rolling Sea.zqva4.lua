-- A small boat on a swell that rolls by, below a low sun.
return {
    beats = 8,
    draw = function(beat)
        local function sea(x, row)
            return -0.3 - 0.24 * row + 0.1 * sin(tau * (x * 0.8 - beat / 4 + 0.3 * row)) + 0.04 * sin(tau * (x * 1.6 - beat / 4))
        end
        color(yellow, 0, 0.8, red, 0, -0.2)
        circle(0.42, 0.24, 0.34)

        local height = sea(-0.2, 0)
        push() move(-0.2, height + 0.09) turn(math.deg(math.atan((sea(-0.05, 0) - sea(-0.35, 0)) / 0.3)))
        color(orange)
        shape {-0.36, 0.12, 0.38, 0.12, 0.24, -0.1, -0.24, -0.1}
        color(white)
        line {0, 0.12, 0, 0.92}
        color(magenta)
        shape {0.05, 0.86, 0.05, 0.2, 0.4 + 0.03 * sin(tau * beat / 4), 0.2}
        pop()

        local colors = {cyan, azure, blue}
        for row = 0, 2 do
            local water = {}
            for x = -1, 1.001, 0.1 do
                water[#water + 1] = x
                water[#water + 1] = sea(x, row)
            end
            -- Water hides what is below its surface.
            local below = {table.unpack(water)}
            for _, corner in ipairs {1, -1.2, -1, -1.2} do below[#below + 1] = corner end
            cover(below)
            color(colors[row + 1])
            curve(water)
        end
    end
}
