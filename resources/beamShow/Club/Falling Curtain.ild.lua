-- A sheet of light comes down, tears into single beams, and these gather to a new one.
return {beats = 8, framesPerBeat = 15, beamPoints = 600, draw = function(beat)
    local t = beat % 8
    local y = t < 3 and lerp(0.7, -0.35, ease(0, 3, t)) or -0.35
    local tear = ease(3, 3.8, t)
    local tone = mix(cyan, magenta, wave(beat, 8))
    color(tone)
    if tear < 0.02 then
        curve {-0.95, y, -0.5, y + 0.06 * sin(tau * beat / 2), 0, y, 0.5, y - 0.06 * sin(tau * beat / 2), 0.95, y}
        return
    end
    local rise = ease(4.2, 7, t)
    for i = 0, 8 do
        local x = -0.9 + 0.225 * i
        local late = ease(4 + 0.2 * i, 5.6 + 0.2 * i, t)
        local py = lerp(-0.35, 0.7, late)
        local half = 0.11 * (1 - tear + ease(7.2, 8, t))
        if half > 0.01 then
            line {x - half, py, x + half, py}
        else
            dot(x, py + 0.05 * sin(tau * beat + i) * (1 - rise), 12)
        end
    end
end}
