include("Data/GameLoop.lua")
