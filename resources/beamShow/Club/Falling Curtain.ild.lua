-- A curtain of light falls a step with each beat. Curtains clap, beams jump, more and more curtains hang over each other,
-- and after a dark beat it is a single one again.
local beams = require "beams"

local function curtain(y, tone, flash)
    color(mix(tone, white, flash), -0.95, 0, mix(tone, 0, 0.3), 0.95, 0)
    line {-0.95, y, 0.95, y}
end

-- It falls, and leaves beams where it hung.
local function fall(step, age, hit, flash)
    local y = 0.75 - 0.4 * step
    curtain(y - 0.06 * (1 - hit), cyan, flash)
    local hung = step > 0 and 0.4 or -0.7
    beams.fan(step > 0 and 2 + step or 7, function(t) return 0.9 * t, y + hung * (1 - 0.5 * beams.throw(age)) end,
        function() return mix(azure, 0, 0.7 * age) end)
end

-- Nine beams stand on the floor, and every second one jumps, in turn.
local function jump(step, age, hit, flash)
    local function isUp(i) return (i + step) % 2 == 0 end
    beams.fan(9, function(t, i) return 0.9 * t, isUp(i) and 0.9 * beams.throw(age) - 0.45 or -0.45 end,
        function(_, i) return isUp(i) and mix(magenta, white, flash) or blue end,
        function(_, i) return 0, isUp(i) and 0.25 * hit or 0 end)
end

-- Two curtains meet on the beat and spring apart: lying ones, then standing ones.
local function clap(step, age, _, flash)
    local gap = 0.04 + 0.75 * beams.throw(age) * (1 - age ^ 3)
    if step % 2 == 1 then turn(90) end
    curtain(gap, step < 2 and magenta or orange, flash)
    curtain(-gap, step < 2 and cyan or pink, flash)
end

-- One becomes three, and three five.
local function multiply(step, age, _, flash)
    for k = -step, step do
        push()
        move(0, 0.38 * k * beams.open(age))
        curtain(0, k % 2 == 0 and pink or violet, flash)
        pop()
    end
end

return {beats = 16, framesPerBeat = 15, beamPoints = 600, draw = function(beat)
    if beat >= 15 then return end
    beams.turn({fall, clap, jump, multiply}, beat, 4)(floor(beat) % 4, beat % 1, beams.pulse(beat, 0.15), beams.flash(beat))
end}
