-- A chip with a thought: electrons circle it while its legs light up in turn.
local still = require "still"

return {beats = 6, framesPerBeat = 75, draw = function(beat)
    local come, go = ease(0, 0.8, beat), ease(5.4, 6, beat)
    push()
    move(0, 0.22)
    scale(max(0.05, come * (1 - go)))
    local function electron(i)
        local a = tau * (beat / 3 + i / 2)
        push()
        turn(i == 0 and 28 or -28)
        local x, y = 0.78 * cos(a), 0.26 * sin(a)
        color(yellow)
        ball(x, y, 0.045)
        color(orange)
        curve(still.arc(0, 0, 0.78, 0.26, math.deg(a) - 75, math.deg(a) - 6))
        pop()
    end
    for i = 0, 1 do if sin(tau * (beat / 3 + i / 2)) > 0 then electron(i) end end
    color(cyan)
    shape {-0.26, -0.26, 0.26, -0.26, 0.26, 0.26, -0.26, 0.26}
    still.around(0, 0, 4, function(side)
        for i = -1, 1 do
            local lit = wave(beat * 2 - (side * 3 + i + 1) / 12, 1)
            color(mix(blue, white, lit * lit))
            line {i * 0.15, 0.26, i * 0.15, 0.38}
        end
    end)
    color(white)
    curve {-0.13, -0.1, -0.05, 0.12, 0.04, -0.06, 0.13, 0.1}
    for i = 0, 1 do if sin(tau * (beat / 3 + i / 2)) <= 0 then electron(i) end end
    pop()

    local rise = ease(1.2, 2, beat) * (1 - go)
    if rise > 0.01 then
        push()
        move(0, -0.7)
        scale(1, rise)
        color(orange)
        still.write("ARS", -0.59, 0, 0.15)
        still.write("TECHNICA", 0.22, 0, 0.15)
        pop()
    end
end}
