-- A ripple runs from one hand through the shoulders to the other, and comes back.
local figure, wardrobe = require "figure", require "wardrobe"

return figure.dance(4, {
    {0, armL = {88, 0, 88, 0}, armR = {88, 0, 88, 0}},
    {0.5, armL = {72, 0, 126, 0}, armR = {88, 0, 88, 0}, look = -30, gaze = -1},
    {1, armL = {116, 0, 62, 0}, armR = {86, 0, 88, 0}, look = -26, gaze = -1, tilt = -3},
    {1.5, armL = {92, 0, 104, 0}, armR = {80, 0, 94, 0}, tilt = -13, lean = 3, look = -10, legL = {10, 40, 16, -80}},
    {2, armL = {84, 0, 88, 0}, armR = {84, 0, 88, 0}, bow = -6, legL = {12, 40, 18, -80}, legR = {12, 40, 18, -80}},
    {2.5, armL = {80, 0, 94, 0}, armR = {92, 0, 104, 0}, tilt = 13, lean = -3, look = 10, legR = {10, 40, 16, -80}},
    {3, armL = {86, 0, 88, 0}, armR = {116, 0, 62, 0}, look = 26, gaze = 1, tilt = 3},
    {3.5, armL = {88, 0, 88, 0}, armR = {72, 0, 126, 0}, look = 30, gaze = 1},
}, {mirrored = true, build = figure.builds.slim, top = cyan, legs = blue, head = white, hat = wardrobe.hat(magenta)})
