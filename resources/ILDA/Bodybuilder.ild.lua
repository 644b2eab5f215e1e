-- He makes his chest hop to the beat and shows what he has, for as long as he can hold his breath.

-- How far an upper arm is raised, and where its forearm points: 0 down, 90 out, 180 up.
local spread, double = {52, -14}, {92, 208}
local function arms(beat, left, right) return {beat, left[1], left[2], right[1], right[2]} end
local archer, bent, slack = {126, 124}, {94, 212}, {40, 10}
local keys = {16, arms(0, spread, spread)}
for _, part in ipairs {{4, spread, spread}, {4.5, double, double}, {7.4, double, double}, {8, archer, bent},
    {9.4, archer, bent}, {10, bent, archer}, {11.4, bent, archer}, {12, double, double}, {13.2, double, double},
    {13.7, slack, slack}, {15.1, slack, slack}, {15.6, spread, spread}} do
    keys[#keys + 1] = arms(table.unpack(part))
end
local armsAt = track(keys)

-- Up and back within half a beat.
local function hop(beat, at)
    local t = (beat - at) / 0.5
    return t > 0 and t < 1 and sin(math.pi * t) or 0
end
-- Which side hops when: the chest first, then the upper arms.
local chestHops = {L = {0, 2, 3}, R = {1, 2.5, 3}}
local armHops = {L = {5, 6, 6.5, 12.4}, R = {5.5, 6, 6.5, 12.4}}
local function hops(beat, moments)
    local sum = 0
    for _, at in ipairs(moments) do sum = sum + hop(beat, at) end
    return sum
end

local function along(x, y, side, degrees, length)
    return x + side * length * sin(math.rad(degrees)), y - length * cos(math.rad(degrees))
end
local function limb(list, ...) for _, value in ipairs {...} do list[#list + 1] = value end end

-- An arm whose muscle swells as it bends.
local function addArm(parts, side, x, y, raise, fore, swollen)
    local bend = clamp((fore - raise) / 110, 0, 1)
    local ex, ey = along(x, y, side, raise, 0.29)
    local bx, by = along(x, y, side, raise, 0.17)
    bx, by = along(bx, by, side, raise + 90, 0.045 * bend + 0.03 * swollen)
    local wx, wy = along(ex, ey, side, fore, 0.23)
    local fx, fy = along(wx, wy, side, fore, 0.06)
    limb(parts, x, y, 0.125, bx, by, 0.085 + 0.03 * bend + 0.035 * swollen, bx, by, 0.085, ex, ey, 0.06,
        ex, ey, 0.062, wx, wy, 0.046, wx, wy, 0.05, fx, fy, 0.062)
end

local function drawHead(x, y, beat, breath)
    local isProud = breath > 0.6
    push()
    move(x, y)
    color(yellow)
    body({0, 0.05, 0.115, 0, -0.04, 0.1}, 0.01)
    color(orange)
    blob {-0.12, 0.08, -0.12, 0.08, -0.09, 0.17, 0, 0.2, 0.09, 0.17, 0.12, 0.08, 0.12, 0.08, 0.04, 0.12, -0.05, 0.1}
    -- He looks at what hops; out of breath, he looks who has seen it.
    local gaze = isProud and 0.03 * (hops(beat, chestHops.R) - hops(beat, chestHops.L)) or 0.03 * sin(tau * beat * 1.5)
    color(white)
    for side = -0.045, 0.045, 0.09 do
        if isProud and beat > 12.4 and beat < 13 and side > 0 then line {side - 0.02, 0.03, side + 0.025, 0.03}
        else line {side + gaze, 0.01, side + gaze, 0.055} end
    end
    color(red)
    if isProud then loop {-0.06, -0.05, 0, -0.065, 0.06, -0.05, 0, -0.1}
    else circle(0, -0.075, 0.02, 0.025) end
    pop()
end

return {beats = 16, framesPerBeat = 5, draw = function(beat)
    -- 1 with the chest out, 0 with the belly out.
    local breath = 1 - ease(13.2, 13.7, beat) + ease(15, 15.6, beat)
    local raiseL, foreL, raiseR, foreR = armsAt(beat)
    local sway = 0.015 * sin(tau * beat / 2) * breath
    local top = lerp(0.1, 0.2, breath) + 0.012 * sin(tau * beat)

    color(orange)
    local parts = {}
    for _, side in ipairs {-1, 1} do
        local chestX, kneeX = side * lerp(0.1, 0.17, breath) + sway, side * 0.2
        limb(parts, sway, top + 0.13, 0.09, side * 0.3 + sway, top + 0.02, 0.1, -- shoulders
            chestX, top - 0.08, lerp(0.15, 0.19, breath), 0, -0.3, 0.15, -- the sides
            side * 0.1, -0.42, 0.13, kneeX, -0.64, 0.075, kneeX, -0.66, 0.082, side * 0.21, -0.83, 0.045,
            side * 0.21, -0.86, 0.04, side * 0.3, -0.865, 0.035)
    end
    limb(parts, 0, lerp(-0.2, -0.16, breath), lerp(0.33, 0.13, breath), 0, -0.24, lerp(0.33, 0.13, breath))
    addArm(parts, -1, -lerp(0.29, 0.37, breath) + sway, top, raiseL, foreL, hops(beat, armHops.L))
    addArm(parts, 1, lerp(0.29, 0.37, breath) + sway, top, raiseR, foreR, hops(beat, armHops.R))
    body(parts, 0.025)

    -- What hops.
    for name, side in pairs {L = -1, R = 1} do
        local up = 0.09 * hops(beat, chestHops[name])
        local low = top - lerp(0.13, 0.2, breath) + up
        curve {sway + side * 0.015, low + 0.05, sway + side * 0.09, low, sway + side * lerp(0.17, 0.23, breath),
            low + 0.02, sway + side * lerp(0.22, 0.31, breath), low + lerp(0.06, 0.12, breath)}
    end
    if breath > 0.5 then
        for i = 1, 2 do line {-0.08 * breath, -0.02 - 0.1 * i, 0.08 * breath, -0.02 - 0.1 * i} end
    else
        line {0, -0.26, 0, -0.3}
    end
    color(red)
    blob {-0.2, -0.36, -0.2, -0.36, 0, lerp(-0.52, -0.35, breath), 0.2, -0.36, 0.2, -0.36, 0.25, -0.5, 0.25, -0.5,
        0.12, -0.53, 0, -0.58, -0.12, -0.53, -0.25, -0.5, -0.25, -0.5}
    drawHead(sway, top + 0.3, beat, breath)
    color(azure)
    line {-0.6, -0.9, 0.6, -0.9}
end}
