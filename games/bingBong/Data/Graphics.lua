include("Data/Strokes.lua")
