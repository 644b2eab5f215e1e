-- A great bird of two sheets: it beats its wings, glides, and beats again.
return {beats = 8, framesPerBeat = 15, beamPoints = 600, draw = function(beat)
    local effort = ease(0, 0.6, beat) - ease(3.5, 4.5, beat) + ease(7.4, 8, beat)
    local function flap(late) return sin(tau * (beat - late) / 1) * effort end
    local y = 0.05 - 0.08 * flap(0.25) + 0.14 * sin(tau * beat / 8)
    for side = -1, 1, 2 do
        color(cyan, 0, 0, magenta, side * 0.9, 0)
        curve {side * 0.05, y, side * 0.35, y + 0.12 + 0.13 * flap(0), side * 0.65, y + 0.12 + 0.3 * flap(0.1),
            side * 0.93, y + 0.02 + 0.42 * flap(0.2)}
        color(magenta)
        dot(side * 0.93, y + 0.02 + 0.42 * flap(0.2), 10)
    end
    color(white)
    dot(0, y, 12)
end}
