-- A ball in a cage that tips over its corner again and again.
local space = require "space"

local half, size, framesPerBeat, steps = 0.46, 0.12, 5, 40
local function tipped(beat)
    local turns = floor(beat / 2)
    return 90 * (turns + ease(0.2, 1.1, beat - 2 * turns))
end

-- The ball obeys gravity inside of turning walls. After some rounds its way repeats with the cage's.
local ways = {}
do
    local x, y, vx, vy = 0, -half + size, 0, 0
    for i = 0, 8 * framesPerBeat * steps * 5 - 1 do
        local beat = i / (framesPerBeat * steps)
        if i % steps == 0 then ways[(i // steps) % (8 * framesPerBeat)] = {x, y} end
        local dt = 1 / (framesPerBeat * steps)
        vy = vy - 5.5 * dt
        x, y = x + vx * dt, y + vy * dt
        local a = math.rad(tipped(beat))
        local spin = (math.rad(tipped(beat + dt)) - a) / dt
        for k = 0, 3 do
            local nx, ny = cos(a + k * math.pi / 2), sin(a + k * math.pi / 2)
            local over = x * nx + y * ny + size - half
            if over > 0 then
                x, y = x - over * nx, y - over * ny
                local wallX, wallY = -spin * y, spin * x
                local speed = (vx - wallX) * nx + (vy - wallY) * ny
                if speed > 0 then
                    vx, vy = vx - 1.55 * speed * nx, vy - 1.55 * speed * ny
                    vx, vy = lerp(vx, wallX, 0.01), lerp(vy, wallY, 0.01)
                end
            end
        end
    end
end

return {beats = 8, framesPerBeat = framesPerBeat, draw = function(beat)
    local view = space.turned(26 + 10 * sin(tau * beat / 8), 16, 0)
    local a = math.rad(tipped(beat))
    local function corner(x, y, z)
        x, y = x * cos(a) - y * sin(a), x * sin(a) + y * cos(a)
        return {space.seen(view(x * half, y * half, z * half))}
    end
    local function edge(p, q) line {p[1], p[2], q[1], q[2]} end
    local function wall(z)
        local c = {corner(-1, -1, z), corner(1, -1, z), corner(1, 1, z), corner(-1, 1, z)}
        ring {c[1][1], c[1][2], c[2][1], c[2][2], c[3][1], c[3][2], c[4][1], c[4][2]}
        return c
    end
    color(blue)
    local back = wall(-1)
    local way = ways[floor(beat * framesPerBeat + 0.5) % (8 * framesPerBeat)]
    local bx, by, bz = view(way[1], way[2], 0)
    local x, y = space.seen(bx, by, bz)
    color(yellow)
    ball(x, y, size)
    curve {x - size * 0.6, y + size * 0.25, x - size * 0.2, y + size * 0.62, x + size * 0.1, y + size * 0.68}
    color(cyan)
    local front = wall(1)
    color(azure)
    for i = 1, 4 do edge(back[i], front[i]) end
end}
