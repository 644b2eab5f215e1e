-- A show that follows its song: scene by scene, note by note. README.md explains it.

local M = {}
local now = 0

-- The last note of a voice that has begun, and its number.
local function last(voice)
    local notes = moments.notes[voice]
    if not notes then error("the song has no voice " .. voice, 3) end
    local low, high = 0, #notes
    while low < high do
        local middle = (low + high + 1) // 2
        if notes[middle][1] <= now + 1e-6 then low = middle else high = middle - 1 end
    end
    return notes[low], low
end

-- Beats since the voice played its last note; a great number before the first.
function M.since(voice)
    local note = last(voice)
    return note and now - note[1] or 1e9
end

-- 1 when the voice strikes, then fading; a third is left after `beats`.
function M.pulse(voice, beats)
    return math.exp(-M.since(voice) / (beats or 0.25))
end

-- How many notes the voice has played: for what changes with each.
function M.count(voice)
    local _, number = last(voice)
    return number
end

-- The key that the voice plays or played last (69 is A4), and whether it still sounds.
function M.key(voice)
    local note = last(voice)
    if not note then return nil, false end
    return note[3], now < note[1] + note[2]
end

-- The notes of a voice that begin in a span of beats from now, as {beats from now, length, key, ...}.
function M.notes(voice, from, to)
    local found = {}
    for _, note in ipairs(moments.notes[voice] or error("the song has no voice " .. voice, 2)) do
        local away = note[1] - now
        if away >= from and away < to then found[#found + 1] = {away, table.unpack(note, 2)} end
    end
    return found
end

-- The whole show. Each section of the song has its scene under the section's name: a function of the beats since the
-- section began, the part of it that has passed, and which time it is played; or {draw = function, early = beats,
-- late = beats} for one that comes before its section or stays after it.
function M.show(scenes)
    local acts, rounds = {}, {}
    for _, section in ipairs(moments.sections) do
        local scene = scenes[section.name] or error("no scene for the section " .. section.name, 2)
        if type(scene) == "function" then scene = {draw = scene} end
        rounds[section.name] = (rounds[section.name] or 0) + 1
        acts[#acts + 1] = {scene.draw, section, rounds[section.name], scene.early or 0, scene.late or 0}
    end
    return {
        beats = moments.beats,
        bpm = moments.tempo,
        framesPerBeat = 3600 / moments.tempo, -- the player shows 60 frames a second
        draw = function(beat)
            now = beat
            for _, act in ipairs(acts) do
                local draw, section, round, early, late = table.unpack(act)
                local passed = beat - section.beat
                if passed >= -early - 1e-6 and passed < section.beats + late - 1e-6 then
                    push()
                    draw(passed, passed / section.beats, round)
                    pop()
                end
            end
        end
    }
end

return M
