include("Data/GameLoop.lua")

GameLoop { OnKeyLeft = "LeftKeyPress", OnKeyRight = "RightKeyPress" }
