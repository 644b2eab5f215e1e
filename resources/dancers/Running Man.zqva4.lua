-- Runs on the spot: one knee comes up while the other foot slides back.
local figure, wardrobe = require "figure", require "wardrobe"

return figure.dance(1, {
    {0, legR = {24, 90, 6, -90}, legL = {24, -90, 40, -90}, armR = {50, -90, 60, 90}, armL = {50, 90, 130, 90},
        bow = 12},
    {0.3, legR = {14, 90, 10, -90}, legL = {10, -90, 70, -90}, armR = {40, -90, 70, 90}, armL = {40, 90, 120, 90},
        bow = 8},
    {0.65, legR = {12, -90, 22, -90}, legL = {82, 90, 8, -90}, armR = {46, 90, 130, 90}, armL = {50, -90, 56, 90},
        bow = 4, lift = 0.03},
}, {mirrored = true, facing = 58, isSliding = true, build = figure.builds.strong, top = orange,
    legs = cyan, head = yellow, hat = wardrobe.cap(red, true)})
