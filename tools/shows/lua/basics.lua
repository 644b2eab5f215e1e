-- What every drawing script finds: colours that a laser shows well, and ways to move.

red, green, blue = 0xFF0000, 0x00FF00, 0x0030FF
yellow, cyan, magenta, white = 0xFFD000, 0x00FFFF, 0xFF00FF, 0xFFFFFF
orange, pink, violet, azure, lime = 0xFF6000, 0xFF0070, 0x8000FF, 0x0090FF, 0x90FF00

tau = 2 * math.pi
sin, cos, abs, min, max, floor, sqrt = math.sin, math.cos, math.abs, math.min, math.max, math.floor, math.sqrt

function lerp(a, b, t) return a + (b - a) * t end
function clamp(x, low, high) return max(low, min(high, x)) end
-- 0 before a, 1 after b, and a gentle way between.
function ease(a, b, x)
    local t = clamp((x - a) / (b - a), 0, 1)
    return t * t * (3 - 2 * t)
end
-- 0 to 1 and back once per period.
function wave(x, period) return (1 - cos(tau * x / (period or 1))) / 2 end
-- Starts fast and settles a little beyond its aim first.
function spring(t)
    if t <= 0 then return 0 end
    return 1 - math.exp(-5 * t) * cos(7 * t)
end
-- A colour of the wheel, 0 to 1 for one round.
function hue(h)
    local function channel(shift)
        local x = (h + shift) % 1 * 6
        return floor(255 * clamp(abs(x - 3) - 1, 0, 1) + 0.5)
    end
    return channel(0) << 16 | channel(2 / 3) << 8 | channel(1 / 3)
end
function mix(a, b, t)
    local function channel(shift)
        return floor(lerp(a >> shift & 255, b >> shift & 255, clamp(t, 0, 1)) + 0.5) << shift
    end
    return channel(16) | channel(8) | channel(0)
end

-- A table of moments becomes a smooth motion that loops: track{length, {time, value...}, ...} returns a function of
-- time that yields the values. A moment holds where it is given twice. `growth` tells what a column gains per round.
function track(keys, growth)
    growth = growth or {}
    local length, count = keys[1], #keys - 1
    local function at(i, column)
        local round = (i - 1) // count
        local key = keys[(i - 1) % count + 2]
        return key[1] + round * length, key[column] + round * (growth[column] or 0)
    end
    return function(time)
        time = (time - keys[2][1]) % length + keys[2][1]
        local i = count
        while keys[i + 1][1] > time do i = i - 1 end
        local values = {}
        for column = 2, #keys[2] do
            local t0, v0 = at(i - 1, column)
            local t1, v1 = at(i, column)
            local t2, v2 = at(i + 1, column)
            local t3, v3 = at(i + 2, column)
            -- A value that turns back rests there, others pass through.
            local function slope(ta, va, tb, vb, tc, vc)
                local left, right = (vb - va) / (tb - ta), (vc - vb) / (tc - tb)
                if left * right <= 0 then return 0 end
                return 2 * left * right / (left + right)
            end
            local gap = t2 - t1
            local s1, s2 = slope(t0, v0, t1, v1, t2, v2) * gap, slope(t1, v1, t2, v2, t3, v3) * gap
            local t = (time - t1) / gap
            values[#values + 1] = v1 + t * (s1 + t * (3 * (v2 - v1) - 2 * s1 - s2 + t * (2 * (v1 - v2) + s1 + s2)))
        end
        return table.unpack(values)
    end
end
