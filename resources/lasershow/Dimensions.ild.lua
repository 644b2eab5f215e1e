-- A point becomes a line, a plane and a solid, and after a moment of darkness a cube of four dimensions.
local song = require "song"
local space = require "space"

local function dotAt(x, y, size, points)
    dot(x, y, points or 10)
    if size > 0.01 then circle(x, y, size) end
end

-- A polygon with rounded time: `corners` may lie between two numbers, then a corner is just being born.
local function polygon(corners, radius, angle)
    local points, whole = {}, math.ceil(corners - 1e-6)
    for i = 0, whole - 1 do
        local a = tau * min(i / corners, 1) + angle
        points[#points + 1], points[#points + 2] = radius * cos(a), radius * sin(a)
    end
    return points
end

-- The first dimension: a single beam whose heart is the drum.
local function point(beat, part)
    local strike = song.pulse("kick", 0.4)
    color(mix(azure, white, strike))
    dotAt(0, 0, 0.02 + 0.05 * strike, 20)
    -- Each bell sends a ring away.
    for _, note in ipairs(song.notes("bell", -2.5, 0.001)) do
        local away = -note[1] / 2.5
        color(mix(hue(0.5 + (note[3] - 74) / 24), 0, away ^ 2))
        circle(0, 0, 0.05 + 0.75 * away ^ 0.7)
    end
end

-- The second: a string that every note of the bass plucks.
local function strings(beat, part)
    local reach = ease(0, 1, beat)
    local strings = beat < 16 and 1 or 3
    for k = 1, strings do
        local y = (k - (strings + 1) / 2) * 0.5 * ease(16, 17, beat)
        local swing = (strings == 1 and 0.5 or 0.24) * song.pulse(k == 2 and "pluck" or "bass", 0.6)
        local waves = 2 + (song.count("bass") + k) % 4
        color(hue(0.55 + 0.1 * k + part * 0.4), -1, 0, hue(0.75 + 0.1 * k + part * 0.4), 1, 0)
        local points = {}
        for i = 0, 4 * waves do
            local x = 2 * i / (4 * waves) - 1
            points[#points + 1] = 0.95 * x * reach
            points[#points + 1] = y + swing * sin(math.pi * waves * (x + 1) / 2) * cos(tau * song.since("bass") * 2)
        end
        curve(points)
    end
    -- The snap of the claps runs along it.
    if song.since("clap") < 1 then
        color(white)
        local x = song.since("clap") * 0.95
        dot(x, 0, 8)
        dot(-x, 0, 8)
    end
end

-- The third: planes that turn; every phrase gives them a corner more.
local function plane(beat, part)
    local key = song.key("square") or 74
    local corners = 3 + beat // 8
    local strike = song.pulse("kick", 0.3)
    local jump = (key - 72) / 24
    for k = 1, 3 do
        color(hue(part + k * 0.13 + jump * 0.3))
        local turned = tau * (beat / 16 + k / 3 / corners) * (k % 2 == 0 and -1 or 1)
        ring(polygon(corners, (0.14 + 0.22 * k) * (0.9 + 0.12 * strike), turned))
    end
    -- The melody is a star that climbs and falls in their middle.
    local x, y, size = 0, lerp(-0.12, 0.2, jump), 0.05 + 0.12 * song.pulse("square", 0.4)
    color(white)
    line {x - size, y, x + size, y}
    line {x, y - size, x, y + size}
    -- Claps throw the corners out.
    local thrown = song.since("clap")
    if thrown < 0.9 then
        color(mix(white, hue(part), thrown * 2))
        for i = 1, corners do
            local a = tau * (i / corners + beat / 16)
            local from, to = 0.8 + 0.2 * thrown, 0.86 + 0.22 * thrown
            line {from * cos(a), from * sin(a), to * cos(a), to * sin(a)}
        end
    end
end

local cube = {
    {azure, {-1, -1, 1}, {1, -1, 1}, {1, 1, 1}, {-1, 1, 1}}, {cyan, {-1, -1, -1}, {-1, 1, -1}, {1, 1, -1}, {1, -1, -1}},
    {magenta, {1, -1, -1}, {1, 1, -1}, {1, 1, 1}, {1, -1, 1}}, {red, {-1, -1, -1}, {-1, -1, 1}, {-1, 1, 1}, {-1, 1, -1}},
    {yellow, {-1, 1, -1}, {-1, 1, 1}, {1, 1, 1}, {1, 1, -1}}, {green, {-1, -1, -1}, {1, -1, -1}, {1, -1, 1}, {-1, -1, 1}},
}

-- The fourth: a solid that winds itself up until it vanishes.
local function solid(beat, part)
    if beat >= 15 then return end
    local speed = beat * beat * 3
    local size = lerp(0.24, 0.5, part) * (1 + 0.1 * song.pulse("snare", 0.15) * part)
    local turned = space.turned(40 + speed * 1.7, 25 + 12 * sin(beat / 3), speed * 0.4)
    -- A ring closes in on it, faster and faster.
    local closing = beat * beat / 24 % 1
    color(mix(0, hue(0.5 + part * 0.5), closing * 2))
    circle(0, 0, lerp(0.98, 0.75, closing))
    space.draw(cube, function(x, y, z) return turned(x * size, y * size, z * size) end, 0.08)
end

-- Darkness; only a bell, and the drums that call.
local function dark(beat)
    if song.since("tom") < 0.25 then
        color(white)
        dotAt(0, 0, 0, 12)
    end
end

-- What lies beyond: the shadow of a cube of four dimensions, turning through itself.
local corners = {}
for i = 0, 15 do corners[i] = {i & 1, i >> 1 & 1, i >> 2 & 1, i >> 3 & 1} end

local function edge(p, q) line {p[1], p[2], q[1], q[2]} end

local function beyond(beat, part)
    local open = spring(beat / 1.5)
    local strike = song.pulse("kick", 0.25)
    local a, b = tau * beat / 16, tau * beat / 32
    local turned = space.turned(20 + beat * 360 / 32, 18 * sin(tau * beat / 16), 0)
    local seen = {}
    for i = 0, 15 do
        local x, y, z, w = table.unpack(corners[i])
        x, y, z, w = 2 * x - 1, 2 * y - 1, 2 * z - 1, 2 * w - 1
        x, w = x * cos(a) - w * sin(a), x * sin(a) + w * cos(a)
        z, w = z * cos(b) - w * sin(b), z * sin(b) + w * cos(b)
        local near = 0.8 / (2.6 - w) * open * (1 + 0.1 * strike)
        x, y, z = turned(x * near, y * near, z * near)
        seen[i] = {space.seen(x, y, z)}
    end
    -- The first beat of every fourth bar flings rays to the edge.
    local burst = song.since("crash")
    if burst < 2 then
        for i = 0, 11 do
            local angle = tau * (i / 12 + beat / 64)
            local from, to = lerp(0.2, 1, ease(0, 2, burst)), lerp(0.45, 1, ease(0, 0.8, burst))
            color(hue(i / 12 + part))
            line {from * cos(angle), from * sin(angle), to * cos(angle), to * sin(angle)}
        end
    end
    -- In its second half a wheel of sparks goes round it, one more with each note of the melody.
    if beat >= 16 then
        for i = 0, song.count("lead") % 8 do
            local angle = tau * (i / 8 - beat / 16)
            color(hue(i / 8))
            dot(0.96 * cos(angle), 0.96 * sin(angle), 6)
        end
    end
    -- The edges in four long strokes, each a ring of eight corners, and the eight between them.
    local melody = (song.key("lead") or 74) / 12
    local rings = {{0, 1, 3, 2, 6, 7, 5, 4}, {8, 9, 11, 10, 14, 15, 13, 12}}
    for k, way in ipairs(rings) do
        local points = {}
        for _, i in ipairs(way) do
            points[#points + 1], points[#points + 2] = seen[i][1], seen[i][2]
        end
        color(hue(melody + k * 0.33 + part))
        ring(points)
        for _, pair in ipairs {{0, 2}, {1, 5}, {3, 7}, {4, 6}} do
            local p, q = seen[pair[1] + 8 * (k - 1)], seen[pair[2] + 8 * (k - 1)]
            edge(p, q)
        end
    end
    color(mix(hue(melody + part + 0.15), white, song.pulse("clap", 0.3)))
    for i = 0, 7 do edge(seen[i], seen[i + 8]) end
end

-- Back home: everything folds into the point from which it came.
local function home(beat, part)
    local left = 1 - ease(0, 10, beat)
    if left > 0.02 then
        color(hue(0.6 - 0.2 * part))
        ring(polygon(4, 0.75 * left, tau * beat / 8))
        color(hue(0.75 - 0.2 * part))
        ring(polygon(3, 0.5 * left, -tau * beat / 8))
    end
    if beat < 14 then
        color(mix(azure, white, song.pulse("bell", 0.5)))
        dotAt(0, 0, 0.02 + 0.06 * song.pulse("bell", 0.5), 20)
    end
end

return song.show {point = point, line = strings, plane = plane, solid = solid, dark = dark, space = beyond, home = home}
