-- Loads until somebody opens the other end.
io.open(os.getenv("GATE")):close()
include("game.lua")
