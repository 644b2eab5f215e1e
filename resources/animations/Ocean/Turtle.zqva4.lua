-- A small turtle races round its mother, grows tired, and rides on her back until it has slept enough.

local Mother = {skin = lime, shell = green, plates = cyan}
local Child = {skin = yellow, shell = orange}

-- `stroke` is 1 with the flippers in front and -1 when they have pushed.
local function turtle(colors, stroke)
    for _, side in ipairs {-1, 1} do
        color(colors.skin)
        push()
        scale(1, side)
        push()
        move(0.2, 0.2)
        turn(28 * stroke + 8)
        blob {-0.04, 0, 0.06, 0.16, -0.08, 0.4, -0.28, 0.52, -0.28, 0.52, -0.2, 0.3, -0.14, 0.05}
        pop()
        push()
        move(-0.34, 0.16)
        turn(-16 * stroke + 10)
        blob {0.02, 0, -0.06, 0.12, -0.2, 0.17, -0.2, 0.17, -0.14, 0.02}
        pop()
        pop()
    end
    color(colors.skin)
    blob {0.33, -0.07, 0.46, -0.1, 0.58, -0.05, 0.62, 0, 0.58, 0.05, 0.46, 0.1, 0.33, 0.07}
    dot(0.53, 0.045, 4)
    dot(0.53, -0.045, 4)
    color(colors.shell)
    blob {0.37, 0, 0.28, 0.2, 0.03, 0.28, -0.25, 0.2, -0.45, 0.03, -0.45, 0.03, -0.45, -0.03, -0.45, -0.03, -0.25,
        -0.2, 0.03, -0.28, 0.28, -0.2}
    if colors.plates then color(colors.plates) end
    ring {0.16, 0, 0.08, 0.12, -0.08, 0.12, -0.16, 0, -0.08, -0.12, 0.08, -0.12}
    if not colors.plates then return end
    for _, p in ipairs {{0.16, 0, 0.34, 0}, {0.08, 0.12, 0.15, 0.25}, {-0.08, 0.12, -0.14, 0.24}, {-0.16, 0, -0.4, 0},
        {-0.08, -0.12, -0.14, -0.24}, {0.08, -0.12, 0.15, -0.25}} do
        line(p)
    end
end

local Tired, Asleep, Awake = 8.5, 10.5, 15 -- beats

-- Where the child is, and which way it looks; its rounds begin and end on the shell.
local function race(beat)
    local a = tau * (1.75 * ease(-1.5, Asleep, beat) - 0.3)
    local away = 0.7 * (1 - ease(Tired, Asleep, beat)) * ease(-1, 0.8, beat)
    return away * cos(a), away * sin(a), math.deg(a) + 90
end

return {beats = 16, framesPerBeat = 24, draw = function(beat)
    -- A quick stroke down, a slow way back.
    local function rowing(period)
        local a = tau * beat / period
        return sin(a + 0.55 * sin(a))
    end
    push()
    move(0.05 + 0.03 * cos(tau * beat / 4), 0.03 * rowing(4))
    turn(5 * sin(tau * beat / 8))
    push()
    scale(0.8)
    turtle(Mother, rowing(4))
    pop()
    local x, y, heading = race(beat >= Awake and beat - 16 or beat)
    local sleep = ease(Tired, Asleep, beat) - ease(Awake - 0.5, Awake, beat)
    push()
    move(x, y)
    turn(lerp(heading, 360 * floor(heading / 360 + 0.5), sleep))
    scale(0.34)
    coverBall(0, 0, 0.7 * sleep, 0.62 * sleep) -- or her plates would tangle with it
    turtle(Child, lerp(rowing(beat < 6 and 0.5 or 1), -0.7, sleep))
    pop()
    pop()
    if sleep > 0.9 then -- it snores
        color(white)
        local t = beat % 1
        push() move(0.2 + 0.25 * t, 0.2 + 0.5 * t) scale(0.05 + 0.06 * t)
        line {-1, 1, 1, 1, -1, -1, 1, -1}
        pop()
    end
end}
