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
