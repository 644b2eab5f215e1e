-- Flags of lines, flying from a pole. Each field is an outline in its own colour; dark colours shine in full light, and
-- black in a grey half as bright. A country is a table of parts, from back to front:
--
--     return require "flag" {ratio = 1 / 2, {"rows", red, white, red}, {"star", green, 0.5, 0.5, 0.2}}
--
-- `ratio` is the height for a width of 1. Places are told in shares of the flag: x from the pole, y from the top. A
-- mark's radius is a share of the height. Marks hide what lies behind them.
local still = require "still"

black, crimson, sky = 0, 0xFF0048, 0x50B8FF
local grey = 0x808080 -- what a black field is drawn in

local Gap = 0.034 -- between a field's outline and its border
local Step = 0.1 -- of what follows the wind
local parts = {}
local ratio

-- A point of the flag as it flies.
local function place(x, y)
    local breeze = 0.075 * max(x, 0) ^ 0.7 * sin(4.4 * x - 0.5)
    return 2 * x - 1, ratio * (1 - 2 * y) + breeze
end

local function add(points, x, y)
    points[#points + 1] = x
    points[#points + 1] = y
end

-- Draws a line through places with line, ring or shape.
local function draw(how, c, places)
    if c == black then c = grey end
    local points = {}
    local isOpen = how == line or how == curve
    local last = isOpen and #places - 2 or #places
    for i = 1, last, 2 do
        local x1, y1 = places[i], places[i + 1]
        local x2, y2 = places[i + 2] or places[1], places[i + 3] or places[2]
        local steps = max(1, math.ceil(abs(x2 - x1) / Step))
        for k = 0, steps - 1 do
            add(points, place(lerp(x1, x2, k / steps), lerp(y1, y2, k / steps)))
        end
    end
    if isOpen then add(points, place(places[#places - 1], places[#places])) end
    if c then color(c) end
    how(points)
end

-- Places of a drawing of radius 1, y up, around a place.
local function around(x, y, r, drawing)
    local places = {}
    for i = 1, #drawing, 2 do
        places[i] = x + r * ratio * drawing[i]
        places[i + 1] = y - r * drawing[i + 1]
    end
    return places
end

-- Fields

function parts.box(c, left, top, right, bottom)
    local x, y = Gap / 2, Gap / 2 / ratio
    draw(ring, c, {left + x, top + y, right - x, top + y, right - x, bottom - y, left + x, bottom - y})
end

-- Calls a function with each colour and where its band begins and ends.
local function eachBand(part, from, to, draw)
    local shares = part.shares or {}
    local whole = 0
    for i = 2, #part do whole = whole + (shares[i - 1] or 1) end
    local unit = (to - from) / whole
    for i = 2, #part do
        local next = from + unit * (shares[i - 1] or 1)
        draw(part[i], from, next)
        from = next
    end
end

-- Bands across the flag, or across `area` = {left, top, right, bottom}.
function parts.rows(part)
    local left, top, right, bottom = table.unpack(part.area or {0, 0, 1, 1})
    eachBand(part, top, bottom, function(c, from, to) parts.box(c, left, from, right, to) end)
end

function parts.columns(part)
    eachBand(part, 0, 1, function(c, from, to) parts.box(c, from, 0, to, 1) end)
end

-- Narrow bands, each a single line.
function parts.stripes(part)
    local left, top, right, bottom = table.unpack(part.area or {0, 0, 1, 1})
    eachBand(part, top, bottom, function(c, from, to)
        draw(line, c, {left + Gap / 2, (from + to) / 2, right - Gap / 2, (from + to) / 2})
    end)
end

-- A cross from edge to edge, its upright nearer to the pole, and one within it.
function parts.cross(field, c, inner)
    local x, y, half = 0.37, 0.5, inner and 0.12 or 0.09
    local w = half * ratio
    for _, corner in ipairs {{0, 0, x - w, y - half}, {x + w, 0, 1, y - half}, {x + w, y + half, 1, 1},
        {0, y + half, x - w, 1}} do
        parts.box(field, table.unpack(corner))
    end
    local function outline(half, edge)
        local w, e = half * ratio, edge * ratio
        draw(ring, c, {x - w, edge, x + w, edge, x + w, y - half, 1 - e, y - half, 1 - e, y + half, x + w, y + half,
            x + w, 1 - edge, x - w, 1 - edge, x - w, y + half, e, y + half, e, y - half, x - w, y - half})
    end
    outline(half - 0.03, 0.025)
    if not inner then return end
    draw(line, inner, {x, 0.04, x, 0.96})
    draw(line, inner, {0.03, y, 0.97, y})
end

-- The triangle at the pole.
function parts.wedge(c, depth)
    draw(cover, nil, {-0.02, -0.04, depth + Gap / 2, 0.5, -0.02, 1.04})
    draw(ring, c, {Gap / 2, 0.07, depth - Gap, 0.5, Gap / 2, 0.93})
end

-- Marks

function parts.shape(c, ...) draw(shape, c, {...}) end
function parts.line(c, ...) draw(line, c, {...}) end
-- Hides what lies behind, without a line.
function parts.gap(...) draw(cover, nil, {...}) end

-- Drawings of one's own, of radius 1 and y up.
function parts.mark(c, x, y, r, drawing) draw(shape, c, around(x, y, r, drawing)) end
function parts.stroke(c, x, y, r, drawing) draw(line, c, around(x, y, r, drawing)) end

-- The same, smooth.
function parts.ink(c, x, y, r, drawing) draw(curve, c, around(x, y, r, drawing)) end

function parts.disc(c, x, y, r) draw(shape, c, around(x, y, r, still.arc(0, 0, 1, 1, 0, 345))) end
function parts.arc(c, x, y, r, from, to) draw(line, c, around(x, y, r, still.arc(0, 0, 1, 1, from, to))) end

-- A star drawn in one go.
function parts.pentagram(c, x, y, r)
    local corners = {}
    for i = 0, 4 do add(corners, sin(tau * i * 2 / 5), cos(tau * i * 2 / 5)) end
    draw(ring, c, around(x, y, r, corners))
end

-- With five points, or more. Small ones have no corners to spare.
function parts.star(c, x, y, r, points, inner)
    if r < 0.1 and not points then return parts.pentagram(c, x, y, r) end
    draw(shape, c, around(x, y, r, still.star(0, 0, points or 5, 1, inner or 0.42)))
end

-- A bird with its wings spread.
function parts.eagle(c, x, y, r)
    draw(shape, c, around(x, y, r, {-0.14, 0.55, -0.1, 0.95, 0.3, 0.85, 0.14, 0.55, 0.75, 0.8, 1, -0.4, 0.45, -0.15,
        0.35, -0.95, -0.35, -0.95, -0.45, -0.15, -1, -0.4, -0.75, 0.8}))
end

function parts.shield(c, x, y, r)
    draw(shape, c, around(x, y, r, {-0.8, 1, 0.8, 1, 0.8, -0.1, 0.6, -0.6, 0, -1, -0.6, -0.6, -0.8, -0.1}))
end

-- A crescent that opens away from the pole, or turned by degrees.
function parts.moon(c, x, y, r, degrees) draw(shape, c, around(x, y, r, still.moon(0, 0, 1, degrees))) end

-- The union's crosses in the corner of a blue flag.
function parts.union()
    draw(ring, blue, {0.52, 0.03, 0.98, 0.03, 0.98, 0.97, 0.02, 0.97, 0.02, 0.54, 0.52, 0.54})
    draw(line, white, {0.02, 0.04, 0.48, 0.46, 0.48, 0.04, 0.02, 0.46})
    draw(line, red, {0.25, 0.02, 0.25, 0.48})
    draw(line, red, {0.02, 0.25, 0.48, 0.25})
end

function parts.hexagram(c, x, y, r)
    for _, turn in ipairs {1, -1} do
        draw(ring, c, around(x, y, r, {0, turn, 0.87, -0.5 * turn, -0.87, -0.5 * turn}))
    end
end

-- Five petals that turn like a wheel.
function parts.flower(c, x, y, r)
    local outline = {}
    for i = 0, 39 do
        local petal = i / 8 % 1
        local radius = 0.25 + 0.75 * sin(math.pi * petal) ^ 0.7
        local angle = tau * (i / 40 + 0.05 * radius) - 0.6
        add(outline, radius * sin(angle), radius * cos(angle))
    end
    draw(shape, c, around(x, y, r, outline))
end

-- Two fields that meet in teeth.
function parts.saw(left, right, x, teeth)
    local function field(c, edge, shift)
        local places = {edge, 0.97, edge, 0.03}
        for i = 0, 2 * teeth do
            add(places, x + shift + (i % 2 == 0 and 0 or 0.08), lerp(0.03, 0.97, i / 2 / teeth))
        end
        draw(ring, c, places)
    end
    field(left, Gap / 2, -0.02)
    field(right, 1 - Gap / 2, 0.02)
end

-- A disc of two halves that flow into each other; the upper one draws the border.
function parts.yinyang(upper, lower, x, y, r)
    local half = still.arc(0, 0, 1, 1, 0, 180)
    for _, wave in ipairs {still.arc(-0.5, 0, 0.5, 0.5, 180, 360), still.arc(0.5, 0, 0.5, 0.5, 180, 0)} do
        table.move(wave, 1, #wave, #half + 1, half)
    end
    draw(line, upper, around(x, y, r, half))
    parts.arc(lower, x, y, r, 180, 360)
end

-- Three bars in a corner, drawn in one go.
function parts.bars(c, x, y, degrees)
    local drawing = {-1, 0.6, 1, 0.6, 1, 0, -1, 0, -1, -0.6, 1, -0.6}
    local a = math.rad(degrees)
    for i = 1, #drawing, 2 do
        local u, v = drawing[i], drawing[i + 1]
        drawing[i], drawing[i + 1] = u * sin(a) + v * cos(a), u * cos(a) - v * sin(a)
    end
    draw(line, c, around(x, y, 0.12, drawing))
end

-- These take their whole table, for it may name shares and an area.
local isBanded = {rows = true, columns = true, stripes = true}

return function(country)
    return still.picture(function()
        ratio = country.ratio or 2 / 3
        push() scale(min(0.94, 0.97 / (ratio + 0.15))) move(0.05, 0.07)
        for _, part in ipairs(country) do
            local draw = parts[part[1]]
            if isBanded[part[1]] then draw(part) else draw(table.unpack(part, 2)) end
        end
        color(white)
        line {-1.05, ratio + 0.06, -1.05, -ratio - 0.2}
        pop()
    end)
end
