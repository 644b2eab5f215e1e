-- A pocket device wakes up, looks round and sends its greetings.
local still = require "still"

return {beats = 6, framesPerBeat = 75, draw = function(beat)
    local come, go = spring(beat / 1.2), ease(5.4, 6, beat)
    local awake = ease(1, 1.4, beat)
    push()
    move(0, 0.24)
    turn(8 * sin(tau * beat / 3) * awake)
    scale(max(0.05, come * (1 - go)))
    color(white)
    blob {-0.25, -0.42, -0.25, 0.42, -0.19, 0.48, 0.19, 0.48, 0.25, 0.42, 0.25, -0.42, 0.19, -0.48, -0.19, -0.48}
    color(azure)
    ring {-0.18, -0.3, 0.18, -0.3, 0.18, 0.36, -0.18, 0.36}
    local look = 0.05 * sin(tau * beat / 2)
    local blink = 1 - ease(2.9, 3, beat) + ease(3.1, 3.2, beat)
    color(lime)
    for _, side in ipairs {-1, 1} do
        local x = side * 0.08 + look
        line {x, 0.12 - 0.06 * awake * blink, x, 0.13 + 0.06 * awake * blink}
    end
    curve {-0.09 + look, -0.06, look, -0.06 - 0.07 * awake, 0.09 + look, -0.06}
    pop()

    for i = 0, 1 do
        local t = (beat / 1.5 + i / 2) % 1
        if awake > 0.9 and go == 0 then
            color(mix(magenta, blue, t))
            for _, side in ipairs {0, 180} do
                curve(still.arc(0, 0.24, 0.38 + 0.4 * t, 0.38 + 0.4 * t, side - 24, side + 24))
            end
        end
    end

    local rise = ease(1.6, 2.3, beat) * (1 - go)
    if rise > 0.01 then
        push()
        move(0, -0.66)
        scale(1, rise)
        color(cyan)
        still.write("ENGADGET", 0, 0, 0.2)
        pop()
    end
end}
