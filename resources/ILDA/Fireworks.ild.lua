-- Rockets climb over a sleeping town and burst in time, the last three beat by beat.
local shells = {
    {start = 0, x = -0.4, y = 0.38, tone = red, rays = 16, size = 0.56},
    {start = 2, x = 0.42, y = 0.45, tone = lime, rays = 14, size = 0.5},
    {start = 4, x = -0.45, y = 0.45, tone = cyan, rays = 16, size = 0.46, ring = true},
    {start = 6, x = 0.1, y = 0.35, tone = yellow, rays = 18, size = 0.62},
    {start = 8, x = -0.48, y = 0.42, tone = magenta, rays = 14, size = 0.48, ring = true},
    {start = 10, x = 0.35, y = 0.4, tone = orange, rays = 14, size = 0.56},
    {start = 12, x = -0.55, y = 0.3, tone = red, rays = 10, size = 0.4},
    {start = 13, x = 0.55, y = 0.3, tone = azure, rays = 10, size = 0.4},
    {start = 14, x = 0, y = 0.5, tone = white, rays = 14, size = 0.48},
}

return {beats = 16, framesPerBeat = 15, draw = function(beat)
    for _, s in ipairs(shells) do
        local t = (beat - s.start) % 16
        color(s.tone)
        if t > 0 and t < 1 then
            -- The climb slows down towards the top.
            local rise = 1 - (1 - t) ^ 2
            local tail = 1 - (1 - max(t - 0.13, 0)) ^ 2
            line {s.x * (0.6 + 0.4 * tail), lerp(-0.6, s.y, tail), s.x * (0.6 + 0.4 * rise), lerp(-0.6, s.y, rise)}
        elseif t >= 1 and t < 3.2 then
            local u = t - 1
            local out = s.size * (1 - math.exp(-3 * u))
            local inner = out * lerp(0.15, 0.95, ease(0.2, 1.9, u))
            local drop = 0.09 * u * u
            for i = 1, s.rays do
                local a = tau * i / s.rays + s.start
                local k = s.ring and 1 or (i % 2 == 0 and 1 or 0.66)
                if u < 1.8 then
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
