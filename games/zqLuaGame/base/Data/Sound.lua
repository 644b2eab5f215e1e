-- The game's sounds, by number.
Sound = { visualizer = nil }

function Sound.init_visualizer(visualizer) Sound.visualizer = visualizer end

-- `subpath` lies below the program's sound folder.
function Sound.Add(id, subpath)
    local path = zqCore.instance():resourceDir():toStdString() .. "/sound/" .. subpath
    Sound.visualizer.m_soundEffects:insert(id, QString.fromStdString(path))
end

function Sound.Play(id) Sound.visualizer.m_soundEffects:play(id) end
function Sound.Stop(id) Sound.visualizer.m_soundEffects:stop(id) end
function Sound.SetLoops(id, loops) Sound.visualizer.m_soundEffects:setLoops(id, loops) end

-- A loop as long as something lasts, heard in play only. It may be called in every update; the loop comes back after a
-- pause and ends with the match.
function Sound.Hold(id, is_on) Sound.visualizer.m_soundEffects:hold(id, is_on) end
