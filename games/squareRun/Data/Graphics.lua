include("Data/Strokes.lua")

Graphics.dwell.closing = 0
