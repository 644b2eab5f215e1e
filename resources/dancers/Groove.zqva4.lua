-- Two steps to either side, with the weight in the knees and the fists at the chest.
local figure, wardrobe = require "figure", require "wardrobe"

return figure.dance(4, {
    {0, legL = {14, 40, 20, -80}, legR = {14, 40, 20, -80}, armL = {46, 50, 128, 110}, armR = {46, -20, 100, 60},
        bow = 12, lean = 6, tilt = 7, smile = 1},
    {0.5, legL = {34, 10, 14, 0}, legR = {6, 20, 2, -90}, armL = {62, 0, 110, 60}, armR = {62, 10, 120, 90},
        lean = -4, bow = 2},
    {1, legL = {30, 40, 32, -60}, legR = {26, 20, 26, -50}, armL = {40, -30, 92, 50}, armR = {52, 60, 134, 120},
        bow = 14, lean = -14, tilt = -10, cock = -10, open = 0.6, smile = 1},
    {1.5, legL = {6, 0, 0, 0}, legR = {22, 80, 40, -90}, armL = {56, 0, 120, 70}, armR = {56, 10, 120, 90}, lean = -7},
    {2, legL = {18, 60, 28, -90}, legR = {18, 60, 28, -90}, armL = {70, 50, 150, 90}, armR = {40, -40, 70, 50},
        bow = 12, tilt = 9, twist = 14},
    {2.5, legL = {6, 0, 2, -90}, legR = {8, 0, 2, -90}, armL = {50, 20, 100, 90}, armR = {50, 10, 100, 80}, bow = 2},
    {3, legL = {20, 60, 30, -90}, legR = {20, 60, 30, -90}, armL = {40, -40, 70, 50}, armR = {70, 50, 150, 90},
        bow = 12, tilt = -9, twist = -14},
    {3.5, legL = {6, 0, 2, -90}, legR = {8, 0, 2, -90}, armL = {50, 10, 100, 80}, armR = {50, 20, 100, 90}, bow = 2},
}, {mirrored = true, build = figure.builds.round, top = cyan, legs = azure, head = yellow, hat = wardrobe.cap(magenta)})
