-- Remembers what the engine told it.
calls = ""

include("Data/marked.lua")
include("Data/broken.lua")

for _, name in ipairs { "InitVis", "OnReset", "OnStart", "OnStop", "OnKeyLeft", "OnKeyRight" } do
    _G[name] = function(visualizer, pressed)
        assert(visualizer.m_soundEffects)
        calls = calls .. name .. (pressed == nil and "" or pressed and "+" or "-") .. " "
    end
end

function OnDraw() error("no picture") end
