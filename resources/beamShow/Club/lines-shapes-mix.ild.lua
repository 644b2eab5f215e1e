-- A figure strikes on the beat; then its lines go out, and in two leaps its corners become those of the next.
local beams = require "beams"
local figures = { -- six corners each
    {-0.45, 0.75, 0.45, 0.75, 0.9, 0, 0.45, -0.75, -0.45, -0.75, -0.9, 0}, -- a hexagon
    {-0.9, 0.6, -0.9, -0.6, 0, 0, 0.9, 0.6, 0.9, -0.6, 0, 0}, -- a bow tie
    {-0.42, 0.15, 0, 0.85, 0.42, 0.15, 0.85, -0.65, 0, -0.65, -0.85, -0.65}, -- a pyramid
    {-0.9, 0.25, 0, 0.8, 0.9, 0.25, 0.9, -0.25, 0, -0.8, -0.9, -0.25}, -- a crystal
    {-0.9, -0.5, -0.3, 0.7, 0.3, 0.7, 0.9, -0.5, 0.3, 0.1, -0.3, 0.1}, -- a bridge
    {-0.9, 0, -0.3, 0.22, 0, 0.85, 0.3, 0.22, 0.9, 0, 0, -0.6}, -- a spark
    {-0.9, 0.7, 0, 0.2, 0.9, 0.7, 0.9, -0.1, 0, -0.7, -0.9, -0.1}, -- an arrow
    {-0.25, 0.85, 0.65, 0.1, 0.1, 0.05, 0.3, -0.85, -0.65, -0.05, -0.1, 0}, -- lightning
}
local tones = {cyan, magenta, yellow, azure, orange, white, lime, pink}

return {beats = 16, framesPerBeat = 3, beamPoints = 600, draw = function(beat)
    local leap = floor(beat * 3 + 0.5) % 3
    local from, to = beams.turn(figures, beat), beams.turn(figures, beat + 1)
    local tone, next = beams.turn(tones, beat), beams.turn(tones, beat + 1)
    if beat >= 8 then scale(-1, 1) end
    if leap == 0 then
        color(mix(tone, white, 0.4))
        ring(from)
        return
    end
    color(mix(tone, next, leap / 3))
    for i = 1, #from, 2 do
        local function place(part)
            local bow = 0.14 * sin(math.pi * part) -- they swing round each other
            local dx, dy = to[i] - from[i], to[i + 1] - from[i + 1]
            return lerp(from[i], to[i], part) - bow * dy, lerp(from[i + 1], to[i + 1], part) + bow * dx
        end
        local x, y = place(leap / 3)
        local tailX, tailY = place((leap - 1) / 3)
        if abs(x - tailX) + abs(y - tailY) > 0.03 then line {tailX, tailY, x, y} end
        dot(x, y, 8)
    end
end}
