#include "zqLuaGameVisualizer.h"

#include "zqLuaBinding.h"
#include "zqLuaTypes.h"
#include "zqRendererOpenlase.h"

#include <QDebug>
#include <QFile>
#include <QMetaEnum>

zqLuaGameVisualizer::zqLuaGameVisualizer(const QString& name, const QString& folder, const QString& scriptName)
    : m_name(name)
    , m_folder(folder)
    , m_scriptName(scriptName)
{
}

zqLuaGameVisualizer::~zqLuaGameVisualizer() = default;

void zqLuaGameVisualizer::Closer::operator()(lua_State* lua) const
{
    lua_close(lua);
}

void zqLuaGameVisualizer::prepare()
{
    if (!m_loading.valid())
        m_loading = std::async(std::launch::async, &zqLuaGameVisualizer::load, this);
}

/// Without the lock until the end, or the window and the beam would wait after all.
void zqLuaGameVisualizer::load()
{
    m_lua.reset(luaL_newstate());
    lua_State* lua = m_lua.get();
    luaL_openlibs(lua);
    lua_register(lua, "log", log);
    lua_pushlightuserdata(lua, this);
    lua_pushcclosure(lua, include, 1);
    lua_setglobal(lua, "include");
    addNativeTypes(lua);
    // Scripts never use this name: they get the engine with every call.
    zqLua::Type<zqLuaGameVisualizer>(lua, "zqBingBongVisualizer")
        .field<&zqLuaGameVisualizer::m_renderer>("m_renderer")
        .field<&zqLuaGameVisualizer::m_soundEffects>("m_soundEffects")
        .function<&zqLuaGameVisualizer::readResourceFile>("readResourceFile");

    const std::string script = m_scriptName.toStdString();
    if (run(readResourceFile(script), script))
        callLuaFunction("InitVis");
    else
        m_lua.reset();

    const Lock lock(this);
    for (const std::string& event : std::exchange(m_untold, {}))
        callLuaFunction(event);
    m_isLoaded = true; // last: who sees it may call the script at once
}

void zqLuaGameVisualizer::tell(const std::string& event)
{
    if (m_isLoaded)
        callLuaFunction(event);
    else if (m_loading.valid())
        m_untold.push_back(event);
}

std::string zqLuaGameVisualizer::readResourceFile(const std::string& name) const
{
    const QString relativePath = QString::fromStdString(name);
    QFile file(":/base/" + relativePath);
    if (!file.exists())
        file.setFileName(":/" + m_folder + "/" + relativePath);
    if (!file.open(QIODevice::ReadOnly)) {
        qWarning() << "Can't open" << file.fileName();
        return {};
    }
    // Up to the first zero byte. Decoding drops the byte order mark, which the interpreter doesn't accept.
    return QString::fromUtf8(file.readAll().constData()).toStdString();
}

int zqLuaGameVisualizer::log(lua_State* lua)
{
    qDebug("%s", luaL_checkstring(lua, 1));
    return 0;
}

int zqLuaGameVisualizer::include(lua_State* lua)
{
    auto* game = static_cast<zqLuaGameVisualizer*>(lua_touserdata(lua, lua_upvalueindex(1)));
    const std::string name = zqLua::textAt(lua, 1);
    game->run(game->readResourceFile(name), name);
    return 0;
}

bool zqLuaGameVisualizer::run(const std::string& text, const std::string& name)
{
    lua_State* lua = m_lua.get();
    const int base = lua_gettop(lua);
    QString fault;
    if (luaL_loadbuffer(lua, text.data(), text.size(), ("@" + name).c_str()) == LUA_OK)
        fault = call(base);
    else
        fault = lua_tostring(lua, -1);
    lua_settop(lua, base);
    if (!fault.isEmpty())
        warn(name, fault);
    return fault.isEmpty();
}

static int addTraceback(lua_State* lua)
{
    luaL_traceback(lua, lua, luaL_tolstring(lua, 1, nullptr), 1);
    return 1;
}

QString zqLuaGameVisualizer::call(int base)
{
    lua_State* lua = m_lua.get();
    const int arguments = lua_gettop(lua) - base - 1;
    if (lua_getglobal(lua, "Handler") != LUA_TFUNCTION) {
        lua_pop(lua, 1);
        lua_pushcfunction(lua, addTraceback);
    }
    lua_insert(lua, base + 1);
    QString fault;
    if (lua_pcall(lua, arguments, 0, base + 1) != LUA_OK) {
        const char* message = lua_tostring(lua, -1);
        fault = message ? message : "unknown error";
    }
    lua_settop(lua, base);
    return fault;
}

void zqLuaGameVisualizer::callLuaFunction(const std::string& name, std::optional<bool> value)
{
    lua_State* lua = m_lua.get();
    if (!lua)
        return;
    const int base = lua_gettop(lua);
    lua_getglobal(lua, name.c_str());
    zqLua::push(lua, this);
    if (value)
        zqLua::push(lua, *value);
    const QString fault = call(base);
    if (!fault.isEmpty())
        warn(name, fault);
}

void zqLuaGameVisualizer::warn(const std::string& where, const QString& fault)
{
    if (fault == m_lastFault)
        return;
    m_lastFault = fault;
    qWarning() << this << QString::fromStdString(where) << "failed:" << fault;
}

void zqLuaGameVisualizer::draw()
{
    const Lock lock(this);
    if (m_isLoaded)
        callLuaFunction("OnDraw");
}

void zqLuaGameVisualizer::pressKey(int key, bool pressed)
{
    const QByteArray name = QMetaEnum::fromType<Qt::Key>().valueToKey(key); // as Key_PageUp
    const std::string function = "OnKey" + name.mid(name.indexOf('_') + 1).toStdString();
    const Lock lock(this);
    if (!m_isLoaded || !m_lua)
        return;
    const bool isKnown = lua_getglobal(m_lua.get(), function.c_str()) == LUA_TFUNCTION;
    lua_pop(m_lua.get(), 1);
    if (isKnown)
        callLuaFunction(function, pressed);
}

void zqLuaGameVisualizer::moveX(double value)
{
    pushKey(Qt::Key_Left, value < -StickMiddle);
    pushKey(Qt::Key_Right, value > StickMiddle);
}

void zqLuaGameVisualizer::moveY(double value)
{
    pushKey(Qt::Key_Down, value < -StickMiddle);
    pushKey(Qt::Key_Up, value > StickMiddle);
}

void zqLuaGameVisualizer::pushKey(int key, bool pushed)
{
    if (!m_isLoaded || m_pushedKeys.contains(key) == pushed)
        return;
    if (pushed)
        m_pushedKeys.insert(key);
    else
        m_pushedKeys.remove(key);
    pressKey(key, pushed);
}

/// The strokes of scripts say themselves how long the beam dwells.
void zqLuaGameVisualizer::onGameShow()
{
    OLRenderParams params = m_renderer->renderParams();
    params.snap = 0.001f;
    params.max_framelen = params.rate / 30;
    m_renderer->setRenderParams(&params);
}

void zqLuaGameVisualizer::onGameReset()
{
    tell("OnReset");
}

void zqLuaGameVisualizer::onGamePlay()
{
    tell("OnStart");
}

void zqLuaGameVisualizer::onGamePause()
{
    tell("OnStop");
}
