-- The name of the house, written letter by letter; its V sends three beams up.
local letters = {
    {0.22, {0, 0, 0, 1, 0.5, 1, 0.62, 0.77, 0.5, 0.54, 0, 0.54}, {0.3, 0.54, 0.62, 0}}, {0.26, {0, 0, 0.36, 1, 0.72,
        0}}, {0.26, {0, 1, 0.36, 0, 0.72, 1}},
    {0.2, {0.55, 1, 0, 1, 0, 0, 0.55, 0}, {0, 0.52, 0.44, 0.52}}, {0.19, {0, 1, 0, 0, 0.5, 0}}, {0.08, {0, 0, 0, 1}},
        {0.22, {0, 0, 0, 1, 0.6, 0, 0.6, 1}},
}
local size, room = 0.3, 0.052

return {beats = 8, framesPerBeat = 15, draw = function(beat)
    local width = -room
    for _, letter in ipairs(letters) do width = width + letter[1] + room end
    local x = -width / 2
    for i, letter in ipairs(letters) do
        local come, go = ease(0.25 * i - 0.7, 0.25 * i + 0.2, beat), ease(6 + 0.15 * i, 6.7 + 0.15 * i, beat)
        if come > 0 and go < 1 then
            color(i == 3 and magenta or cyan)
            push()
            -- Each letter falls into its place and leaves upwards.
            move(x, -0.16 + 0.5 * (1 - spring(come)) + 0.9 * go * go)
            scale(size, size * (1 - 0.6 * go))
            for k = 2, #letter do line(letter[k]) end
            pop()
        end
        if i == 3 then
            local burst = ease(2.4, 3, beat) - ease(5.4, 6, beat)
            if burst > 0 then
                for k = -1, 1 do
                    local a = math.rad(90 + (30 + 12 * sin(tau * beat / 2)) * k)
                    color(k == 0 and white or yellow)
                    local cx, cy = x + 0.36 * size, 0.17
                    line {cx + 0.05 * cos(a), cy + 0.05 * sin(a), cx + (0.05 + 0.5 * burst) * cos(a),
                        cy + (0.05 + 0.5 * burst) * sin(a)}
                end
            end
        end
        x = x + letter[1] + room
    end
    local rule = ease(2.2, 3.2, beat) - ease(5.6, 6.4, beat)
    if rule > 0 then
        color(magenta)
        line {-width / 2 * rule, -0.3, width / 2 * rule, -0.3}
    end
end}
