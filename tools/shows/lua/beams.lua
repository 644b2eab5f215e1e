-- Beams in the room, seen in haze from below: a standing beam is a point here, a sheet of light a line, a tunnel a
-- circle. Everything happens on the beat: it jumps there at once, and what moves in between only rings out.

local M = {}

-- 1 on the beat, then fading; a third is left after `length` of a beat.
function M.pulse(beat, length) return math.exp(-(beat % 1) / (length or 0.25)) end

-- How much white a hit adds to its colour: most of all on the first one, which comes out of the dark.
function M.flash(beat) return M.pulse(beat, 0.2) * (beat < 1 and 1 or 0.4) end

-- From 0 to 1 after a hit, and there within half a beat: the way of what is thrown.
function M.throw(age) return 1 - math.exp(-7 * max(age, 0)) end

-- The same for what opens: the hit itself already shows most of it.
function M.open(age) return 0.6 + 0.4 * M.throw(age) end

-- The entry of a list whose turn it is: another with every beat, or every so many.
function M.turn(list, beat, every) return list[floor(beat / (every or 1) + 1e-6) % #list + 1] end

-- So many beams side by side: place(t, i) tells where, tone(t, i) in which colour, for t from -1 to 1. With a blade
-- they are narrow sheets: it tells how far they reach to either side.
function M.fan(count, place, tone, blade)
    for i = 0, count - 1 do
        local t = count > 1 and 2 * i / (count - 1) - 1 or 0
        local x, y = place(t, i)
        color(tone(t, i))
        local dx, dy = 0, 0
        if blade then dx, dy = blade(t, i) end
        if dx * dx + dy * dy > 0.0004 then
            line {x - dx, y - dy, x + dx, y + dy}
        else
            dot(x, y, 8)
        end
    end
end

return M
