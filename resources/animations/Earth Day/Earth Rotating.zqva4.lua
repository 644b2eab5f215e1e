-- The earth turns once while the moon goes round it.
local space = require "space"

-- Coasts as longitude, latitude.
local coasts = {
    {-17, 15, -16, 21, -10, 30, -6, 35, 10, 37, 11, 33, 20, 31, 25, 32, 32, 31, 37, 22, 43, 12, 51, 12, 47, 4, 40, -5,
        40, -15,
        35, -20, 33, -27, 27, -34, 19, -35, 15, -27, 12, -17, 13, -8, 9, 0, 9, 4, 4, 6, -5, 5, -12, 7},
    {-9, 37, -9, 43, -2, 44, -4, 48, 3, 51, 9, 55, 6, 60, 13, 67, 25, 71, 41, 67, 60, 69, 72, 73, 100, 77, 115, 74,
        150, 71,
        179, 68, 165, 60, 160, 53, 155, 59, 138, 54, 130, 43, 127, 36, 121, 39, 122, 31, 117, 24, 108, 21, 109, 12,
            104, 9,
        100, 13, 103, 2, 97, 17, 90, 22, 80, 14, 78, 8, 73, 19, 67, 25, 57, 25, 52, 16, 44, 13, 35, 28, 36, 36, 27,
            37, 23, 38,
        14, 45, 17, 40, 10, 44, 3, 43, -1, 37},
    {-168, 66, -156, 71, -128, 70, -95, 69, -94, 60, -82, 54, -78, 62, -70, 61, -56, 52, -66, 44, -76, 36, -81, 31,
        -80, 25,
        -84, 30, -97, 27, -96, 19, -88, 21, -84, 11, -79, 8, -95, 16, -106, 21, -113, 31, -118, 34, -124, 41, -125, 49,
        -135, 58, -150, 60, -162, 55, -164, 61},
    {-77, 8, -72, 12, -62, 10, -50, 1, -35, -6, -39, -16, -42, -23, -48, -27, -57, -37, -65, -42, -68, -54, -74, -50,
        -73, -37,
        -70, -20, -76, -14, -81, -5, -79, 2},
    {114, -22, 122, -18, 130, -12, 137, -12, 140, -17, 142, -11, 146, -19, 153, -27, 150, -37, 141, -38, 131, -32,
        116, -35},
    {-45, 60, -54, 67, -58, 75, -70, 78, -45, 83, -22, 81, -21, 73, -38, 66},
}
local radius = 0.6

local function globePoint(longitude, latitude, place)
    local a, b = math.rad(longitude), math.rad(latitude)
    return place(sin(a) * cos(b), sin(b), cos(a) * cos(b))
end

-- A coast as far as it lies on the near side.
local function drawCoast(coast, place)
    local run = {}
    local function finish()
        if #run > 2 then curve(run) end
        run = {}
    end
    for i = 1, #coast + 1, 2 do
        local k = (i - 1) % #coast + 1
        local x, y, z = globePoint(coast[k], coast[k + 1], place)
        if z > 0.04 then
            run[#run + 1], run[#run + 2] = x * radius, y * radius
        else
            finish()
        end
    end
    finish()
end

local function drawMoon(angle, isBehind)
    local x, z = 0.84 * sin(angle), 0.84 * cos(angle)
    if (z < 0) ~= isBehind then return end
    local size = 0.085 * (1 + 0.25 * z)
    color(yellow)
    ball(x, 0.28 * x - 0.1 * z, size)
    circle(x + size * 0.25, 0.28 * x - 0.1 * z + size * 0.2, size * 0.25)
end

return {beats = 16, framesPerBeat = 15, draw = function(beat)
    local place = space.turned(360 * beat / 16 + 165, 18, -12)
    local moon = tau * beat / 16 - 0.8
    drawMoon(moon, true)
    color(azure)
    ball(0, 0, radius)
    color(green)
    for _, coast in ipairs(coasts) do drawCoast(coast, place) end
    drawMoon(moon, false)
end}
