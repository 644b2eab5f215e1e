-- Marbles roll down three tracks; a chain of buckets carries them up again.

-- Ends of the tracks; the marble falls from one to the next.
local tracks = {{-0.62, 0.66, 0.48, 0.4}, {0.62, 0.12, -0.5, -0.12}, {-0.66, -0.4, 0.52, -0.66}}
local size = 0.06
local chainX, chainTop, chainBottom = 0.8, 0.78, -0.72

-- Where a marble is and what it does, at moments in beats; between them it follows the laws of falling.
local moments = {
    {0, -0.62, 0.66}, {1.5, 0.48, 0.4}, {1.9, 0.62, 0.12 + 0.02}, {3.4, -0.5, -0.12}, {3.8, -0.64, -0.4 + 0.02},
    {5.3, 0.52, -0.66}, {5.7, chainX, -0.7}, {7.4, chainX, 0.78}, {8, -0.62, 0.66},
}
local function marble(time)
    time = time % 8
    local i = 1
    while moments[i + 1][1] <= time do i = i + 1 end
    local a, b = moments[i], moments[i + 1]
    local t = (time - a[1]) / (b[1] - a[1])
    if i == 7 then return b[2], lerp(a[3], b[3], t) end -- in its bucket
    if i == 8 then return lerp(a[2], b[2], t), lerp(a[3], b[3], t) + 0.12 * 4 * t * (1 - t) end -- thrown over
    local isRolling = i % 2 == 1 and i < 6
    if isRolling then
        local s = 0.35 * t + 0.65 * t * t
        return lerp(a[2], b[2], s), lerp(a[3], b[3], s)
    end
    return lerp(a[2], b[2], t), lerp(a[3], b[3], t * t)
end

return {beats = 2, framesPerBeat = 24, draw = function(beat)
    move(0, -0.06)
    color(azure)
    for i, t in ipairs(tracks) do
        -- A lip stops the marble that falls in.
        local back = i % 2 == 0 and 0.07 or -0.07
        curve {t[1] + back, t[2] + 0.13, t[1] + back, t[2] + 0.04, t[1], t[2], t[1], t[2], t[3], t[4]}
    end
    color(violet)
    line {chainX + size * 1.3, chainBottom, chainX + size * 1.3, chainTop}
    for i = 0, 3 do
        local y = lerp(chainBottom, chainTop + 0.1, (beat / 2 + i) / 4)
        line {chainX + size * 1.3, y - size, chainX - size, y - size, chainX - size * 1.3, y - size * 0.3}
    end
    for i = 0, 3 do
        local x, y = marble(beat + 2 * i)
        color(yellow)
        ball(x, y + size, size)
    end
end}
