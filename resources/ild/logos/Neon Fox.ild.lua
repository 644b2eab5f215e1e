-- The fox of a night club that never was: it opens its eyes, pricks its ears and winks.
return {beats = 8, framesPerBeat = 15, draw = function(beat)
    local awake = ease(0.5, 1.2, beat) - ease(7.2, 7.8, beat)
    local ear = 0.05 * (ease(2, 2.2, beat) - ease(2.5, 2.8, beat))
    turn(7 * sin(tau * beat / 4) * awake)
    move(0, -0.06)
    color(orange)
    for _, side in ipairs {-1, 1} do
        local e = side > 0 and ear or 0
        blob {side * 0.08, 0.3, side * 0.08, 0.3, side * 0.3, 0.5, side * (0.5 + e), 0.86, side * (0.5 + e), 0.86,
            side * 0.62, 0.5, side * 0.58, 0.2, side * 0.58, 0.2}
        color(magenta)
        line {side * 0.32, 0.42, side * (0.46 + e), 0.68, side * 0.5, 0.36}
        color(orange)
    end
    blob {0, 0.32, 0.3, 0.32, 0.58, 0.2, 0.84, -0.12, 0.84, -0.12, 0.5, -0.26, 0.22, -0.48, 0, -0.68, 0, -0.68, -0.22,
        -0.48, -0.5, -0.26, -0.84, -0.12, -0.84, -0.12, -0.58, 0.2, -0.3, 0.32}
    color(white)
    curve {-0.84, -0.12, -0.84, -0.12, -0.44, -0.08, -0.2, -0.3, 0, -0.5, 0, -0.5, 0.2, -0.3, 0.44, -0.08, 0.84, -0.12}
    color(cyan)
    for _, side in ipairs {-1, 1} do
        local wink = side > 0 and (ease(4.6, 4.8, beat) - ease(5.2, 5.4, beat)) or 0
        local open = 0.1 * awake * (1 - wink)
        if open < 0.02 then
            curve {side * 0.18, 0.06, side * 0.28, 0.03, side * 0.4, 0.1}
        else
            blob {side * 0.17, 0.04, side * 0.17, 0.04, side * 0.27, 0.05 + open, side * 0.42, 0.13, side * 0.42,
                0.13, side * 0.3, 0.05 - open * 0.3}
            dot(side * 0.29, 0.08, 8)
        end
    end
    color(magenta)
    blob {-0.09, -0.52, 0, -0.49, 0.09, -0.52, 0, -0.66}
end}
