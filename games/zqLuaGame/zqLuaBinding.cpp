#include "zqLuaBinding.h"

namespace zqLua {

/// Upvalues of the metamethods below.
static const int Accessors = lua_upvalueindex(1);
static const int Functions = lua_upvalueindex(2);

/// __index of types with fields: (object, name).
static int findMember(lua_State* lua)
{
    lua_pushvalue(lua, 2);
    if (lua_rawget(lua, Accessors) != LUA_TNIL)
        return lua_tocfunction(lua, -1)(lua);
    lua_pushvalue(lua, 2);
    lua_rawget(lua, Functions);
    return 1;
}

/// __newindex of types with fields: (object, name, value).
static int assignMember(lua_State* lua)
{
    lua_pushvalue(lua, 2);
    if (lua_rawget(lua, Accessors) == LUA_TNIL)
        return luaL_error(lua, "there is no field '%s' to write", luaL_tolstring(lua, 2, nullptr));
    return lua_tocfunction(lua, -1)(lua);
}

/// The accessors of an event lie in the metatable; the first one makes room for them.
static void addAccessor(
    lua_State* lua, const char* event, lua_CFunction metamethod, const char* name, lua_CFunction accessor)
{
    const std::string list = std::string(event) + " accessors";
    if (!luaL_getsubtable(lua, -1, list.c_str())) {
        lua_pushvalue(lua, -1);
        lua_pushvalue(lua, -4);
        lua_pushcclosure(lua, metamethod, 2);
        lua_setfield(lua, -3, event);
    }
    lua_pushcfunction(lua, accessor);
    lua_setfield(lua, -2, name);
    lua_pop(lua, 1);
}

void addGetter(lua_State* lua, const char* name, lua_CFunction getter)
{
    addAccessor(lua, "__index", findMember, name, getter);
}

void addSetter(lua_State* lua, const char* name, lua_CFunction setter)
{
    addAccessor(lua, "__newindex", assignMember, name, setter);
}

} // namespace zqLua
