-- Two balls roll in, a head hops on top, a hat flies by. Then the sun comes out.

return {beats = 16, framesPerBeat = 5, draw = function(beat)
    local melt = ease(11.5, 15.6, beat)
    local ground = -0.82
    color(azure)
    line {-1, ground, 1, ground}
    -- The sun looks over the edge and stays.
    local sun = ease(10, 12, beat) - ease(15.4, 16, beat)
    if sun > 0 then
        color(yellow)
        local sx, sy = 0.98 - 0.3 * sun, 0.98 - 0.3 * sun
        circle(sx, sy, 0.15)
        for i = 0, 9 do
            local a = tau * (i + beat / 3) / 10
            line {sx + 0.19 * cos(a), sy + 0.19 * sin(a), sx + 0.27 * cos(a), sy + 0.27 * sin(a)}
        end
    end
    color(white)
    for i = 1, 6 do
        local t = (beat / 4 + i * 0.37) % 1
        if melt == 0 then dot(-0.95 + i * 0.29 + 0.04 * sin(6 * t + i), 0.95 - 1.75 * t, 5) end
    end

    -- A ball that rolls in or drops, with a mark that shows its turning.
    local function snowball(x, y, r, roll)
        color(white)
        local flat = 1 - 0.75 * melt
        local wide = 1 + 0.5 * melt
        ball(x, ground + (y - ground) * flat, r * wide, r * flat)
        if roll ~= 0 then
            curve {x + r * 0.7 * cos(roll), y + r * 0.7 * sin(roll), x + r * 0.75 * cos(roll + 0.5),
                y + r * 0.75 * sin(roll + 0.5),
                x + r * 0.7 * cos(roll + 1), y + r * 0.7 * sin(roll + 1)}
        end
    end
    local first = ease(0, 2, beat)
    local second = ease(2, 4, beat)
    local head = clamp((beat - 4) / 1.4, 0, 1)
    local x1 = lerp(-1.4, 0, first)
    snowball(x1, ground + 0.34, 0.34, first < 1 and -x1 / 0.34 or 0)
    if beat > 2 then
        local x = lerp(1.3, 0, second)
        -- It jumps on when it arrives.
        local y = ground + 0.25 + 0.59 * ease(0.55, 1, second) + 0.15 * sin(math.pi * clamp((second - 0.55) / 0.45, 0,
            1))
        snowball(x, y, 0.25, second < 1 and x / 0.25 or 0)
    end
    if head > 0 then
        local x, y = lerp(-1.2, 0, head),
            ground + 1.2 + 0.5 * 4 * head * (1 - head) * (1 - 0.3 * head) - 0.35 * (1 - head)
        local sink = melt * 0.9
        y = y - sink
        color(white)
        ball(x, y, 0.18, 0.18 * (1 - 0.35 * melt))
        if beat > 6.2 then
            local wink = beat > 8.6 and beat < 9.4
            color(cyan)
            dot(x - 0.065, y + 0.05, 7)
            if wink then line {x + 0.04, y + 0.05, x + 0.095, y + 0.05} else dot(x + 0.065, y + 0.05, 7) end
            color(orange)
            shape {x - 0.01, y + 0.02, x - 0.01, y - 0.02, x + 0.17, y - 0.02 - 0.1 * melt}
            color(red)
            curve {x - 0.08, y - 0.06, x, y - 0.1 + 0.06 * melt, x + 0.08, y - 0.06}
        end
        local hat = clamp((beat - 6.4) / 1.2, 0, 1)
        if hat > 0 then
            -- He lifts it once to say hello.
            local greet = ease(8.2, 8.7, beat) - ease(9.3, 9.8, beat)
            push()
            move(x + lerp(1.2, 0, hat) + 0.05 * greet, y + 0.14 + 0.5 * sin(math.pi * hat) * (1 - hat) + 0.16 * greet)
            turn(-200 * (1 - hat) - 14 * greet + 12 * melt)
            color(magenta)
            shape {-0.12, 0, -0.11, 0.19, 0.11, 0.19, 0.12, 0}
            line {-0.2, 0, 0.2, 0}
            pop()
        end
        if beat > 5.4 and melt < 0.9 then
            color(orange)
            local wave_ = beat > 8.2 and beat < 9.8 and 0.2 * sin(tau * beat * 1.25) or 0
            local ay = ground + 0.9 - 0.62 * melt
            line {-0.22, ay, -0.5, ay + 0.2 - 0.4 * melt}
            line {0.22, ay, 0.48, ay + 0.2 + wave_ - 0.4 * melt}
        end
    end
end}
