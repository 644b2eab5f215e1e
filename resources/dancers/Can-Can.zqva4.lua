-- Knee, hop, and a kick above the head.
local figure, wardrobe = require "figure", require "wardrobe"

local hands = {armL = {66, 10, 40, 130}, armR = {66, 10, 40, 130}}
return figure.dance(2, {
    {0, legL = {10, 50, 14, -80}, legR = {10, 50, 14, -80}, bow = 8},
    {0.35, legL = {3, 0, 0, 0}, legR = {84, 66, 14, -60}, lift = 0.05, lean = -3},
    {0.72, legL = {9, 50, 14, -80}, legR = {40, 60, 26, -80}, bow = 6},
    {1, legL = {12, 50, 18, -80}, legR = {14, 40, 20, -80}, bow = 8},
    {1.42, legL = {3, 0, 0, 0}, legR = {146, 34, 150, 30}, lift = 0.06, lean = -10, bow = -8, cock = 8,
        open = 0.9, smile = 1},
    {1.75, legL = {8, 50, 12, -80}, legR = {62, 50, 50, 40}, lean = -4, bow = 2},
}, {mirrored = true, build = figure.builds.slim, base = hands, top = red, legs = white, head = yellow,
    hair = wardrobe.bun(yellow), skirt = wardrobe.skirt(magenta, 0.27, 0.24)})
