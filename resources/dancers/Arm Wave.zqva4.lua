-- A wave comes in through one hand, runs down through the knees and leaves by the other hand. A spark rides on it.
local figure, wardrobe, scenery = require "figure", require "wardrobe", require "scenery"

local function near(x, moment, width) return math.exp(-((x - moment) / width) ^ 2) end

-- How high the wave lifts a joint: 0 is the left hand, 1 its elbow, 2 its shoulder, 4 to 6 the same on the right.
local function lifted(joint, beat)
    local top = beat < 2 and 2.2 * beat - 0.3 or 6.3 - 2.2 * (4 - beat)
    return 0.15 * near(joint, top, 0.8)
end
local function slope(low, high, length) return 90 + math.deg(math.asin(clamp((high - low) / length, -0.95, 0.95))) end

local keys = {}
for i = 0, 15 do
    local beat = i / 4
    local function at(joint) return lifted(joint, beat) end
    local dip = near(beat, 2, 0.62)
    local knees = {8 + 62 * dip, 55, 8 + 48 * dip, -80}
    keys[#keys + 1] = {beat, armL = {slope(at(2), at(1), 0.24), 0, slope(at(1), at(0), 0.22), 0},
        armR = {slope(at(4), at(5), 0.24), 0, slope(at(5), at(6), 0.22), 0}, legL = knees, legR = knees,
        tilt = 110 * (at(4) - at(2)), lean = 60 * (at(2) - at(4)),
        bow = 22 * near(beat, 1.6, 0.4) - 12 * near(beat, 2.5, 0.4), nod = -16 * dip,
        look = -36 * cos(tau * beat / 8), gaze = -cos(tau * beat / 8), smile = 0.5 + 0.5 * dip}
end
local outfit = {mirrored = true, build = figure.builds.slim, top = cyan, legs = azure, head = white,
    hat = wardrobe.hat(magenta)}
local pose, length = figure.rehearse(4, keys, outfit)

-- Where the spark is on its way, and when.
local way = {{0, "handL"}, {0.45, "elbowL"}, {0.9, "shoulderL"}, {1.2, "chest"}, {1.6, "hipL"}, {2, "kneeL"},
    {2.05, "kneeR"}, {2.4, "hipR"}, {2.8, "chest"}, {3.1, "shoulderR"}, {3.55, "elbowR"}, {4, "handR"}}
local function spark(beat)
    local j, isBack = pose(beat), beat % 8 >= 4
    local function place(name)
        if isBack then name = name:gsub("[LR]$", {L = "R", R = "L"}) end
        return figure.seen(j[name], 0)
    end
    for i = 2, #way do
        local from, to = way[i - 1], way[i]
        if beat % 4 <= to[1] then
            local t = (beat % 4 - from[1]) / (to[1] - from[1])
            local x1, y1 = place(from[2])
            local x2, y2 = place(to[2])
            return lerp(x1, x2, t), lerp(y1, y2, t)
        end
    end
end

return {beats = length, framesPerBeat = 24, bpm = 100, draw = function(beat)
    figure.draw(pose(beat), outfit)
    local x, y = spark(beat)
    local size = 0.05 + 0.05 * math.exp(-3 * (beat % 1))
    color(yellow)
    push() move(x, y) turn(90 * beat)
    scenery.star(0, 0, size)
    pop()
end}
