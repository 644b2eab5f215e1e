-- What figures wear. Each piece has `prepare(frames)`, which lets it swing through the whole loop, and `draw(j)`.

local figure = require "figure"
local M = {}

-- Hangs a rope of so many pieces on a moving point and keeps its places in j[name]. Some rounds make it loop.
local function hang(frames, name, anchorOf, pieces, length, gravity, drag)
    local points, before = {}, {}
    local steps = max(floor(24 / frames.framesPerBeat + 0.5), 1)
    for i = 0, 3 * #frames * steps - 1 do
        local j, part = frames[i // steps % #frames + 1], i % steps / steps
        local anchor, away = anchorOf(j)
        local nextAnchor = anchorOf(frames[(i // steps + 1) % #frames + 1])
        for axis = 1, 3 do anchor[axis] = lerp(anchor[axis], nextAnchor[axis], part) end
        if #points == 0 then
            for k = 1, pieces + 1 do
                points[k] = {anchor[1], anchor[2] - (k - 1) * length, anchor[3]}
                before[k] = {table.unpack(points[k])}
            end
        end
        points[1] = anchor
        for k = 2, pieces + 1 do
            local p, old = points[k], before[k]
            before[k] = {table.unpack(p)}
            for axis = 1, 3 do
                p[axis] = p[axis] + (p[axis] - old[axis]) * drag + (away and away[axis] * gravity * 0.5 or 0)
            end
            p[2] = p[2] - gravity
        end
        -- Pulls the pieces back to their length, from the anchor down.
        for _ = 1, 4 do
            for k = 2, pieces + 1 do
                local a, p = points[k - 1], points[k]
                local dx, dy, dz = p[1] - a[1], p[2] - a[2], p[3] - a[3]
                local pull = length / max(sqrt(dx * dx + dy * dy + dz * dz), 1e-6)
                points[k] = {a[1] + dx * pull, a[2] + dy * pull, a[3] + dz * pull}
            end
        end
        if part == 0 then
            j[name] = {}
            for k, p in ipairs(points) do j[name][k] = {table.unpack(p)} end
        end
    end
end

local at = figure.onHead

local function isSeenFromBehind(j) return j.face[3] < -0.1 end

-- The hair on the head itself: from the brow over the crown to the neck. Inside a mane only the brow's line shows.
local function drawCrop(j, tone, hasMane)
    local x, y, r = figure.seen(j.head, j.build.head)
    local aside, way = abs(j.face[1]), j.face[1] < 0 and -1 or 1
    local isBehind = isSeenFromBehind(j)
    local brow = isBehind and -20 or lerp(14, 52, aside)
    local nape = isBehind and 200 or lerp(166, 218, aside)
    local crown, hairline = {}, {}
    local function add(points, px, py) points[#points + 1], points[#points + 2] = way * px * r, py * r end
    for i = 0, 6 do
        local a = math.rad(lerp(brow, nape, i / 6))
        add(crown, 0.93 * cos(a), 0.16 + 0.93 * sin(a))
        if i % 6 == 0 then add(crown, 0.93 * cos(a), 0.16 + 0.93 * sin(a)) end
    end
    add(hairline, crown[13] / r * way, crown[14] / r)
    if isBehind then
        add(hairline, 0, -0.42)
    else
        add(hairline, lerp(-0.5, -0.42, aside), lerp(0.56, -0.12, aside))
        add(hairline, lerp(0.2, 0.1, aside), lerp(0.66, 0.42, aside))
    end
    add(hairline, crown[1] / r * way, crown[2] / r)
    push()
    move(x, y)
    turn(-math.deg(math.atan(j.crown[1], j.crown[2])))
    color(tone)
    local whole = {table.unpack(crown)}
    table.move(hairline, 3, #hairline - 2, #whole + 1, whole)
    if not hasMane then
        blob(whole)
    else
        coverBlob(whole)
        if not isBehind then curve(hairline) end
    end
    pop()
end

-- Hair that hangs down, behind the head, or over it when the figure turns its back.
local function hair(tone, prepare, draw, isMane)
    return {prepare = prepare, behind = function(j) if not isSeenFromBehind(j) then draw(j) end end,
        over = function(j)
            drawCrop(j, tone, isMane)
            if isSeenFromBehind(j) then draw(j) end
        end}
end

function M.short(tone) return {over = function(j) drawCrop(j, tone) end} end

function M.ponytail(tone, length)
    return hair(tone, function(frames)
        hang(frames, "tail", function(j)
            return at(j, 0.55, -0.8), {-j.face[1], 0, -j.face[3]}
        end, 4, (length or 0.24) / 4, 0.004, 0.9)
    end, function(j)
        local t = j.tail
        color(tone)
        body(figure.chain(t[1], 0.025, t[2], 0.034, t[3], 0.034, t[4], 0.026, t[5], 0.01), 0.01)
    end)
end

function M.pigtails(tone, length)
    local sides = {L = -0.85, R = 0.85}
    return hair(tone, function(frames)
        for name, side in pairs(sides) do
            hang(frames, "pigtail" .. name, function(j)
                local out = at(j, 0, 0, side)
                return at(j, 0.2, -0.25, side), {(out[1] - j.head[1]) * 8, 0, (out[3] - j.head[3]) * 8}
            end, 3, (length or 0.21) / 3, 0.005, 0.88)
        end
    end, function(j)
        color(tone)
        for name in pairs(sides) do
            local t = j["pigtail" .. name]
            body(figure.chain(t[1], 0.02, t[2], 0.036, t[3], 0.036, t[4], 0.012), 0.01)
        end
    end)
end

function M.longHair(tone, length)
    return hair(tone, function(frames)
        for i, side in ipairs {-0.75, 0, 0.75} do
            hang(frames, "lock" .. i, function(j)
                return at(j, 0.25, -0.35, side), {-j.face[1], 0, -j.face[3]}
            end, 3, (length or 0.27) / 3, 0.005, 0.88)
        end
    end, function(j)
        local limbs = figure.chain(at(j, 0.2, -0.1), j.build.head * 1.08, at(j, 0.3, -0.1), j.build.head * 1.08)
        for i = 1, 3 do
            local l = j["lock" .. i]
            local strand = figure.chain(l[1], 0.05, l[2], 0.045, l[3], 0.036, l[4], 0.015)
            table.move(strand, 1, #strand, #limbs + 1, limbs)
        end
        color(tone)
        body(limbs, 0.03)
    end, true)
end

function M.afro(tone)
    return hair(tone, nil, function(j)
        local x, y, r = figure.seen(at(j, 0.3, -0.15), j.build.head * 1.45)
        color(tone)
        ball(x, y, r, r * 0.95)
    end, true)
end

function M.bun(tone)
    return hair(tone, nil, function(j)
        local x, y, r = figure.seen(at(j, 1.05, -0.35), j.build.head * 0.45)
        color(tone)
        ball(x, y, r)
    end)
end

-- A cap whose peak points where the face looks.
function M.cap(tone, backwards)
    return {over = function(j)
        local way = backwards and -1 or 1
        color(tone)
        local x1, y1, r1 = figure.seen(at(j, 0.46, 0), j.build.head * 0.84)
        local x2, y2 = figure.seen(at(j, 0.42, 1.4 * way), 0)
        local tilt = math.atan(j.crown[1], j.crown[2])
        push()
        move(x1, y1)
        turn(-math.deg(tilt))
        -- The brow, the dome, and the peak in its direction.
        local px = (x2 - x1) * 0.95
        local px1, px2 = min(-r1 * 1.02, px), max(r1 * 1.02, px)
        blob {px1, -0.012, px1, -0.012, -r1 * 0.9, r1 * 0.45, 0, r1 * 0.92, r1 * 0.9, r1 * 0.45, px2, -0.012, px2,
            -0.012,
            0, -0.02 - 0.02 * j.face[3] * way}
        pop()
    end}
end

function M.hat(tone)
    return {over = function(j)
        local x, y, r = figure.seen(at(j, 0.55, 0), j.build.head)
        push()
        move(x, y)
        turn(-math.deg(math.atan(j.crown[1], j.crown[2])))
        color(tone)
        shape {-r * 0.75, 0, -r * 0.62, r * 0.8, r * 0.62, r * 0.8, r * 0.75, 0}
        blob {-r * 1.5, r * 0.06, 0, -r * 0.12, r * 1.5, r * 0.06, r * 1.5, r * 0.06, 0, r * 0.14}
        pop()
    end}
end

-- Strands of grass all round the hips, each of which lags behind them.
function M.grass(tone, length, count)
    local function belt(j, i)
        local a = math.rad(lerp(-82, 82, i / (count - 1)))
        local wide = (j.build.hips + j.build.thick) * 1.1
        return {j.pelvis[1] + wide * sin(a), j.pelvis[2] + 0.05, j.pelvis[3] + wide * cos(a)}, {sin(a), 0, cos(a)}
    end
    return {prepare = function(frames)
        for i = 0, count - 1 do
            hang(frames, "grass" .. i, function(j) return belt(j, i) end, 3, length / 3, 0.004, 0.93)
        end
    end, draw = function(j)
        color(tone)
        for i = 0, count - 1 do
            local strand = {}
            for k = 1, 4 do strand[2 * k - 1], strand[2 * k] = figure.seen(j["grass" .. i][k], 0) end
            curve(strand)
        end
        local waist = {}
        for i = 0, count - 1, 2 do waist[i + 1], waist[i + 2] = figure.seen(belt(j, i), 0) end
        curve(waist)
    end}
end

-- A skirt whose hem swings after the hips and flies up when they spin.
function M.skirt(tone, length, width)
    return {prepare = function(frames)
        hang(frames, "hem", function(j)
            return {j.pelvis[1], j.pelvis[2] + 0.03, j.pelvis[3]}
        end, 1, length, 0.006, 0.8)
        local lifted = 0
        for round = 1, 2 do
            for i, j in ipairs(frames) do
                local last = frames[(i - 2) % #frames + 1]
                local spin = abs((j.pose.turn - last.pose.turn + 180) % 360 - 180)
                lifted = lifted + (clamp(spin / 14, 0, 1) - lifted) * 0.12
                j.flare = lifted
            end
        end
    end, draw = function(j)
        local x, y, r = figure.seen({j.pelvis[1], j.pelvis[2] + 0.07, j.pelvis[3]}, j.build.seat + j.build.hips)
        local hx, hy = figure.seen(j.hem[2], 0)
        local spread = (width or 0.2) * (1 + 0.8 * j.flare)
        hy = hy + length * 0.55 * j.flare
        -- The knees push it out.
        local left = min(hx - spread, j.kneeL[1] - 0.06, j.kneeR[1] - 0.06)
        local right = max(hx + spread, j.kneeL[1] + 0.06, j.kneeR[1] + 0.06)
        local fold = 0.02 + 0.02 * j.flare
        color(tone)
        blob {x - r * 0.72, y, x - r * 0.72, y, min(x - r * 1.16, lerp(x - r, left, 0.4)), y - 0.08, left, hy, left, hy,
            lerp(left, right, 0.17), hy - fold, lerp(left, right, 0.33), hy, lerp(left, right, 0.5), hy - fold,
            lerp(left, right, 0.67), hy, lerp(left, right, 0.83), hy - fold, right, hy, right, hy,
            max(x + r * 1.16, lerp(x + r, right, 0.4)), y - 0.08, x + r * 0.72, y, x + r * 0.72, y}
    end}
end

return M
