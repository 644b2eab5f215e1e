-- Beams fall like drops, two to a beat; where one lands, a ring of light runs along the floor.
local columns = {0.1, -0.6, 0.62, -0.25, 0.4, -0.7, 0.7, -0.05, -0.45, 0.3, -0.68, 0.55, -0.15, 0.68, -0.38, 0.45}

return {beats = 8, framesPerBeat = 15, beamPoints = 600, draw = function(beat)
    for i, x in ipairs(columns) do
        local t = (beat - i / 2) % 8
        if t < 2.5 then
            color(mix(white, cyan, t))
            dot(x, 0.9 - 1.5 * (t / 2.5) ^ 1.5, 14)
        elseif t < 3.5 then
            local u = t - 2.5
            color(mix(azure, violet, u))
            circle(x, -0.6, 0.05 + 0.23 * u, 0.015 + 0.06 * u)
        end
    end
end}
