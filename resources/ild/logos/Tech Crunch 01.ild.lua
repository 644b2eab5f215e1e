-- Two cogged jaws bite on a bolt until it bursts into sparks.
local still = require "still"

-- Half a cogwheel with its teeth towards the middle.
local function jaw()
    local outline = {-0.5, 0.36, -0.5, 0.1}
    for i = 0, 4 do
        local x = -0.5 + 0.2 * i
        for _, p in ipairs {x + 0.04, 0, x + 0.1, 0, x + 0.16, 0.1, x + 0.2, 0.1} do outline[#outline + 1] = p end
    end
    for _, p in ipairs {0.5, 0.36, 0.3, 0.5, -0.3, 0.5} do outline[#outline + 1] = p end
    shape(outline)
end

return {beats = 6, framesPerBeat = 75, draw = function(beat)
    local go = ease(5.4, 6, beat)
    local bites = beat < 4 and abs(sin(tau * beat / 2)) or 0.45 * ease(4, 4.6, beat)
    local open = 0.04 + 0.2 * bites + 1.4 * go * go + 1.2 * (1 - ease(0, 0.5, beat))
    push()
    move(-0.05, 0.16)
    if beat < 3 then
        color(yellow)
        push()
        turn(90 * floor(beat))
        scale(1, 0.25 + 0.75 * bites)
        ring(still.star(0, 0, 3, 0.13, 0.13))
        pop()
    else
        local t = (beat - 3) / 1.6
        if t < 1 then
            still.around(0, 0, 8, function(i)
                color(mix(white, i % 2 == 0 and orange or red, 1.6 * t))
                local r = 0.1 + 0.85 * t ^ 0.6
                line {0, r, 0, r + 0.14 * (1 - t)}
            end)
        end
    end
    color(lime)
    push() move(0, open) jaw() pop()
    color(green)
    push() scale(1, -1) move(0.1, open) jaw() pop()
    pop()

    local rise = ease(3, 3.3, beat) * (1 - go)
    if rise > 0.01 then
        push()
        move(0, -0.86)
        scale(1, rise)
        color(white)
        still.write("TECH", -0.53, 0, 0.17)
        still.write("CRUNCH", 0.34, 0, 0.17)
        pop()
    end
end}
