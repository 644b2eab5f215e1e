-- A butterfly sits on a flower, flies a round and comes back. The flower feels both.
local path = track {8, {0, 0.02, 0.04, 0}, {2.6, 0.02, 0.04, 0}, {3.5, 0.42, 0.26, 1}, {4.4, 0.1, 0.36, 1}, {5.3,
    -0.5, 0.28, 1}, {6.3, -0.42, 0.02, 1},
    {7.2, 0.02, 0.1, 0.6}}

return {beats = 8, framesPerBeat = 24, draw = function(beat)
    local x, y, air = path(beat)
    local nx = path(beat + 0.15)
    local sway = 0.03 * sin(tau * beat / 4)
    -- It bows under the weight and swings up when it is free.
    local free = (beat - 2.7) % 8
    local bow = 0.1 * (1 - air) - 0.09 * math.exp(-1.3 * free) * sin(7 * free)
    move(0.02, 0.1)
    scale(1.15)
    color(green)
    curve {-0.08, -0.95, -0.1, -0.6, sway * 0.5, -0.26 - bow}
    blob {-0.09, -0.66, -0.09, -0.66, 0.12, -0.5, 0.33, -0.52, 0.33, -0.52, 0.16, -0.66}
    color(pink)
    push()
    move(sway, -0.2 - bow)
    for i = 0, 4 do
        push()
        turn(72 * i + 36)
        blob {0, 0.04, 0, 0.04, -0.09, 0.16, 0, 0.25, 0.09, 0.16}
        pop()
    end
    color(yellow)
    ball(0, 0, 0.065)
    pop()

    -- At rest the wings breathe, in the air they beat.
    local open = lerp(0.35 + 0.5 * wave(beat, 2.66), 0.18 + 0.82 * abs(cos(tau * beat * 1.5)), air)
    push()
    move(x + sway * (1 - air), y - bow * (1 - air) + 0.02 * air * sin(tau * beat * 3))
    turn(clamp(-(nx - x) * 170, -40, 40) + 8 * (1 - air))
    for _, side in ipairs {-1, 1} do
        color(azure)
        blob {side * 0.015, -0.01, side * 0.015, -0.01, side * 0.2 * open, -0.04, side * 0.23 * open, -0.15,
            side * 0.13 * open, -0.24, side * 0.05 * open, -0.16}
        color(orange)
        blob {side * 0.015, 0.02, side * 0.015, 0.02, side * 0.13 * open, 0.2, side * 0.31 * open, 0.28,
            side * 0.35 * open, 0.17, side * 0.25 * open, 0.02}
        color(yellow)
        if open > 0.3 then circle(side * 0.25 * open, 0.17, 0.035 * open, 0.035) end
    end
    color(white)
    body({0, 0.07, 0.022, 0, -0.12, 0.012}, 0.01)
    curve {0.005, 0.09, 0.03, 0.16, 0.08, 0.2}
    curve {-0.005, 0.09, -0.03, 0.16, -0.08, 0.2}
    pop()
end}
