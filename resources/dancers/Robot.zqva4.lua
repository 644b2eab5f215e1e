-- Hinges that lock: every move is quick, every pose stands still.
local figure = require "figure"

local poses = {
    {armL = {20, 90, 90, 90}, armR = {20, 90, 90, 90}},
    {armL = {90, 0, 180, 0}, armR = {20, 90, 90, 90}, look = -45},
    {armL = {90, 0, 180, 0}, armR = {90, 0, 0, 0}, look = 45},
    {armL = {90, 0, 0, 0}, armR = {90, 0, 180, 0}, look = 45},
    {armL = {90, 0, 20, 0}, armR = {90, 0, 160, 0}, lean = 14, cock = -14},
    {armL = {70, 90, 70, 90}, armR = {70, 90, 70, 90}, bow = 40, nod = -30},
    {armL = {50, 90, 20, 90}, armR = {110, 90, 130, 90}, twist = 30, look = -30},
    {armL = {110, 90, 130, 90}, armR = {50, 90, 20, 90}, twist = -30, look = 30},
}
local keys = {}
for i, pose in ipairs(poses) do
    for _, moment in ipairs {0.2, 0.95} do
        local key = {i - 1 + moment}
        for name, value in pairs(pose) do key[name] = value end
        keys[#keys + 1] = key
    end
end

return figure.dance(8, keys, {build = {jaw = 1.4}, base = {legL = {9, 0, 0, 0}, legR = {9, 0, 0, 0}}, top = cyan,
    legs = azure, head = cyan, face = false,
    held = function(j)
        -- The lamps of the chest, and the visor.
        local x, y = figure.seen(j.chest, 0)
        color(red)
        shape {x - 0.045, y - 0.03, x + 0.045, y - 0.03, x + 0.045, y + 0.02, x - 0.045, y + 0.02}
        local hx, hy, r = figure.seen(j.head, j.build.head)
        local look = j.face[1] * r * 0.6
        line {max(hx + look - r * 0.6, hx - r * 0.8), hy + r * 0.1, min(hx + look + r * 0.6, hx + r * 0.8),
            hy + r * 0.1}
    end})
