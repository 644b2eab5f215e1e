-- An ape gets up and becomes a man of business. He looks at what he carries, and finds that it was better before.
local framesPerBeat, ground = 5, -0.86

-- 0 the ape, 1 the man.
local function upright(beat) return ease(3.2, 5.6, beat) - ease(11.4, 13.2, beat) end
local function stride(beat) return lerp(0.13, 0.2, upright(beat)) end

-- A joint between two places: the knee, or the elbow, and how far the limb reaches.
local function bend(ax, ay, bx, by, first, second, way)
    local dx, dy = bx - ax, by - ay
    local far = clamp(sqrt(dx * dx + dy * dy), abs(first - second) + 0.01, first + second - 0.002)
    local towards = math.atan(dy, dx)
    local angle = towards + way * math.acos((first ^ 2 + far ^ 2 - second ^ 2) / (2 * first * far))
    return ax + first * cos(angle), ay + first * sin(angle), ax + far * cos(towards), ay + far * sin(towards)
end
-- Where a foot is within its step: it stands for a beat while the ground moves, and swings ahead in the next.
local function step(beat)
    local t = beat % 2
    if t < 1 then return 1 - 2 * t, 0 end
    return -1 + 2 * ease(1, 2, t), sin(math.pi * (t - 1))
end

local function drawLeg(beat, man, px, py, tone, isNear)
    local at, lift = step(beat)
    local fx, fy = px + lerp(0.03, 0, man) + stride(beat) * at, ground + 0.04 + lerp(0.06, 0.09, man) * lift
    local kx, ky, ax, ay = bend(px, py, fx, fy, lerp(0.25, 0.37, man), lerp(0.24, 0.35, man), 1)
    local thigh = lerp(0.1, 0.075, man)
    local toe = -0.05 * lift
    color(tone)
    body({px, py, thigh, kx, ky, lerp(0.07, 0.048, man), kx, ky, lerp(0.07, 0.048, man), ax, ay, lerp(0.045, 0.03, man),
        ax, ay - 0.005, 0.032, ax + 0.12, ay - 0.005 + toe, 0.026}, 0.015, isNear and {px, py, thigh * 1.25} or nil)
end

local function drawArm(beat, man, cx, cy, tone, isNear)
    local at, lift = step(beat)
    local gx, gy = cx + 0.06 + stride(beat) * at, ground + 0.05 + 0.08 * lift
    local swing = 0.5 * at
    local hx, hy = lerp(gx, cx + 0.02 + 0.42 * sin(swing), man), lerp(gy, cy - 0.46 * cos(swing), man)
    local ex, ey, wx, wy = bend(cx, cy, hx, hy, lerp(0.31, 0.25, man), lerp(0.31, 0.23, man), -1)
    local thick = lerp(0.1, 0.055, man)
    color(tone)
    local elbow = lerp(0.074, 0.04, man)
    body({cx, cy, thick, ex, ey, elbow, ex, ey, elbow, wx, wy, lerp(0.052, 0.032, man)}, 0.015,
        isNear and {cx, cy, thick * 1.25} or nil)
    return wx, wy
end

local function drawHead(beat, man, x, y)
    local mood = beat > 7 and beat < 11.6 and -1 or 1
    push()
    move(x, y)
    turn(lerp(-8, 0, man) + 3 * sin(tau * beat))
    color(mix(orange, yellow, man))
    local muzzle = lerp(0.13, 0.07, man)
    body({-0.01, 0.03, lerp(0.135, 0.125, man), muzzle, -0.07, lerp(0.085, 0.06, man), 0.06, 0, 0.06,
        lerp(0.13, 0.15, man), lerp(0.05, -0.01, man), lerp(0.03, 0.018, man)}, 0.015)
    if man < 0.8 then ball(-0.07, -0.01, 0.035 * (1 - man) + 0.012, 0.05 * (1 - man) + 0.012) end
    color(white)
    line {0.07, 0.02, 0.07, 0.065}
    color(red)
    local wide = lerp(0.09, 0.05, man)
    curve {muzzle + 0.06 - wide, -0.08 + 0.02 * mood, muzzle + 0.07 - wide / 2, -0.085 - 0.02 * mood, muzzle + 0.06,
        -0.08 + 0.02 * mood}
    pop()
end

local function drawHat(x, y, degrees)
    push()
    move(x, y)
    turn(degrees)
    color(magenta)
    shape {-0.11, 0, -0.09, 0.12, 0.09, 0.12, 0.11, 0}
    line {-0.18, 0, 0.18, 0}
    pop()
end
local function drawCase(x, y, degrees)
    push()
    move(x, y)
    turn(degrees)
    color(lime)
    shape {-0.13, -0.03, 0.13, -0.03, 0.13, -0.2, -0.13, -0.2}
    pop()
end

-- The way that the ground has passed until each frame.
local way, count = {0}, 16 * framesPerBeat
for i = 1, count do way[i + 1] = way[i] + 2 * stride((i - 1) / framesPerBeat) / framesPerBeat end
local gap = way[count + 1] / floor(way[count + 1] / 0.5)

return {beats = 16, framesPerBeat = framesPerBeat, draw = function(beat)
    local man = upright(beat)
    local bob = 0.015 * cos(tau * beat)
    local px, py = lerp(-0.32, -0.03, man), ground + lerp(0.44, 0.735, man) - abs(bob)
    local cx, cy = px + lerp(0.48, 0.04, man), py + lerp(0.14, 0.43, man) + bob
    local top, legs = mix(orange, azure, man), mix(orange, blue, man)
    local isDressed = beat > 6.2 and beat < 11
    -- The ape is seen from nearer.
    local near = lerp(1.35, 1.05, man)
    move(0.06 * (1 - man), ground - ground * near)
    scale(near)

    drawArm(beat + 1, man, cx + 0.03 * (1 - man), cy - 0.03, top)
    drawLeg(beat, man, px + 0.05 * (1 - man), py, legs)
    color(top)
    local belly = lerp(0.17, 0.1, man)
    body({px, py + 0.02, lerp(0.14, 0.085, man), (px + cx) / 2, (py + cy) / 2 - 0.03 * (1 - man), belly, (px + cx) / 2,
        (py + cy) / 2 - 0.03 * (1 - man), belly, cx, cy, lerp(0.17, 0.105, man), cx, cy, 0.09,
        cx + lerp(0.13, 0.02, man), cy + lerp(0.1, 0.14, man), lerp(0.1, 0.05, man)}, 0.03)
    drawLeg(beat + 1, man, px, py, legs, true)
    local hx, hy = cx + lerp(0.22, 0.03, man), cy + lerp(0.16, 0.27, man)
    drawHead(beat, man, hx, hy)
    local wx, wy = drawArm(beat, man, cx, cy - 0.02, top, true)

    -- The hat comes from above; hat and case go where they belong.
    local thrown = (beat - 11) / 1.3
    if isDressed then
        local fall = clamp((beat - 6.2) / 0.7, 0, 1)
        drawHat(hx, hy + 0.1 + 0.5 * (1 - fall ^ 2), 0)
        drawCase(wx, wy - 0.6 * (1 - fall ^ 2), 0)
    elseif thrown > 0 and thrown < 1 then
        drawHat(0 - 0.95 * thrown, 0.45 + 1.1 * thrown - 2 * thrown ^ 2, 400 * thrown)
        drawCase(-0.1 - 0.9 * thrown, -0.1 + 1.1 * thrown - 1.6 * thrown ^ 2, 250 * thrown)
    end
    color(green)
    local passed = way[floor(beat * framesPerBeat + 0.5) + 1]
    for i = 0, 5 do
        local x = 1.25 - (passed + i * gap) % (6 * gap)
        if x > -1.1 then line {x - 0.1, -0.9, x + 0.1, -0.9} end
    end
end}
