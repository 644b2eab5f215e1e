-- Four pictures that the eye accepts and the mind does not.

local scenes = {}

-- A fork that has three prongs or two.
scenes[1] = function(t)
    local shown = ease(0, 0.2, t)
    push()
    turn(14 * sin(tau * t))
    color(cyan)
    local tips = {0.42, 0, -0.42}
    for _, y in ipairs(tips) do circle(-0.72, y, 0.07, 0.13) end
    line {-0.72, 0.55, lerp(-0.72, 0.78, shown), 0.55}
    line {-0.72, 0.29, lerp(-0.72, 0.4, shown), 0.29}
    line {-0.72, 0.13, lerp(-0.72, 0.4, shown), 0.13}
    line {-0.72, -0.13, lerp(-0.72, 0.78, shown), -0.13}
    line {-0.72, -0.29, lerp(-0.72, 0.78, shown), -0.29}
    line {-0.72, -0.55, lerp(-0.72, 0.78, shown), -0.55}
    if shown > 0.95 then
        color(magenta)
        line {0.78, 0.55, 0.78, -0.13}
        line {0.4, 0.29, 0.4, 0.13}
        line {0.78, -0.29, 0.78, -0.55}
    end
    pop()
end

-- The lines between the arrows are equally long, whatever the arrows say.
scenes[2] = function(t)
    local out = cos(tau * t)
    for i, y in ipairs {0.5, 0, -0.5} do
        local way = i % 2 == 1 and 1 or -1
        color(yellow)
        line {-0.5, y, 0.5, y}
        color(magenta)
        for _, side in ipairs {-1, 1} do
            local x = side * 0.5
            line {x + side * 0.2 * out * way, y + 0.17, x, y, x + side * 0.2 * out * way, y - 0.17}
        end
    end
    color(cyan)
    line {-0.5, 0.72, -0.5, -0.72}
    line {0.5, 0.72, 0.5, -0.72}
end

-- A cube of beams whose back stands in front.
scenes[3] = function(t)
    local d = 0.3
    local function square(x, y, tone)
        color(tone)
        ring {x - 0.42, y - 0.42, x + 0.42, y - 0.42, x + 0.42, y + 0.42, x - 0.42, y + 0.42}
    end
    square(-d / 2, -d / 2, lime)
    square(d / 2, d / 2, azure)
    color(white)
    for _, c in ipairs {{-1, -1}, {1, -1}, {1, 1}, {-1, 1}} do
        line {-d / 2 + c[1] * 0.42, -d / 2 + c[2] * 0.42, d / 2 + c[1] * 0.42, d / 2 + c[2] * 0.42}
    end
    -- A ball rolls over the floor that is now below, now above.
    color(red)
    local flip = ease(0.42, 0.58, t)
    ball(0.24 * cos(tau * t * 2), lerp(-0.42, 0.42, flip) + 0.02, 0.07)
end

-- Straight lines seem to bend before a burst of rays.
scenes[4] = function(t)
    color(violet)
    for i = 0, 19 do
        local a = tau * (i + t * 2) / 20
        line {0.1 * cos(a), 0.1 * sin(a), 0.95 * cos(a), 0.95 * sin(a)}
    end
    color(red)
    local gap = 0.3 + 0.1 * sin(tau * t)
    line {-0.9, gap, 0.9, gap}
    line {-0.9, -gap, 0.9, -gap}
end

return {beats = 16, framesPerBeat = 3.75, draw = function(beat)
    local part = beat / 4
    scenes[floor(part) % 4 + 1](part % 1)
end}
