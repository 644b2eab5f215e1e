-- The engine, for scripts that are not handed it.
Core = { visualizer = nil }
