-- A sea turtle rows along. Its child rows four times as fast and still has to hurry.

-- `stroke` is 1 with the flippers in front and -1 when they have pushed.
local function turtle(stroke)
    for _, side in ipairs {-1, 1} do
        color(lime)
        push()
        scale(1, side)
        push()
        move(0.2, 0.2)
        turn(28 * stroke + 8)
        blob {-0.04, 0, 0.06, 0.16, -0.08, 0.4, -0.28, 0.52, -0.28, 0.52, -0.2, 0.3, -0.14, 0.05}
        pop()
        push()
        move(-0.34, 0.16)
        turn(-16 * stroke + 10)
        blob {0.02, 0, -0.06, 0.12, -0.2, 0.17, -0.2, 0.17, -0.14, 0.02}
        pop()
        pop()
    end
    color(lime)
    blob {0.33, -0.07, 0.46, -0.1, 0.58, -0.05, 0.62, 0, 0.58, 0.05, 0.46, 0.1, 0.33, 0.07}
    dot(0.53, 0.045, 4)
    dot(0.53, -0.045, 4)
    color(green)
    blob {0.37, 0, 0.28, 0.2, 0.03, 0.28, -0.25, 0.2, -0.45, 0.03, -0.45, 0.03, -0.45, -0.03, -0.45, -0.03, -0.25,
        -0.2, 0.03, -0.28, 0.28, -0.2}
    color(cyan)
    ring {0.16, 0, 0.08, 0.12, -0.08, 0.12, -0.16, 0, -0.08, -0.12, 0.08, -0.12}
    for _, p in ipairs {{0.16, 0, 0.34, 0}, {0.08, 0.12, 0.15, 0.25}, {-0.08, 0.12, -0.14, 0.24}, {-0.16, 0, -0.4, 0},
        {-0.08, -0.12, -0.14, -0.24}, {0.08, -0.12, 0.15, -0.25}} do
        line(p)
    end
end

local child = track {8, {0, -0.62, -0.5, 10}, {2, -0.56, -0.56, 0}, {4, -0.1, -0.62, 0}, {5.4, 0.36, -0.6, 14},
    {6.2, 0.36, -0.58, 8}, {7.2, -0.4, -0.5, -4}}

return {beats = 8, framesPerBeat = 24, draw = function(beat)
    -- A quick stroke down, a slow way back.
    local function rowing(period)
        local a = tau * beat / period
        return sin(a + 0.55 * sin(a))
    end
    local a = tau * beat / 4
    push()
    move(0.06 + 0.02 * cos(a), 0.27 + 0.02 * rowing(4))
    turn(4 * sin(a + 1))
    scale(0.86)
    turtle(rowing(4))
    pop()
    local x, y, tilt = child(beat)
    push()
    move(x, y)
    turn(tilt + 4 * rowing(1))
    scale(0.42)
    turtle(rowing(1))
    pop()
end}
