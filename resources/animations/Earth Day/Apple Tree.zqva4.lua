-- A year of an apple tree: blossom, fruit, red leaves that fall, and bare branches.

-- Places of the crown where leaves, blossoms and apples grow, and when each apple drops.
local twigs = {{-0.46, 0.22}, {-0.3, 0.47}, {-0.02, 0.6}, {0.27, 0.5}, {0.46, 0.25}, {-0.16, 0.27}, {0.15, 0.26}}

return {beats = 16, framesPerBeat = 15, draw = function(beat)
    local wind = sin(tau * beat / 4) + 0.4 * sin(tau * beat / 2)
    color(yellow)
    local day = beat / 16
    local sunX, sunY = 0.78 * cos(tau * day + 0.6), 0.5 + 0.3 * sin(tau * day + 0.6)
    circle(sunX, sunY, 0.09)

    color(orange)
    -- Trunk and branches.
    curve {-0.13, -0.8, -0.07, -0.5, -0.08, -0.2, -0.46 + 0.01 * wind, 0.2}
    curve {0.14, -0.8, 0.07, -0.5, 0.09, -0.18, 0.46 + 0.01 * wind, 0.22}
    curve {-0.27 + 0.01 * wind, 0.44, -0.13, 0.1, 0, -0.08, 0, -0.08, 0.12, 0.12, 0.26 + 0.01 * wind, 0.46}
    curve {0, -0.08, -0.01, 0.3, 0.01 * wind, 0.56}

    -- The crown grows in spring, turns in autumn and thins out.
    local grown = ease(1.5, 4.5, beat) - ease(11.5, 13.5, beat)
    if grown > 0.02 then
        color(mix(lime, orange, ease(8.5, 11, beat)))
        local crown = {}
        for i = 0, 15 do
            local a = tau * i / 16
            local r = (i % 2 == 0 and 0.97 or 0.82) * grown
            crown[#crown + 1] = 0.02 * wind * sin(a) + 0.72 * r * cos(a) + 0.015 * sin(tau * beat / 2 + i)
            crown[#crown + 1] = 0.3 + 0.5 * r * sin(a) + 0.01 * sin(tau * beat / 2 + 2 * i)
        end
        blob(crown)
    end

    for i, twig in ipairs(twigs) do
        local x, y = twig[1] + 0.015 * wind, twig[2]
        local blossom = ease(1.2 + 0.15 * i, 2.4 + 0.15 * i, beat) - ease(4.4 + 0.15 * i, 5.4 + 0.15 * i, beat)
        if blossom > 0.05 then
            color(pink)
            local flower = {}
            for k = 0, 9 do
                local r = (k % 2 == 0 and 0.065 or 0.028) * blossom
                flower[#flower + 1], flower[#flower + 2] = x + r * cos(tau * k / 10 + 0.3),
                    y + r * sin(tau * k / 10 + 0.3)
            end
            blob(flower)
        end
        local apple = ease(5 + 0.15 * i, 7 + 0.15 * i, beat)
        local drop = beat - 9 - 0.33 * i
        local ground = -0.76
        if apple > 0.05 and beat < 13 then
            local fall = drop > 0 and min(1.6 * drop * drop, y - ground) or 0
            local bounce = drop > 0 and fall >= y - ground and 0.09 * abs(sin(5 * drop)) * math.exp(-2.4 * drop + 1.6) or 0
            local vanish = 1 - ease(12, 12.9, beat)
            color(red)
            ball(x, y - fall + bounce, 0.05 * apple * vanish)
        end
    end

    -- Leaves sail down in autumn.
    color(orange)
    for i = 1, 6 do
        local t = (beat - 10.4 - 0.4 * i) / 3
        if t > 0 and t < 1 then
            push()
            move(-0.66 + 0.22 * i + 0.12 * sin(7 * t + i), 0.25 - t)
            turn(60 * sin(7 * t + i + 1.5))
            blob {-0.06, 0, -0.06, 0, 0, 0.025, 0.06, 0, 0.06, 0, 0, -0.025}
            pop()
        end
    end
    color(green)
    curve {-1, -0.84, -0.4, -0.79, 0.4, -0.79, 1, -0.84}
end}
