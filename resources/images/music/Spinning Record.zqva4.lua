-- A record with a label of two halves, under a tone arm that rides its groove.
return {
    beats = 4,
    draw = function(beat)
        local turns = beat / 4
        push() move(-0.1, -0.06)
        color(violet)
        circle(0, 0, 0.82)
        push() turn(-360 * turns)
        color(magenta, -0.5, 0, cyan, 0.5, 0)
        for i = 0, 1 do
            push() turn(180 * i)
            for groove = 0, 2 do
                local r = 0.44 + 0.12 * groove
                local points = {}
                for step = 0, 5 do
                    local angle = math.rad(30 + 10 * step)
                    points[#points + 1] = r * cos(angle)
                    points[#points + 1] = r * sin(angle)
                end
                curve(points)
            end
            pop()
        end
        color(yellow)
        circle(0, 0, 0.28)
        color(orange)
        line {-0.28, 0, -0.07, 0}
        line {0.07, 0, 0.28, 0}
        pop()
        color(white)
        circle(0, 0, 0.05)
        pop()
        push() move(0.8, 0.76) turn(0.8 * sin(tau * turns))
        color(white)
        coverBall(0, 0, 0.12)
        circle(0, 0, 0.12)
        color(cyan)
        line {0, -0.12, 0.02, -0.76, -0.2, -1.14}
        pop()
    end
}
