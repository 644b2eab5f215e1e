-- Beams in the room: a standing beam is a point here, a sheet of light a line, a tunnel a circle.
local song = require "song"
local beams = require "beams"
local fan = beams.fan

local function sheet(x1, y1, x2, y2) line {x1, y1, x2, y2} end
-- What a hit opens is half open with the hit itself.
local function opened(age) return 0.5 + 0.5 * spring(age) end
-- From -1 to 1 over the keys that a voice plays.
local function height(key, low, high) return clamp(2 * (key - low) / (high - low) - 1, -1, 1) end

-- A hit over the whole width, then darkness. Out of it the boom lights one beam, and with every bar it finds more; the rim
-- answers at the edges.
local function spark(beat, part)
    if beat < 4 then
        local strike = song.pulse("brass", 0.3)
        if beat > 0.9 then return end
        fan(15, function(t) return 0.97 * t, 0.25 * t * t - 0.1 end,
            function(t) return mix(mix(azure, violet, abs(t)), white, strike) end,
            function(t) return 0.12 * t * strike, 0.1 + 0.75 * strike end)
        return
    end
    local strike = song.pulse("boom", 1.2)
    local bar = floor(beat / 4)
    local bend = bar % 2 * 2 - 1 -- the whole fan jumps with each bar
    fan(4 * bar - 3, function(t) return t * 0.31 * bar * (1 + 0.1 * (1 - strike)), 0.1 + bend * (0.1 - 0.3 * t * t) end,
        function(t) return mix(mix(0, azure, 0.35 + strike), white, strike ^ 4) end,
        function() return 0, 0.5 * song.pulse("boom", 0.4) end)
    if song.since("rim") < 0.3 then
        local side = song.count("rim") % 2 * 2 - 1
        color(magenta)
        sheet(side * 0.95, -0.75, side * 0.95, 0.75)
    end
end

-- Each note of the acid throws a beam to its own place, and the last ones still glow.
local function chase(beat, part)
    local bar = floor(beat / 4)
    local stage = floor(bar / 2)
    for _, note in ipairs(song.notes("acid", -1.3, 0.001)) do
        local fresh = 1 + note[1] / 1.3
        local x = 0.9 * height(note[3], 48, 72)
        local y = 0.2 + 0.35 * sin(tau * (beat + note[1]) / 8) * ease(8, 12, beat)
        local reach = 0.5 * fresh ^ 1.5
        local dx, dy = 0, reach
        if stage == 2 then dx, dy = reach * 0.8, reach * 0.8 elseif stage == 3 then dx, dy = reach, 0 end
        color(mix(0, mix(cyan, hue(0.35 + 0.14 * stage), 1 - fresh), 0.2 + fresh))
        line {x - dx, y - dy, x + dx, y + dy}
        line {-x - dx, 0.4 - y + dy, -x + dx, 0.4 - y - dy}
    end
    -- The snare shuts a gate of light, later two.
    local shut = song.since("snare")
    if beat >= 4 and shut < 0.5 then
        color(mix(white, magenta, shut * 4))
        sheet(-0.95, -0.6, 0.95, -0.6)
        if beat >= 16 then sheet(-0.95, 0.95, 0.95, 0.95) end
    end
end

-- Every chord of the brass opens a fan, each bar in another way.
local function fans(beat, part)
    local open = opened(song.since("brass") * 1.6)
    local bar, struck, sting = floor(beat / 4), song.count("brass"), song.pulse("brass", 0.5)
    local warm, cold = hue(0.02 + 0.03 * bar), hue(0.55 + 0.04 * bar)
    local kind = bar % 4
    local way = struck % 2 * 2 - 1
    if kind == 0 then
        fan(11, function(t) return 0.95 * t * open, 0.15 + 0.35 * way * (t * t - 0.4) * open end,
            function(t) return mix(warm, yellow, abs(t)) end, function() return 0, 0.05 + 0.22 * sting end)
    elseif kind == 1 then
        for side = -1, 1, 2 do
            fan(6, function(t) return side * (0.5 + 0.42 * t * open), 0.1 + 0.45 * t * way * open end,
                function() return side < 0 and warm or cold end,
                function() return 0.02 + 0.08 * sting, -side * way * (0.02 + 0.08 * sting) end)
        end
    elseif kind == 2 then
        fan(12, function(t, i)
            local a = tau * (i / 12 + way * beat / 16)
            return 0.8 * open * cos(a), 0.05 + 0.6 * open * sin(a)
        end, function(_, i) return i % 2 == 0 and warm or cold end, function(_, i)
            local a = tau * (i / 12 + way * beat / 16)
            return (0.04 + 0.16 * sting) * cos(a), (0.04 + 0.16 * sting) * sin(a)
        end)
    else
        for side = -1, 1, 2 do
            fan(6, function(t) return (t + 1) * 0.47 * side * open, side * way * 0.3 + 0.1 end,
                function(t) return mix(side < 0 and warm or cold, white, sting / 2) end,
                function() return 0, 0.04 + 0.25 * sting end)
        end
    end
    if song.since("snare") < 0.25 then
        color(white)
        sheet(-0.6, -0.75, 0.6, -0.75)
    end
end

-- A surface of light lies over the heads; the melody lifts it, and rings run through it.
local function sheets(beat, part)
    local lift = 0
    for _, note in ipairs(song.notes("square", -20, 0.001)) do
        lift = lerp(lift, height(note[3], 68, 90), ease(0, 1.2, -note[1]))
    end
    local layers = beat < 16 and 2 or 3
    for k = 1, layers do
        local side = (layers + 1) / 2 - k
        local points = {}
        for i = 0, 14 do
            local x = i / 7 - 1
            points[#points + 1] = 0.97 * x
            points[#points + 1] = 0.12 + 0.2 * lift + side * (0.3 + 0.15 * lift)
                + 0.13 * sin(tau * (x * 0.8 - (2 * k - 3) * beat / 8)) + 0.05 * sin(tau * (x * 1.7 + beat / 6))
        end
        color(hue(0.42 + 0.1 * k + 0.15 * part), -1, 0, hue(0.6 + 0.12 * k + 0.2 * part), 1, 0)
        curve(points)
    end
    -- The harp: drops below it.
    for _, note in ipairs(song.notes("harp", -1.5, 0.001)) do
        local age = -note[1] / 1.5
        color(mix(white, 0, age))
        dot(0.85 * height(note[3], 58, 82), -0.35 - 0.4 * age, 6)
    end
end

-- A tunnel that turns faster and grows narrow, until it is a single point.
local function tunnel(beat, part)
    if beat >= 15 then return end
    local speed = beat * beat / 40
    local strike = song.pulse("snare", 0.2)
    for k = 1, 2 do
        local radius = lerp(0.9, 0.03, ease(0, 15, beat) ^ 1.3) * (k == 1 and 1 or 0.55) * (1 + 0.12 * strike)
        local arcs = beat < 8 and 2 or 3
        for i = 1, arcs do
            local points = {}
            local from = tau * (i / arcs + (k == 1 and speed or -speed))
            for s = 0, 8 do
                local a = from + tau / arcs * 0.72 * s / 8
                points[#points + 1], points[#points + 2] = radius * cos(a), 0.05 + radius * sin(a)
            end
            color(mix(mix(k == 1 and violet or azure, red, part), white, strike * part))
            curve(points)
        end
    end
end

-- Darkness. Three calls: from the left, from the right, from both.
local function dark(beat)
    if song.since("tom") > 0.2 or beat < 0.9 then return end
    color(white)
    if beat < 2.9 then
        dot(beat < 1.9 and -0.85 or 0.85, 0.1, 30)
    else
        dot(-0.85, 0.1, 20)
        dot(0.85, 0.1, 20)
    end
end

-- The widest fan of all. The drum throws it, the melody carries it, and each two bars it is another.
local function storm(beat, part)
    local open = opened(beat * 1.2)
    local strike, crack = song.pulse("kick", 0.35), song.pulse("snare", 0.3)
    local way = song.count("kick") % 2 * 2 - 1
    local tune = height(song.key("lead") or 79, 70, 88)
    local shade = song.count("lead") * 0.11
    local function tone(t) return mix(hue(shade + 0.22 * t), white, crack * 0.5) end
    local kind = floor(beat / 8) % 4
    local middle = 0.12 * tune
    if kind == 0 then
        -- Two wings that the drum spreads
        for side = -1, 1, 2 do
            fan(8, function(t)
                return 0.95 * t * open, middle + side * (0.2 + 0.15 * strike + (0.15 + 0.25 * strike) * abs(t) ^ 1.5)
            end, function(t) return tone(t + side * 0.5) end,
                function(t) return 0.12 * t * strike, side * (0.05 + 0.2 * strike) end)
        end
    elseif kind == 1 then
        -- Two fans that cut through each other
        for side = -1, 1, 2 do
            fan(8, function(t) return 0.95 * t, side * (0.8 * t * cos(tau * beat / 8) + 0.1 * strike) end,
                function(t) return tone(side * 0.8 + t * 0.2) end,
                function() return 0, 0.06 + 0.24 * strike end)
        end
    elseif kind == 2 then
        -- A tunnel, and beams all round it up to the walls
        color(tone(1))
        circle(0, 0, 0.3 + 0.15 * strike)
        fan(16, function(_, i)
            local a = tau * (i / 16 + way * strike / 16)
            return 0.72 * cos(a), 0.72 * sin(a)
        end, function(_, i) return tone(i % 4 / 2) end, function(_, i)
            local a = tau * (i / 16 + way * strike / 16)
            local reach = i % 2 == 0 and 0.24 * (0.3 + 0.7 * strike) or 0.24 * (1 - 0.7 * strike)
            return reach * cos(a), reach * sin(a)
        end)
    else
        -- Two curtains, folded by the beat
        for side = -1, 1, 2 do
            local points = {}
            for i = 0, 10 do
                points[#points + 1] = 0.97 * (i / 5 - 1)
                points[#points + 1] = middle + side * (0.42 + (i % 2 * 2 - 1) * (0.1 + 0.32 * strike) * way)
            end
            color(tone(-side), -1, 0, tone(side), 1, 0)
            line(points)
        end
    end
    if crack > 0.45 then
        color(white)
        sheet(-0.97, -0.95, 0.97, -0.95)
    end
end

-- Sheets like the sails of a mill, a third with the third bar, and beams all round: the drum turns them on.
local function flood(beat, part)
    local strike = song.pulse("kick", 0.3)
    local blades = min(1 + floor(beat / 4), 3)
    local turned = tau * (song.count("kick") + beams.throw(song.since("kick"))) / 24
    local shade = song.count("lead") * 0.13
    for i = 1, blades do
        local a = turned + math.pi * i / blades
        local c, s = 0.97 * cos(a), 0.97 * sin(a)
        color(hue(shade + i * 0.3), -c, -s, hue(shade + i * 0.3 + 0.2), c, s)
        sheet(-c, -s, c, s)
    end
    fan(10, function(_, i)
        local a = -turned + tau * i / 10
        local r = 0.72 + 0.2 * strike
        return r * cos(a), r * sin(a)
    end, function(_, i) return mix(hue(shade + 0.5), white, i % 2 * 0.9) end)
end

-- A last wide fan; each note of the harp puts a beam out, and the middle one goes with the final boom.
local function last(beat)
    local out = #song.notes("harp", -beat, 0.001)
    local struck = song.pulse("boom", 0.8)
    if beat >= 12 then
        color(mix(0, white, 2 * struck))
        if struck > 0.06 then dot(0, 0.1, 40) end
        return
    end
    local order = {1, 13, 2, 12, 3, 11, 4, 10, 5, 9, 6, 8}
    local gone = {}
    for i = 1, min(out, #order) do gone[order[i]] = true end
    for i = 1, 13 do
        if not gone[i] then
            local t = (i - 7) / 6
            color(mix(hue(0.55 + 0.12 * abs(t)), white, struck))
            dot(0.97 * t, 0.1 + 0.25 * (t * t) * cos(tau * beat / 16), 8)
        end
    end
end

local show = song.show {spark = spark, chase = chase, fans = fans, sheets = sheets, tunnel = tunnel, dark = dark,
    storm = storm, flood = flood, last = last}
show.beamPoints = 600
return show
