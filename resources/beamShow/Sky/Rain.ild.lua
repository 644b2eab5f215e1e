-- Single beams fall like drops; where one lands, a ring of light runs along the floor.
local columns = {0.1, -0.6, 0.62, -0.25, 0.4, -0.82, 0.84, -0.05}

return {beats = 8, framesPerBeat = 15, beamPoints = 600, draw = function(beat)
    for i, x in ipairs(columns) do
        local t = (beat - i + 1) % 8
        if t < 1 then
            color(cyan)
            dot(x, 0.8 - 1.35 * t * t, 14)
        elseif t < 2.6 then
            local u = (t - 1) / 1.6
            color(mix(azure, violet, u))
            local r = 0.08 + 0.45 * u
            ring {x - r, -0.55, x, -0.55 + 0.22 * r, x + r, -0.55, x, -0.55 - 0.22 * r}
        end
    end
end}
