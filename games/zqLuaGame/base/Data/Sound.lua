-- The game's sounds, by number.
Sound = { visualizer = nil }

-- Files that were not asked for yet. The engine gets them in play only: while the scripts load, others use its sounds.
local paths = {}

local function GetEffects(id)
    local effects = Sound.visualizer.m_soundEffects
    if paths[id] then effects:insert(id, paths[id]) end
    paths[id] = nil
    return effects
end

function Sound.init_visualizer(visualizer) Sound.visualizer = visualizer end

-- `subpath` lies below the program's sound folder.
function Sound.Add(id, subpath)
    paths[id] = QString.fromStdString(zqCore.instance():resourceDir():toStdString() .. "/sound/" .. subpath)
end

function Sound.Play(id) GetEffects(id):play(id) end
function Sound.Stop(id) GetEffects(id):stop(id) end
function Sound.SetLoops(id, loops) GetEffects(id):setLoops(id, loops) end

-- A loop as long as something lasts, heard in play only. It may be called in every update; the loop comes back after a
-- pause and ends with the match.
function Sound.Hold(id, is_on) GetEffects(id):hold(id, is_on) end

-- The same, heard in a pause, too.
function Sound.HoldMusic(id, is_on) GetEffects(id):holdMusic(id, is_on) end
