-- A walk with swing, once past the audience.
local figure, wardrobe = require "figure", require "wardrobe"

return figure.dance(1, {
    {0, legR = {27, 90, 20, 90}, legL = {22, -90, 34, -90}, armR = {24, -90, 14, -70}, armL = {26, 90, 44, 90},
        twist = 12, tilt = 4},
    {0.16, legR = {25, 90, 2, -90}, legL = {14, -90, 52, -90}, armR = {24, -90, 14, -70}, armL = {26, 90, 44, 90},
        twist = 10},
    {0.5, legR = {3, 90, 5, -90}, legL = {20, 90, 48, -90}, armR = {4, 0, 14, 90}, armL = {6, 0, 22, 90}, tilt = -3},
    {0.78, legR = {12, -90, 14, -90}, legL = {34, 90, 6, -90}, armR = {16, 90, 32, 90}, armL = {16, -90, 10, 0},
        twist = -8},
}, {mirrored = true, facing = 62, base = {bow = -3}, isSliding = true, build = figure.builds.slim,
    top = magenta, legs = pink, head = yellow, hair = wardrobe.longHair(orange), skirt = wardrobe.skirt(magenta, 0.22,
        0.13)})
