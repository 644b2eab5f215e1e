#pragma once

struct lua_State;

/// Shows scripts what every game may use: texts, the clock, colours, sounds, the renderer and labels.
void addNativeTypes(lua_State* lua);
