-- The jointed figure that all people share. A pose is a table of angles in degrees:
--
--   armL, armR   {e, a, e, a}: upper arm, then forearm. e is how far it is raised (0 hangs, 90 level, 180 up),
--                a its direction (0 out to its side, 90 to the front, 180 across the body, -90 to the back)
--   legL, legR   the same for thigh and shin
--   turn         of the whole body (0 faces the audience, 90 faces the audience's right)
--   lean, bow    of the trunk to the audience's right, and to the front
--   twist, tilt  of the shoulders against the hips: about the spine, and one higher than the other
--   nod, cock, look  of the head: down, towards a shoulder, aside
--   lift         height of a jump
--   shift        to the side
--   smile, open  of the mouth: -1 sad to 1 beaming, and 0 closed to 1 wide open
--   gaze         of the eyes, -1 to 1 for the audience's right
-- L is on the audience's left while the figure faces it.

local M = {}

local limbs = {"armL", "armR", "legL", "legR"}
local scalars = {"turn", "lean", "bow", "twist", "tilt", "nod", "cock", "look", "lift", "shift", "smile", "open",
    "gaze"}
local rest = {armL = {14, 20, 22, 50}, armR = {14, 20, 22, 50}, legL = {6, 0, 4, -60}, legR = {6, 0, 4, -60},
    smile = 0.5}

-- Sizes that a build may change; lengths are those of a figure 1.5 high.
local usual = {height = 1.08, head = 0.135, jaw = 0.086, neck = 0.05, belly = 0.02, trunk = 0.42, shoulders = 0.15,
    hips = 0.074, chest = 0.095, waist = 0.084, seat = 0.056, arm = 0.24, forearm = 0.22, upperArm = 0.043,
    elbow = 0.034, wrist = 0.024, hand = 0.032, thigh = 0.37, shin = 0.36, thick = 0.07, knee = 0.046, ankle = 0.03,
    foot = 0.13, sole = 0.03}

-- What people differ in: factors for the usual sizes.
M.builds = {
    slim = {shoulders = 0.9, chest = 0.84, waist = 0.78, belly = 0, seat = 0.9, hips = 0.9, upperArm = 0.86,
        elbow = 0.9, thick = 0.84, knee = 0.88, thigh = 1.04, shin = 1.05, jaw = 0.86},
    strong = {shoulders = 1.26, chest = 1.3, waist = 1.06, belly = 0, upperArm = 1.42, elbow = 1.28, wrist = 1.3,
        hand = 1.2, thick = 1.2, knee = 1.14, ankle = 1.15, hips = 1.08, jaw = 1.22},
    round = {height = 0.95, shoulders = 1.12, chest = 1.24, waist = 2.15, belly = 3, seat = 1.7, hips = 1.2,
        upperArm = 1.25, elbow = 1.24, wrist = 1.2, hand = 1.1, thick = 1.4, knee = 1.34, ankle = 1.3, thigh = 0.82,
        shin = 0.82, neck = 0.8, jaw = 1.36, head = 1.02},
    child = {height = 0.76, head = 1.5, jaw = 1.6, neck = 0.8, thigh = 0.86, shin = 0.86, arm = 0.9, forearm = 0.9},
}
-- One of them with changes.
function M.build(name, changes)
    local build = {}
    for size, factor in pairs(M.builds[name]) do build[size] = factor end
    for size, factor in pairs(changes or {}) do build[size] = factor * (build[size] or 1) end
    return build
end

local function vector(x, y, z) return {x, y, z} end
local function add(a, b, k) k = k or 1 return {a[1] + b[1] * k, a[2] + b[2] * k, a[3] + b[3] * k} end
local function unit(a)
    local length = sqrt(a[1] ^ 2 + a[2] ^ 2 + a[3] ^ 2)
    return length > 1e-6 and {a[1] / length, a[2] / length, a[3] / length} or {0, -1, 0}
end
local function turned(v, axis, degrees)
    local c, s = cos(math.rad(degrees)), sin(math.rad(degrees))
    if axis == "x" then return {v[1], v[2] * c - v[3] * s, v[2] * s + v[3] * c} end
    if axis == "y" then return {v[1] * c + v[3] * s, v[2], v[3] * c - v[1] * s} end
    return {v[1] * c - v[2] * s, v[1] * s + v[2] * c, v[3]}
end
local function direction(e, a, side)
    e, a = math.rad(e), math.rad(a)
    return {side * sin(e) * cos(a), -cos(e), sin(e) * sin(a)}
end

-- The same pose seen in a mirror.
function M.mirror(pose)
    local m = {}
    for name, value in pairs(pose) do m[name] = value end
    m.armL, m.armR, m.legL, m.legR = pose.armR, pose.armL, pose.legR, pose.legL
    for _, name in ipairs {"turn", "lean", "twist", "tilt", "cock", "look", "shift", "gaze"} do
        if pose[name] then m[name] = -pose[name] end
    end
    return m
end

-- Keys {beat, angles...} over so many beats as a function of time that yields a pose of directions. With `mirrored`
-- the other half of the loop is the first one with left and right exchanged. `facing` turns the whole move, `spin` is
-- how far a loop turns the figure in all.
function M.move(beats, keys, options)
    options = options or {}
    local base = options.base or {}
    local moments = {}
    for _, key in ipairs(keys) do moments[#moments + 1] = key end
    if options.mirrored then
        for _, key in ipairs(keys) do
            local other = M.mirror(key)
            other[1] = key[1] + beats
            moments[#moments + 1] = other
        end
    end
    local length = options.mirrored and 2 * beats or beats
    local rows = {length}
    for i, key in ipairs(moments) do
        local isSecondHalf = options.mirrored and i > #keys
        local standing = isSecondHalf and M.mirror(base) or base
        local row = {key[1]}
        for _, limb in ipairs(limbs) do
            local angles = key[limb] or standing[limb] or rest[limb]
            local side = limb:sub(-1) == "L" and -1 or 1
            for joint = 0, 2, 2 do
                for _, x in ipairs(direction(angles[joint + 1], angles[joint + 2], side)) do row[#row + 1] = x end
            end
        end
        for _, name in ipairs(scalars) do row[#row + 1] = key[name] or standing[name] or rest[name] or 0 end
        row[26] = row[26] + (options.facing or 0)
        rows[#rows + 1] = row
    end
    return track(rows, {[26] = options.spin}), length
end

-- Places of the joints for a pose of `move`; the pelvis is at 0.
local function joints(values, build)
    local pose = {}
    for i, name in ipairs(scalars) do pose[name] = values[24 + i] end
    local function segment(i) return unit {values[i], values[i + 1], values[i + 2]} end
    local b = build
    local function body(v) return turned(v, "y", pose.turn) end
    local function trunk(v) return body(turned(turned(v, "x", pose.bow), "z", -pose.lean)) end
    local function chest(v) return trunk(turned(turned(v, "z", pose.tilt), "y", pose.twist)) end
    local j = {pose = pose, build = b, pelvis = vector(0, 0, 0)}
    j.waist = trunk {0, b.trunk * 0.4, b.belly}
    j.neck = add(trunk {0, b.trunk, 0}, vector(0, 0, 0))
    j.chest = add(j.neck, trunk {0, -b.chest * 0.9, 0})
    local function headward(v)
        return chest(turned(turned(turned(v, "y", pose.look), "x", pose.nod), "z", -pose.cock))
    end
    j.head = add(j.neck, headward {0, b.neck + b.head * 0.95, 0.02})
    j.crown, j.face = headward {0, 1, 0}, headward {0, 0, 1}
    for _, s in ipairs {{"L", -1, 1, 13}, {"R", 1, 7, 19}} do
        local side, sign, arm, leg = s[1], s[2], s[3], s[4]
        j["shoulder" .. side] = add(j.neck, chest {sign * b.shoulders, -0.035, 0})
        j["elbow" .. side] = add(j["shoulder" .. side], chest(segment(arm)), b.arm)
        local forearm = chest(segment(arm + 3))
        j["wrist" .. side] = add(j["elbow" .. side], forearm, b.forearm)
        j["hand" .. side] = add(j["wrist" .. side], forearm, b.hand * 1.6)
        j["hip" .. side] = body {sign * b.hips, -0.02, 0}
        j["knee" .. side] = add(j["hip" .. side], body(segment(leg)), b.thigh)
        local shin = body(segment(leg + 3))
        j["ankle" .. side] = add(j["knee" .. side], shin, b.shin)
        j["shinDirection" .. side] = shin
        j["footForward" .. side] = body(turned({0, 0, 1}, "y", sign * 28))
    end
    return j
end

local function place(j, dx, dy)
    for name, p in pairs(j) do
        if name:match "^%l+[LR]?$" and name ~= "pose" and name ~= "build" and name ~= "crown" and name ~= "face" then
            p[1], p[2] = p[1] + dx, p[2] + dy
        end
    end
end

-- A move between two others; amount(beat) runs from 0 to 1.
function M.blend(first, second, amount)
    return function(beat)
        local a, b, k = {first(beat)}, {second(beat)}, amount(beat)
        for i = 1, #a do a[i] = lerp(a[i], b[i], k) end
        return table.unpack(a)
    end
end

-- All frames of a move on a floor: the lower foot carries the figure and, unless it slides, stays where it is. `build`
-- holds factors for the usual sizes, or is a function of the beat that returns them.
function M.perform(move, length, framesPerBeat, build, ground, isSliding)
    ground = ground or -0.92
    local function sizes(change)
        local b = {}
        for name, value in pairs(usual) do b[name] = value * (change and change[name] or 1) end
        for name, value in pairs(b) do if name ~= "height" then b[name] = value * b.height end end
        return b
    end
    local count = math.floor(length * framesPerBeat + 0.5)
    local frames, last = {framesPerBeat = framesPerBeat}, nil
    local x, path = 0, {}
    for i = 0, count do
        local beat = i % count / framesPerBeat
        local b = sizes(type(build) == "function" and build(beat) or build)
        local j = joints({move(beat)}, b)
        j.pose.isBlinking = beat % 4 > 3.8
        local yL, yR = j.ankleL[2], j.ankleR[2]
        if last and not isSliding then
            local left = clamp(0.5 + (yR - yL) / 0.08, 0, 1)
            x = x - left * (j.ankleL[1] - last.ankleL[1]) - (1 - left) * (j.ankleR[1] - last.ankleR[1])
        end
        last, path[i] = j, x
        if i < count then frames[i + 1] = j end
    end
    local middle = 0
    for i = 0, count do path[i] = path[i] - path[count] * i / count end
    for i = 0, count - 1 do middle = middle + path[i] / count end
    for i, j in ipairs(frames) do
        local b = j.build
        local low = min(j.ankleL[2], j.ankleR[2])
        place(j, path[i - 1] - middle + j.pose.shift, ground + b.sole * 2 - low + j.pose.lift)
        -- A foot off the floor points down.
        for _, side in ipairs {"L", "R"} do
            local height = j["ankle" .. side][2] - ground - b.sole * 2
            local foot = unit(add(j["footForward" .. side], j["shinDirection" .. side], clamp(height / 0.12, 0, 1)))
            local ankle = j["ankle" .. side]
            j["heel" .. side] = add(ankle, foot, -b.foot * 0.2)
            j["heel" .. side][2] = j["heel" .. side][2] - b.sole
            j["toe" .. side] = add(ankle, foot, b.foot)
            j["toe" .. side][2] = j["toe" .. side][2] - b.sole
        end
    end
    return frames
end

-- The circle that a joint is on the wall: x, y, radius.
local function seen(p, radius)
    local near = 1 / (1 - 0.18 * p[3])
    return p[1] * near, (p[2] + 0.3) * near - 0.3, radius * near
end

-- A chain of joints and radii as limbs.
local function chain(...)
    local points, result = {...}, {}
    for i = 1, #points - 3, 2 do
        local x1, y1, r1 = seen(points[i], points[i + 1])
        local x2, y2, r2 = seen(points[i + 2], points[i + 3])
        for _, value in ipairs {x1, y1, r1, x2, y2, r2} do result[#result + 1] = value end
    end
    return result
end
M.chain, M.seen = chain, seen

local function join(...)
    local result = {}
    for _, part in ipairs {...} do table.move(part, 1, #part, #result + 1, result) end
    return result
end

-- A place on the head, in its radii from the middle: towards the crown, the face and the side.
function M.onHead(j, crown, face, side)
    local c, f = j.crown, j.face
    local s = {c[2] * f[3] - c[3] * f[2], c[3] * f[1] - c[1] * f[3], c[1] * f[2] - c[2] * f[1]}
    local place = add(add(j.head, c, j.build.head * crown), f, j.build.head * face)
    return add(place, s, j.build.head * (side or 0))
end

-- The skull, the jaw, and a nose that shows from the side.
local function drawHead(j)
    local b = j.build
    local tip = 0.32 + b.jaw / b.head -- before the chin
    body(join(chain(M.onHead(j, 0.12, 0), b.head * 0.88, M.onHead(j, -0.36, 0.12), b.jaw),
        chain(M.onHead(j, -0.05, 0.6), b.head * 0.2, M.onHead(j, -0.12, tip), b.head * 0.13)), 0.015)
end

-- Eyes and mouth, in colours of their own, as far as they are turned to the audience.
function M.drawFace(j, tones)
    local pose, r = j.pose, j.build.head
    local function on(crown, side)
        local p = M.onHead(j, crown, sqrt(max(0.6 - crown ^ 2 - (1.4 * side) ^ 2, 0)), side)
        local x, y = seen(p, 0)
        return x, y, p[3] - j.head[3] > r * 0.14
    end
    color(tones.eyes or white)
    for _, side in ipairs {-0.34, 0.34} do
        local x, y, isSeen = on(0.03, side + 0.12 * pose.gaze)
        if isSeen then
            local wide, high = r * 0.14, 0
            if not pose.isBlinking then wide, high = 0, r * 0.17 end
            line {x - wide, y - high, x + wide, y + high}
        end
    end
    color(tones.mouth or red)
    local lips = {}
    local function addLip(from, to, drop)
        for i = 0, 4 do
            local side = lerp(from, to, i / 4)
            local bend = 1 - (side / 0.34) ^ 2
            local x, y, isSeen = on(-0.42 + 0.08 * pose.smile - bend * (0.2 * pose.smile + drop), side)
            if isSeen then lips[#lips + 1], lips[#lips + 2] = x, y end
        end
    end
    addLip(-0.34, 0.34, 0)
    if pose.open > 0.1 then
        addLip(0.34, -0.34, 0.34 * pose.open)
        if #lips > 5 then loop(lips) end
    elseif #lips > 3 then
        curve(lips)
    end
end

local function drawArm(j, side, color_, isInFront)
    local b = j.build
    local s, chest = j["shoulder" .. side], j.chest
    color(color_)
    local openings
    if isInFront then
        local ox, oy, r = seen(add(s, add(chest, s, -1), 0.45), b.upperArm * 1.75)
        openings = {ox, oy, r}
    end
    body(chain(s, b.upperArm, j["elbow" .. side], b.elbow, j["wrist" .. side], b.wrist, j["hand" .. side], b.hand),
        0.02, openings)
end

local function leg(j, side)
    local b = j.build
    return join(chain(j["hip" .. side], b.thick, j["knee" .. side], b.knee, j["ankle" .. side], b.ankle),
        chain(j["heel" .. side], b.sole, j["toe" .. side], b.sole * 0.8))
end

-- Both legs in one outline, from the belt down.
local function trousers(j)
    local b = j.build
    local function belt(side) return add(add(j.pelvis, add(j["hip" .. side], j.pelvis, -1), 0.8), {0, 0.065, 0}) end
    return join(chain(j.hipL, b.thick, belt "L", b.seat * 0.7, belt "R", b.seat * 0.7, j.hipR, b.thick),
        chain(j.hipL, b.seat, j.hipR, b.seat), leg(j, "L"), leg(j, "R"))
end

local function shirt(j)
    local b = j.build
    local hem = add(j.pelvis, {0, max(0.04, b.waist - 0.05), 0})
    return join(chain(hem, b.waist, j.waist, b.waist, j.chest, b.chest),
        chain(j.shoulderL, b.upperArm, j.neck, b.neck, j.shoulderR, b.upperArm))
end

-- Draws the figure in an outfit: colours of `top`, `legs` and `head`; `face`, the colours of `eyes` and `mouth`, or
-- false for none; `hair`, `hat` and `skirt` from the wardrobe; `held(j)` draws what is in its arms.
function M.draw(j, outfit)
    local b = j.build
    local function isInFront(side)
        return (j["elbow" .. side][3] + j["hand" .. side][3]) / 2 > j.chest[3] - 0.01
    end
    if outfit.hair and outfit.hair.behind then outfit.hair.behind(j) end
    for _, side in ipairs {"L", "R"} do
        if not isInFront(side) then drawArm(j, side, outfit.top) end
    end
    color(outfit.top)
    if outfit.top == outfit.legs then
        body(join(shirt(j), trousers(j)), 0.02)
    else
        body(shirt(j), 0.04)
        color(outfit.legs)
        body(outfit.skirt and join(leg(j, "L"), leg(j, "R")) or trousers(j), 0.012)
    end
    if outfit.skirt then outfit.skirt.draw(j) end
    color(outfit.head)
    drawHead(j)
    if outfit.face ~= false then M.drawFace(j, outfit.face or {}) end
    if outfit.hair and outfit.hair.over then outfit.hair.over(j) end
    if outfit.hat then outfit.hat.over(j) end
    if outfit.held then outfit.held(j) end
    for _, side in ipairs {"L", "R"} do
        if isInFront(side) then drawArm(j, side, outfit.top, true) end
    end
end

-- The frames of a dance, ready to draw; see `dance`.
function M.rehearse(beats, keys, options)
    local framesPerBeat = options.framesPerBeat or 24
    local move, length = M.move(beats, keys, options)
    local frames = M.perform(move, length, framesPerBeat, options.build, options.floor, options.isSliding)
    for _, piece in ipairs {"hair", "hat", "skirt"} do
        if options[piece] and options[piece].prepare then options[piece].prepare(frames) end
    end
    return function(beat) return frames[floor(beat * framesPerBeat + 0.5) % #frames + 1] end, length
end

-- A dance as a whole script: keys as for `move`, and what the dancer is and wears.
function M.dance(beats, keys, options)
    local at, length = M.rehearse(beats, keys, options)
    return {
        beats = length, framesPerBeat = options.framesPerBeat or 24, bpm = options.bpm or 100,
        draw = function(beat) M.draw(at(beat), options) end
    }
end

return M
