-- An ape gets up, becomes a man of business, and finds that it was better before.
local figure, wardrobe = require "figure", require "wardrobe"

local ape = figure.move(1, {
    {0, legR = {52, 90, 4, 90}, legL = {20, 90, 50, -90}, armR = {14, -60, 26, 60}, armL = {58, 90, 40, 90}},
    {0.5, legR = {32, 90, 28, -90}, legL = {50, 90, 40, -90}, armR = {34, 90, 36, 90}, armL = {24, 90, 14, 60}},
}, {mirrored = true, facing = 75, base = {bow = 66, nod = -58}})
local man = figure.move(1, {
    {0, legR = {26, 90, 18, 90}, legL = {20, -90, 34, -90}, armR = {26, -90, 16, -60}, armL = {28, 90, 46, 90}},
    {0.5, legR = {3, 90, 5, -90}, legL = {22, 90, 46, -90}, armR = {4, 0, 14, 90}, armL = {6, 0, 22, 90}},
}, {mirrored = true, facing = 75})

local function upright(beat) return ease(3, 7, beat) - ease(12.5, 15.5, beat) end
local apeBuild = {arm = 1.3, forearm = 1.35, thigh = 0.72, shin = 0.7, chest = 1.3, waist = 1.35, shoulders = 1.15,
    upperArm = 1.4, elbow = 1.4,
    wrist = 1.5, hand = 1.3, neck = 0.9, trunk = 1.08}
local frames = figure.perform(figure.blend(ape, man, upright), 16, 5, function(beat)
    local build = {}
    for name, factor in pairs(apeBuild) do build[name] = lerp(factor, 1, upright(beat)) end
    return build
end, -0.86, true)

return {beats = 16, framesPerBeat = 5, draw = function(beat)
    local man = upright(beat)
    local j = frames[floor(beat * 5 + 0.5) + 1]
    local isDressed = beat > 7.5 and beat < 12.2
    local case
    if isDressed then
        case = function()
            local x, y = figure.seen(j.handR, 0)
            color(yellow)
            shape {x - 0.13, y - 0.02, x + 0.13, y - 0.02, x + 0.13, y - 0.2, x - 0.13, y - 0.2}
        end
    end
    local fur = mix(orange, cyan, man)
    figure.draw(j, {top = fur, legs = mix(orange, azure, man), head = mix(orange, yellow, man),
        hat = isDressed and wardrobe.hat(magenta) or nil, held = case})
    -- What he throws away stays behind.
    local t = (beat - 12.2) / 1.8
    if t > 0 and t < 1 then
        color(magenta)
        local x, y = 0.1 - 0.9 * t, 0.6 + 0.9 * t - 2.4 * t * t
        push()
        move(x, y)
        turn(300 * t)
        shape {-0.08, 0, -0.07, 0.09, 0.07, 0.09, 0.08, 0}
        line {-0.15, 0, 0.15, 0}
        pop()
    end
    color(green)
    for i = 0, 4 do
        local x = 1.2 - (beat * 0.26 + i * 0.52) % 2.6
        line {x - 0.1, -0.9, x + 0.1, -0.9}
    end
end}
