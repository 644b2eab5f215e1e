-- The usual easing curves: f(time, begin, change, duration). The Elastic ones also take an amplitude and a period,
-- the Back ones an overshoot.

local OVERSHOOT = 1.70158

-- How each family leaves its start: time and result from 0 to 1.
local curves = {
    Quad = function(t) return t ^ 2 end,
    Cubic = function(t) return t ^ 3 end,
    Quart = function(t) return t ^ 4 end,
    Quint = function(t) return t ^ 5 end,
    Sine = function(t) return 1 - math.cos(t * math.pi / 2) end,
    Expo = function(t) return t <= 0 and 0 or 2 ^ (10 * (t - 1)) end,
    Circ = function(t) return 1 - math.sqrt(math.max(0, 1 - t * t)) end,
    Back = function(t, overshoot)
        overshoot = overshoot or OVERSHOOT
        return t * t * ((overshoot + 1) * t - overshoot)
    end,
    Elastic = function(t, amplitude, period)
        if t <= 0 or t >= 1 then return t end
        period = period or 0.3
        amplitude = math.max(amplitude or 1, 1)
        local shift = period / (2 * math.pi) * math.asin(1 / amplitude)
        return -amplitude * 2 ^ (10 * (t - 1)) * math.sin((t - 1 - shift) * 2 * math.pi / period)
    end,
    Bounce = function(t)
        t = 1 - t
        local function arc(middle, height) return 1 - height - 7.5625 * (t - middle) ^ 2 end
        if t < 1 / 2.75 then return 1 - 7.5625 * t * t end
        if t < 2 / 2.75 then return arc(1.5 / 2.75, 0.75) end
        if t < 2.5 / 2.75 then return arc(2.25 / 2.75, 0.9375) end
        return arc(2.625 / 2.75, 0.984375)
    end
}

easing = {}

function easing.linear(t, b, c, d) return b + c * t / d end

for name, curve in pairs(curves) do
    local function arrive(t, ...) return 1 - curve(1 - t, ...) end

    -- Sizes are given in the units of the change and the duration.
    local function add(form, shape, widen)
        easing[form .. name] = function(t, b, c, d, first, second)
            if name == "Elastic" then
                first = first and c ~= 0 and first / math.abs(c)
                second = second and second / d or widen and 0.45
            elseif name == "Back" and widen then
                first = (first or OVERSHOOT) * 1.525
            end
            return b + c * shape(t / d, first or nil, second or nil)
        end
    end

    add("in", curve)
    add("out", arrive)
    add("inOut", function(t, ...)
        return t < 0.5 and curve(2 * t, ...) / 2 or (1 + arrive(2 * t - 1, ...)) / 2
    end, true)
    add("outIn", function(t, ...)
        return t < 0.5 and arrive(2 * t, ...) / 2 or (1 + curve(2 * t - 1, ...)) / 2
    end)
end
