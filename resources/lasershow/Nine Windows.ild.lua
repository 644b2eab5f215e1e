-- A house at night. Each window is lit only while its neighbour plays: they disturb each other, the fuse blows, and in
-- the dark they find one groove.
local song = require "song"

local Wide, High = 0.27, 0.25 -- half a window
local windows = { -- row by row, from the roof
    {voice = "brass", tone = yellow}, {voice = "lead", tone = pink}, {voice = "guitar", tone = red},
    {voice = "keys", tone = azure}, {voice = "clap", tone = violet}, {voice = "marimba", tone = orange},
    {voice = "bass", tone = cyan}, {voice = "kick", tone = magenta}, {voice = "hat", tone = lime},
}
for i, window in ipairs(windows) do
    window.x, window.y = 0.58 * ((i - 1) % 3 - 1), 0.45 - 0.55 * ((i - 1) // 3)
end

-- Who lives there. `hit` is 1 when the instrument sounds, then fades; a window reaches from -1 to 1.
local people = {}
local function head(x, y, size) circle(x, y, size or 0.2) end
local function strings(hit, neck, fist)
    head(-0.2 + 0.1 * hit, 0.42 - 0.12 * hit)
    line {-0.42, -1, -0.3, 0.12, 0.1, -0.34 + 0.14 * hit}
    line {-0.62, -0.5, -0.4, -0.22, neck, fist}
end
function people.bass(hit) strings(hit, 0.85, 0.3 + 0.15 * hit) end
function people.guitar(hit) -- he jumps
    push() move(0, 0.18 * hit) strings(hit, 0.8, 0.75) pop()
end
function people.kick(hit)
    head(-0.2, 0.45 - 0.1 * hit)
    line {-0.2, 0.2, 0.25, -0.1, 0.5, lerp(0.5, -0.25, hit)}
    circle(0.15, -0.6, 0.5 + 0.1 * hit, 0.3 + 0.06 * hit)
end
function people.keys(hit)
    head(-0.1, 0.5 - 0.1 * hit)
    line {-0.45, -0.2 - 0.1 * hit, -0.1, 0.25, 0.3, -0.2 - 0.1 * hit}
    line {-0.85, -0.34, 0.85, -0.34, 0.85, -0.6, -0.85, -0.6}
end
function people.brass(hit)
    head(-0.5, 0.2, 0.22)
    line {-0.3, 0.15, 0.3, 0.2 + 0.1 * hit, 0.7, 0.5 + 0.2 * hit, 0.78, -0.05, 0.3, 0.12 + 0.1 * hit}
    line {-0.55, -1, -0.5, -0.05, 0.05, 0.12}
end
function people.lead(hit) -- she sings
    circle(0, 0.15, 0.5, 0.56)
    circle(0, -0.08, 0.1 + 0.14 * hit, 0.06 + 0.22 * hit)
    line {-0.3, 0.4, -0.12, 0.34 + 0.08 * hit}
    line {0.12, 0.34 + 0.08 * hit, 0.3, 0.4}
end
function people.clap(hit) -- she knocks at the ceiling with her broom
    head(-0.3, 0.1)
    head(-0.3, 0.38, 0.09)
    line {-0.4, -1, -0.3, -0.12, 0.2, -0.1 + 0.2 * hit}
    line {0.2, -0.9 + 0.35 * hit, 0.2, 0.55 + 0.35 * hit, -0.05, 0.62 + 0.35 * hit, 0.45, 0.62 + 0.35 * hit}
end
function people.marimba(hit) -- his pots sound, too
    head(-0.3, 0.48)
    line {-0.5, 0.68, -0.42, 0.95, -0.18, 0.95, -0.1, 0.68}
    line {-0.3, 0.26, 0.05, 0, 0.4, lerp(0.4, -0.2, hit)}
    line {-0.2, -0.28, -0.1, -0.75, 0.7, -0.75, 0.8, -0.28, -0.2, -0.28}
end
function people.hat(hit, isDark) -- the cat on its sill
    if not isDark then
        curve {-0.35, -1, -0.35, -1, -0.4, -0.3, -0.25, 0.1, -0.32, 0.55, -0.32, 0.55, -0.12, 0.38, 0.12, 0.38, 0.32,
            0.55, 0.32, 0.55, 0.25, 0.1, 0.4, -0.3, 0.35, -1, 0.35, -1, 0.75, -0.8, 0.8 - 0.3 * hit, -0.1 + 0.3 * hit}
    end
    for side = -1, 1, 2 do line {side * 0.11, 0.14, side * 0.11, 0.26} end
end

local function live(window, hit, isDark, room)
    room = room or window
    push()
    move(room.x, room.y)
    scale(Wide * 0.9, High * 0.9)
    color(mix(window.tone, white, 0.6 * hit))
    people[window.voice](hit, isDark)
    pop()
end

-- A window's light goes out soon after its last note.
local function isLit(voice)
    local _, sounds = song.key(voice)
    return sounds or song.since(voice) < 0.7
end

-- From the left wall to the right one, with a chimney.
local function roof(lift)
    return -0.87, 0.725, -0.6, 0.8, -0.6, 0.96 + lift, -0.42, 0.96 + lift, -0.42, 0.85, 0, 0.96, 0.87, 0.725
end
-- The walls between the windows, in two strokes. `lean` tells how far they stand aside at a height.
local function walls(lean)
    local up, across = {}, {}
    for i = 0, 3 do
        local x, y = 0.58 * (i - 1.5), 0.725 - 0.55 * i
        local first, last = i % 2 == 0 and -1 or 1, i % 2 == 0 and 1 or -1
        for step = 0, 3 do
            local wall = lerp(first, last, step / 3) * 0.825 - 0.1
            up[#up + 1], up[#up + 2] = x + lean(wall), wall
        end
        across[#across + 1], across[#across + 2] = first * 0.87 + lean(y), y
        across[#across + 1], across[#across + 2] = last * 0.87 + lean(y), y
    end
    line(up)
    line(across)
end
local function frame(window, tone)
    color(tone)
    ring {window.x - Wide, window.y - High, window.x - Wide, window.y + High, window.x + Wide, window.y + High,
        window.x + Wide, window.y - High}
end

local function awake()
    for _, window in ipairs(windows) do
        if isLit(window.voice) then
            frame(window, window.tone)
            live(window, song.pulse(window.voice, 0.3))
        end
    end
end

local function house()
    local points = {-0.87, -0.925, roof(0)}
    points[#points + 1], points[#points + 2] = 0.87, -0.925
    color(blue)
    line(points)
    awake()
end
-- While few are awake, one sees the others' dark windows, too.
local function asleep()
    color(mix(0, blue, 0.45))
    walls(function() return 0 end)
    color(blue)
    line {roof(0)}
    awake()
end

-- They wake each other: who plays shakes the others' walls.
local function quarrel(beat)
    push()
    local shake = 0.03 * beat / 20
    move(shake * sin(37 * beat), shake * sin(29 * beat))
    house()
    pop()
end

-- Sparks on the roof, then nothing but two eyes.
local function fuse(beat)
    if beat < 0.8 then
        color(mix(white, yellow, beat))
        for i = 0, 6 do
            local a, near, far = tau * i / 7, 0.1 + 0.6 * beat, 0.25 + 0.9 * beat
            line {near * cos(a), near * sin(a), far * cos(a), far * sin(a)}
        end
    elseif beat > 1.2 then
        live(windows[9], 0, true)
    end
end

-- All windows at once. The house itself dances to it, another way with every four bars; at last all visit each other.
local function groove(beat)
    local kick, clap = song.pulse("kick", 0.35), song.pulse("clap", 0.3)
    local dance = floor(beat / 16)
    local side = song.count("clap") % 2 * 2 - 1
    local squash = 0.05 * kick
    scale(0.97 * (1 + squash) - 0.03, 0.97 * (1 - squash) - 0.03)
    if dance == 1 then turn(3 * side * clap) end
    local shade = song.count("lead") * 0.07
    local function lean(y) return dance == 2 and 0.05 * side * clap * sin(3 * y) or 0 end
    color(hue(shade), -1, 0, hue(shade + 0.3), 1, 0)
    walls(lean)
    line {roof(0.05 * kick)}
    local guests = dance == 2 and floor(beat / 2) or 0
    for i, window in ipairs(windows) do
        local room = windows[(i - 1 + guests) % #windows + 1]
        push()
        move(lean(room.y), 0)
        live(window, song.pulse(window.voice, 0.3), false, room)
        pop()
    end
end

local function sleep(beat)
    if beat >= 8 then
        if beat < 9.5 then live(windows[9], 0, beat % 1 > 0.2) end -- it winks
        return
    end
    house()
end

return song.show {night = asleep, first = asleep, quarrel = quarrel, fuse = fuse, find = house, groove = groove,
    sleep = sleep}
