-- Helpers for drawings that stand still.
local still = {}

-- What a script of one picture returns.
function still.picture(draw) return {beats = 0, draw = draw} end

-- Draws something, and its mirror image on the other side.
function still.both(draw)
    draw()
    push() scale(-1, 1) draw() pop()
end

-- Draws something several times around a centre; the drawing gets its number.
function still.around(x, y, count, draw)
    for i = 0, count - 1 do
        push() move(x, y) turn(-360 * i / count) draw(i) pop()
    end
end

-- Corners of a star; equal radii give a regular polygon. The first one points up.
function still.star(x, y, points, outer, inner)
    local corners = {}
    for i = 0, 2 * points - 1 do
        local r = i % 2 == 0 and outer or inner
        if r then
            local angle = tau * i / (2 * points)
            corners[#corners + 1] = x + r * sin(angle)
            corners[#corners + 1] = y + r * cos(angle)
        end
    end
    return corners
end

-- A piece of an ellipse, in degrees counter-clockwise from the right.
function still.arc(x, y, rx, ry, from, to)
    local points = {}
    local steps = max(2, floor(abs(to - from) / 15))
    for i = 0, steps do
        local angle = math.rad(lerp(from, to, i / steps))
        points[#points + 1] = x + rx * cos(angle)
        points[#points + 1] = y + ry * sin(angle)
    end
    return points
end

-- A crescent of radius r that opens to the right, or turned by degrees.
function still.moon(x, y, r, degrees)
    degrees = degrees or 0
    local a = math.rad(degrees)
    local outline = still.arc(x, y, r, r, 42 + degrees, 318 + degrees)
    local hollow = still.arc(x + 0.29 * r * cos(a), y + 0.29 * r * sin(a), 0.81 * r, 0.81 * r, 304 + degrees,
        56 + degrees)
    return table.move(hollow, 1, #hollow, #outline + 1, outline)
end

-- A ring that jumps between two radii, as the edge of a map does.
function still.battlement(inner, outer, count)
    local points = {}
    for i = 0, 2 * count - 1 do
        local r = i % 2 == 0 and inner or outer
        for _, step in ipairs {0, 1} do
            points[#points + 1] = r * sin(tau * (i + step) / (2 * count))
            points[#points + 1] = r * cos(tau * (i + step) / (2 * count))
        end
    end
    ring(points)
end

-- Capitals of single lines, each as wide as its first number says and 1 high. Strokes marked "~" are curves.
local glyphs = {
    A = {0.76, {0, 0, 0.38, 1, 0.76, 0}, {0.13, 0.35, 0.63, 0.35}},
    B = {0.58, {"~", 0, 0, 0, 0, 0, 1, 0, 1, 0.34, 1, 0.52, 0.77, 0.34, 0.54, 0, 0.54}, {"~", 0.34, 0.54, 0.58, 0.27,
        0.36, 0, 0, 0}},
    C = {0.72, {"~", 0.72, 0.82, 0.42, 1, 0.1, 0.82, 0, 0.5, 0.1, 0.18, 0.42, 0, 0.72, 0.18}},
    D = {0.66, {"~", 0, 0, 0, 0, 0, 1, 0, 1, 0.28, 1, 0.6, 0.8, 0.66, 0.5, 0.6, 0.2, 0.28, 0, 0, 0}},
    E = {0.52, {0.52, 0, 0, 0, 0, 1, 0.52, 1}, {0, 0.52, 0.44, 0.52}},
    F = {0.5, {0, 0, 0, 1, 0.5, 1}, {0, 0.52, 0.42, 0.52}},
    G = {0.76, {"~", 0.72, 0.84, 0.42, 1, 0.1, 0.82, 0, 0.5, 0.1, 0.18, 0.42, 0, 0.76, 0.14, 0.76, 0.14, 0.76, 0.46,
        0.76, 0.46, 0.46, 0.46}},
    H = {0.66, {0, 0, 0, 1}, {0.66, 0, 0.66, 1}, {0, 0.52, 0.66, 0.52}},
    I = {0, {0, 0, 0, 1}},
    J = {0.42, {"~", 0, 0.14, 0.14, 0, 0.34, 0.06, 0.42, 0.28, 0.42, 1}},
    K = {0.6, {0, 0, 0, 1}, {0.58, 1, 0, 0.42}, {0.2, 0.62, 0.62, 0}},
    L = {0.5, {0, 1, 0, 0, 0.5, 0}},
    M = {0.84, {0, 0, 0, 1, 0.42, 0.3, 0.84, 1, 0.84, 0}},
    N = {0.68, {0, 0, 0, 1, 0.68, 0, 0.68, 1}},
    O = {0.84, {"~", 0.42, 1, 0.1, 0.83, 0, 0.5, 0.1, 0.17, 0.42, 0, 0.74, 0.17, 0.84, 0.5, 0.74, 0.83, 0.42, 1}},
    P = {0.54, {"~", 0, 0, 0, 0, 0, 1, 0, 1, 0.32, 1, 0.54, 0.74, 0.32, 0.46, 0, 0.46}},
    Q = {0.84, {"~", 0.42, 1, 0.1, 0.83, 0, 0.5, 0.1, 0.17, 0.42, 0, 0.74, 0.17, 0.84, 0.5, 0.74, 0.83, 0.42, 1},
        {0.56, 0.26, 0.86, -0.06}},
    R = {0.58, {"~", 0, 0, 0, 0, 0, 1, 0, 1, 0.32, 1, 0.54, 0.75, 0.32, 0.5, 0, 0.5}, {0.3, 0.5, 0.58, 0}},
    S = {0.56, {"~", 0.54, 0.84, 0.28, 1, 0.03, 0.77, 0.28, 0.53, 0.56, 0.26, 0.28, 0, 0, 0.16}},
    T = {0.66, {0, 1, 0.66, 1}, {0.33, 1, 0.33, 0}},
    U = {0.64, {"~", 0, 1, 0, 1, 0, 0.32, 0.1, 0.08, 0.32, 0, 0.54, 0.08, 0.64, 0.32, 0.64, 1, 0.64, 1}},
    V = {0.72, {0, 1, 0.36, 0, 0.72, 1}},
    W = {1, {0, 1, 0.24, 0, 0.5, 0.8, 0.76, 0, 1, 1}},
    X = {0.66, {0, 0, 0.66, 1}, {0, 1, 0.66, 0}},
    Y = {0.68, {0, 1, 0.34, 0.5, 0.68, 1}, {0.34, 0.5, 0.34, 0}},
    Z = {0.62, {0, 1, 0.62, 1, 0, 0, 0.62, 0}},
}

-- Writes a word around x, on the line y; smaller when it would be wider than the last number.
function still.write(word, x, y, height, widest)
    local gap = 0.26
    local width = -gap
    for letter in word:gmatch(".") do width = width + glyphs[letter][1] + gap end
    height = min(height, (widest or math.huge) / width)
    push() move(x - width * height / 2, y) scale(height)
    for letter in word:gmatch(".") do
        local glyph = glyphs[letter]
        for i = 2, #glyph do
            local stroke = {table.unpack(glyph[i])}
            if stroke[1] == "~" then
                table.remove(stroke, 1)
                curve(stroke)
            else
                line(stroke)
            end
        end
        move(glyph[1] + gap, 0)
    end
    pop()
end

return still
