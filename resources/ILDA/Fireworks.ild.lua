-- Rockets climb over a sleeping town and burst in time, the last three together.
local shells = {
    {start = 0, x = -0.4, y = 0.45, tone = red, rays = 14, size = 0.42},
    {start = 2, x = 0.42, y = 0.55, tone = lime, rays = 12, size = 0.36},
    {start = 4, x = -0.05, y = 0.62, tone = cyan, rays = 16, size = 0.34, ring = true},
    {start = 6, x = -0.6, y = 0.5, tone = yellow, rays = 12, size = 0.38},
    {start = 8, x = 0.55, y = 0.42, tone = magenta, rays = 14, size = 0.42, ring = true},
    {start = 11, x = -0.5, y = 0.45, tone = red, rays = 10, size = 0.36}, {start = 11.33, x = 0.5, y = 0.45,
        tone = azure, rays = 10, size = 0.36},
    {start = 11.67, x = 0, y = 0.62, tone = yellow, rays = 12, size = 0.36},
}

return {beats = 16, framesPerBeat = 15, draw = function(beat)
    for _, s in ipairs(shells) do
        local t = beat - s.start
        color(s.tone)
        if t > 0 and t < 1 then
            -- The climb slows down towards the top.
            local rise = 1 - (1 - t) ^ 2
            local tail = 1 - (1 - max(t - 0.13, 0)) ^ 2
            line {s.x * (0.6 + 0.4 * tail), lerp(-0.6, s.y, tail), s.x * (0.6 + 0.4 * rise), lerp(-0.6, s.y, rise)}
        elseif t >= 1 and t < 3.2 then
            local u = t - 1
            local out = s.size * (1 - math.exp(-3 * u))
            local inner = s.size * (1 - math.exp(-3 * max(u - 0.55, 0))) * (u > 1.6 and 1 or 0.9)
            local drop = 0.09 * u * u
            for i = 1, s.rays do
                local a = tau * i / s.rays + s.start
                local k = s.ring and 1 or (i % 2 == 0 and 1 or 0.66)
                if u < 1.3 then
                    line {s.x + inner * k * cos(a), s.y + inner * k * sin(a) - drop, s.x + out * k * cos(a),
                        s.y + out * k * sin(a) - drop}
                else
                    -- What is left are sparks that blink and fall.
                    if floor(u * 9 + i) % 2 == 0 then dot(s.x + out * k * cos(a), s.y + out * k * sin(a) - drop * 1.3,
                        4) end
                end
            end
        end
    end
    color(blue)
    shape {-1, -1.2, -1, -0.62, -0.84, -0.62, -0.84, -0.5, -0.62, -0.5, -0.62, -0.7, -0.48, -0.7, -0.48, -0.42, -0.4,
        -0.34, -0.32, -0.42, -0.32, -0.66, -0.1, -0.66, -0.1, -0.54,
        0.1, -0.54, 0.1, -0.72, 0.26, -0.72, 0.26, -0.48, 0.46, -0.48, 0.46, -0.64, 0.6, -0.64, 0.7, -0.5, 0.8, -0.64,
            1, -0.64, 1, -1.2}
    color(yellow)
    for i, window in ipairs {{-0.73, -0.62}, {-0.4, -0.55}, {0, -0.66}, {0.36, -0.6}, {0.7, -0.72}} do
        if floor(beat / 4 + i * 0.7) % 3 > 0 then
            shape {window[1] - 0.03, window[2] - 0.035, window[1] + 0.03, window[2] - 0.035, window[1] + 0.03,
                window[2] + 0.035, window[1] - 0.03, window[2] + 0.035}
        end
    end
end}
