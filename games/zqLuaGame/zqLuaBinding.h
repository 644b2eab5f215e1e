#pragma once

#include <lua.hpp>

#include <cmath>
#include <functional>
#include <string>
#include <tuple>
#include <type_traits>

/// Shows native types to Lua: functions and fields are named once and bound by their pointers, and arguments are
/// converted and checked by their types. A call neither looks up names nor allocates, unless it makes a new object.
namespace zqLua {

/// A native object in a script's hands.
template <class T> struct Object
{
    T* native;
    bool isOwned; ///< a copy that lives as long as the script needs it
};

/// Its address stands for the type.
template <class T> inline char TypeKey = 0;

template <class T> T& objectAt(lua_State* lua, int index)
{
    auto* object = static_cast<Object<T>*>(lua_touserdata(lua, index));
    bool isOfType = false;
    if (object && lua_getmetatable(lua, index)) {
        lua_rawgetp(lua, LUA_REGISTRYINDEX, &TypeKey<T>);
        isOfType = lua_rawequal(lua, -1, -2);
        lua_pop(lua, 2);
    }
    if (!isOfType)
        luaL_argerror(lua, index, "an object of another type is expected");
    return *object->native;
}

/// Numbers with a fraction are rounded.
inline lua_Integer integerAt(lua_State* lua, int index)
{
    int isInteger = 0;
    const lua_Integer value = lua_tointegerx(lua, index, &isInteger);
    return isInteger ? value : std::llround(luaL_checknumber(lua, index));
}

inline std::string textAt(lua_State* lua, int index)
{
    size_t length = 0;
    const char* text = luaL_checklstring(lua, index, &length);
    return {text, length};
}

template <class T> decltype(auto) argument(lua_State* lua, int index)
{
    using Value = std::decay_t<T>;
    if constexpr (std::is_same_v<Value, bool>)
        return bool(lua_toboolean(lua, index));
    else if constexpr (std::is_integral_v<Value>)
        return Value(integerAt(lua, index));
    else if constexpr (std::is_floating_point_v<Value>)
        return Value(luaL_checknumber(lua, index));
    else if constexpr (std::is_same_v<Value, std::string>)
        return textAt(lua, index);
    else if constexpr (std::is_pointer_v<Value>)
        return &objectAt<std::remove_pointer_t<Value>>(lua, index);
    else
        return objectAt<Value>(lua, index);
}

template <class T> void pushObject(lua_State* lua, T* native, bool isOwned)
{
    new (lua_newuserdata(lua, sizeof(Object<T>))) Object<T>{native, isOwned};
    lua_rawgetp(lua, LUA_REGISTRYINDEX, &TypeKey<T>);
    lua_setmetatable(lua, -2);
}

/// Lends a native object that outlives the state. Its script object is made once and kept in the type's metatable.
template <class T> void push(lua_State* lua, T* native)
{
    if (!native) {
        lua_pushnil(lua);
        return;
    }
    lua_rawgetp(lua, LUA_REGISTRYINDEX, &TypeKey<T>);
    if (lua_rawgetp(lua, -1, native) == LUA_TNIL) {
        lua_pop(lua, 1);
        pushObject(lua, native, false);
        lua_pushvalue(lua, -1);
        lua_rawsetp(lua, -3, native);
    }
    lua_remove(lua, -2);
}

template <class T> void push(lua_State* lua, const T& value)
{
    if constexpr (std::is_same_v<T, bool>)
        lua_pushboolean(lua, value);
    else if constexpr (std::is_integral_v<T>)
        lua_pushinteger(lua, lua_Integer(value));
    else if constexpr (std::is_floating_point_v<T>)
        lua_pushnumber(lua, lua_Number(value));
    else if constexpr (std::is_same_v<T, std::string>)
        lua_pushlstring(lua, value.data(), value.size());
    else
        pushObject(lua, new T(value), true);
}

template <class Function> struct Signature;
template <class R, class... A> struct Signature<R (*)(A...)>
{
    using Result = R;
    using Arguments = std::tuple<A...>;
    static constexpr int FirstArgument = 1;
};
template <class Class, class R, class... A> struct Signature<R (Class::*)(A...)> : Signature<R (*)(A...)>
{
    static constexpr int FirstArgument = 2; ///< after the object
};
template <class Class, class R, class... A> struct Signature<R (Class::*)(A...) const> : Signature<R (Class::*)(A...)>
{
};

template <class T, auto function, size_t... I>
decltype(auto) invoke([[maybe_unused]] lua_State* lua, std::index_sequence<I...>)
{
    using Called = Signature<decltype(function)>;
    constexpr int First = Called::FirstArgument;
    if constexpr (std::is_member_function_pointer_v<decltype(function)>)
        return std::invoke(function, objectAt<T>(lua, 1),
            argument<std::tuple_element_t<I, typename Called::Arguments>>(lua, First + int(I))...);
    else
        return function(argument<std::tuple_element_t<I, typename Called::Arguments>>(lua, First + int(I))...);
}

template <class T, auto function> int call(lua_State* lua)
{
    using Called = Signature<decltype(function)>;
    constexpr auto Indices = std::make_index_sequence<std::tuple_size_v<typename Called::Arguments>>();
    if constexpr (std::is_void_v<typename Called::Result>) {
        invoke<T, function>(lua, Indices);
        return 0;
    } else {
        push(lua, invoke<T, function>(lua, Indices));
        return 1;
    }
}

template <class T, class... Arguments, size_t... I>
T* create([[maybe_unused]] lua_State* lua, std::index_sequence<I...>)
{
    return new T(argument<Arguments>(lua, 1 + int(I))...);
}

/// Without arguments the object is an empty one.
template <class T, class... Arguments> int construct(lua_State* lua)
{
    const bool isEmpty = lua_gettop(lua) == 0;
    pushObject(lua, isEmpty ? new T : create<T, Arguments...>(lua, std::index_sequence_for<Arguments...>()), true);
    return 1;
}

template <class T> int destroy(lua_State* lua)
{
    const auto* object = static_cast<Object<T>*>(lua_touserdata(lua, 1));
    if (object->isOwned)
        delete object->native;
    return 0;
}

/// Numbers are read, objects and what pointers point to are lent.
template <class T, auto member> int readField(lua_State* lua)
{
    auto& value = objectAt<T>(lua, 1).*member;
    if constexpr (std::is_class_v<std::decay_t<decltype(value)>>)
        push(lua, &value);
    else
        push(lua, value);
    return 1;
}

template <class T, auto member> int writeField(lua_State* lua)
{
    auto& value = objectAt<T>(lua, 1).*member;
    value = argument<decltype(value)>(lua, 3);
    return 0;
}

/// Lets a type's objects reach their fields. The type's functions and its metatable are on the stack.
void addGetter(lua_State* lua, const char* name, lua_CFunction getter);
void addSetter(lua_State* lua, const char* name, lua_CFunction setter);

/// Builds what scripts see of one native type, as a global table.
template <class T> class Type
{
public:
    Type(lua_State* lua, const char* name)
        : m_lua(lua)
    {
        lua_newtable(lua);
        lua_pushvalue(lua, -1);
        lua_setglobal(lua, name);

        lua_newtable(lua);
        lua_pushvalue(lua, -1);
        lua_rawsetp(lua, LUA_REGISTRYINDEX, &TypeKey<T>);
        lua_pushvalue(lua, -2);
        lua_setfield(lua, -2, "__index");
        lua_pushcfunction(lua, destroy<T>);
        lua_setfield(lua, -2, "__gc");
        lua_pushboolean(lua, false);
        lua_setfield(lua, -2, "__metatable");
    }
    ~Type() { lua_pop(m_lua, 2); }
    Type(const Type&) = delete;
    Type& operator=(const Type&) = delete;

    /// A member function or a static one.
    template <auto pointer> Type& function(const char* name) { return add(name, call<T, pointer>); }

    /// `new`, with these arguments or none.
    template <class... Arguments> Type& constructor() { return add("new", construct<T, Arguments...>); }

    /// A number that scripts read and write, or an object that they reach through this one.
    template <auto member> Type& field(const char* name)
    {
        addGetter(m_lua, name, readField<T, member>);
        if constexpr (std::is_arithmetic_v<std::decay_t<decltype(std::declval<T&>().*member)>>)
            addSetter(m_lua, name, writeField<T, member>);
        return *this;
    }

private:
    Type& add(const char* name, lua_CFunction function)
    {
        lua_pushcfunction(m_lua, function);
        lua_setfield(m_lua, -3, name);
        return *this;
    }

    lua_State* m_lua;
};

} // namespace zqLua
