-- Rockets climb over a sleeping town and burst on the beat: balls, rings, willows and, at the end, a heart.
local shells = {
    {start = 0, x = -0.4, y = 0.36, tones = {red, yellow}, kind = "ball", size = 0.5},
    {start = 2, x = 0.42, y = 0.4, tones = {lime, cyan}, kind = "ring", size = 0.46},
    {start = 4, x = -0.1, y = 0.52, tones = {yellow}, kind = "willow", size = 0.5},
    {start = 6, x = 0.45, y = 0.34, tones = {azure, white}, kind = "ball", size = 0.5},
    {start = 8, x = -0.48, y = 0.42, tones = {magenta, yellow}, kind = "ring", size = 0.46},
    {start = 10, x = 0.2, y = 0.52, tones = {orange}, kind = "willow", size = 0.5},
    {start = 12, x = -0.55, y = 0.32, tones = {cyan}, kind = "ball", size = 0.38},
    {start = 12.5, x = 0.55, y = 0.32, tones = {lime}, kind = "ball", size = 0.38},
    {start = 13.4, x = 0, y = 0.36, tones = {pink}, kind = "heart", size = 0.52},
}

local function spark(s, out, a, drop) return s.x + out * cos(a), s.y + out * sin(a) - drop end

-- Streaks of light fly out, grow shorter from within and sink.
local function burst(s, u)
    local out, inner = s.size * (1 - math.exp(-3.4 * u)), s.size * 0.96 * ease(0.1, 1.9, u)
    local drop = 0.07 * u * u
    for ring, tone in ipairs(s.tones) do
        color(tone)
        local share = (s.kind == "ring" and 1 or 0.96) * (ring == 1 and 1 or 0.5)
        local rays = ring == 1 and 14 or 8
        for i = 1, rays do
            local a = tau * (i + 0.5 * ring) / rays
            local x1, y1 = spark(s, min(inner, out - 0.01) * share, a, drop)
            local x2, y2 = spark(s, out * share, a, drop)
            line {x1, y1, x2, y2}
        end
    end
end

-- Long golden threads that hang down in the end.
local function willow(s, u)
    color(s.tones[1])
    for i = 0, 10 do
        local a = math.pi * (0.02 + 0.096 * i)
        local thread = {}
        for k = 0, 3 do
            local t = lerp(lerp(max(0, u * 1.2 - 0.9), u, ease(1.2, 2, u)), u, k / 3)
            local out = s.size * (1 - math.exp(-3 * t)) * (0.75 + 0.25 * (i % 2))
            thread[#thread + 1], thread[#thread + 2] = s.x + out * cos(a), s.y + out * 0.8 * sin(a) - 0.26 * t * t
        end
        curve(thread)
    end
end

local function heart(s, u)
    color(s.tones[1])
    local size = s.size * 0.06 * (1 - math.exp(-5 * u)) * (1 + 0.06 * sin(tau * u * 1.5))
    local gone = ease(1.2, 2, u)
    for i = 0, 19 do
        local piece = {}
        for k = 0, 2 do
            local a = tau * (i + 0.72 * lerp(gone, 1, k / 2)) / 20
            piece[#piece + 1] = s.x + size * 16 * sin(a) ^ 3 * 0.95
            piece[#piece + 1] = s.y + size * (13 * cos(a) - 5 * cos(2 * a) - 2 * cos(3 * a) - cos(4 * a)) - 0.03 * u * u
        end
        curve(piece)
    end
end

local bursts = {ball = burst, ring = burst, willow = willow, heart = heart}

return {beats = 16, framesPerBeat = 15, draw = function(beat)
    local flash = 0
    for _, s in ipairs(shells) do
        local t = (beat - s.start) % 16
        if t > 0 and t < 1 then
            -- The climb slows down towards the top.
            color(s.tones[1])
            local rise = 1 - (1 - t) ^ 2
            local tail = 1 - (1 - max(t - 0.16, 0)) ^ 2
            line {s.x * (0.6 + 0.4 * tail), lerp(-0.6, s.y, tail), s.x * (0.6 + 0.4 * rise), lerp(-0.6, s.y, rise)}
        elseif t >= 1 and t < 3 then
            bursts[s.kind](s, t - 0.95)
            flash = max(flash, 1 - 2.5 * (t - 1))
        end
    end
    -- Each burst lights up the roofs.
    color(mix(blue, white, 0.7 * flash))
    shape {-1, -1.2, -1, -0.72, -0.84, -0.72, -0.84, -0.6, -0.62, -0.6, -0.62, -0.8, -0.48, -0.8, -0.48, -0.52, -0.4,
        -0.44, -0.32, -0.52, -0.32, -0.76, -0.1, -0.76, -0.1, -0.64, 0.1, -0.64, 0.1, -0.82, 0.26, -0.82, 0.26, -0.58,
        0.46, -0.58, 0.46, -0.74, 0.6, -0.74, 0.7, -0.6, 0.8, -0.74, 1, -0.74, 1, -1.2}
    color(yellow)
    for i, window in ipairs {{-0.73, -0.72}, {-0.4, -0.65}, {0, -0.76}, {0.36, -0.7}, {0.7, -0.8}} do
        if floor(beat / 4 + i * 0.7) % 3 > 0 then
            shape {window[1] - 0.03, window[2] - 0.035, window[1] + 0.03, window[2] - 0.035, window[1] + 0.03,
                window[2] + 0.035, window[1] - 0.03, window[2] + 0.035}
        end
    end
end}
