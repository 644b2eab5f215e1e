#include "ShowScript.h"

#include "Sketch.h"

#include <lua.hpp>

#include <iostream>
#include <memory>

namespace {

constexpr int DefaultFramesPerBeat = 24;
constexpr float DefaultBpm = 100;
constexpr int MaxFrames = 5000;

/// The frame that the script is drawing.
Sketch& sketchOf(lua_State* lua)
{
    return *static_cast<Sketch*>(lua_touserdata(lua, lua_upvalueindex(1)));
}

float number(lua_State* lua, int index)
{
    return float(luaL_checknumber(lua, index));
}

std::vector<float> numbers(lua_State* lua, int index)
{
    luaL_checktype(lua, index, LUA_TTABLE);
    std::vector<float> result;
    const auto count = lua_Integer(lua_rawlen(lua, index));
    for (lua_Integer i = 1; i <= count; ++i) {
        lua_rawgeti(lua, index, i);
        if (!lua_isnumber(lua, -1))
            luaL_error(lua, "entry %d is no number", int(i));
        result.push_back(float(lua_tonumber(lua, -1)));
        lua_pop(lua, 1);
    }
    return result;
}

Sketch::Points points(lua_State* lua, int index)
{
    const std::vector<float> values = numbers(lua, index);
    Sketch::Points result;
    for (size_t i = 1; i < values.size(); i += 2)
        result.push_back({values[i - 1], values[i]});
    return result;
}

template <Sketch::Kind kind> int line(lua_State* lua)
{
    sketchOf(lua).addLine(points(lua, 1), kind);
    return 0;
}

template <Sketch::Kind kind> int curve(lua_State* lua)
{
    sketchOf(lua).addCurve(points(lua, 1), kind);
    return 0;
}

template <Sketch::Kind kind> int ellipse(lua_State* lua)
{
    const float radius = number(lua, 3);
    sketchOf(lua).addEllipse(
        {number(lua, 1), number(lua, 2)}, radius, float(luaL_optnumber(lua, 4, double(radius))), kind);
    return 0;
}

/// body({x, y, r, x, y, r, ...}, softness, {x, y, r, ...}): a limb between every two circles; openings.
int body(lua_State* lua)
{
    const std::vector<float> values = numbers(lua, 1);
    std::vector<Limb> limbs;
    for (size_t i = 5; i < values.size(); i += 6)
        limbs.push_back({{values[i - 5], values[i - 4]}, values[i - 3], {values[i - 2], values[i - 1]}, values[i]});
    std::vector<Limb> openings;
    const std::vector<float> circles = lua_istable(lua, 3) ? numbers(lua, 3) : std::vector<float>();
    for (size_t i = 2; i < circles.size(); i += 3)
        openings.push_back({{circles[i - 2], circles[i - 1]}, circles[i], {}, 0});
    sketchOf(lua).addBody(limbs, float(luaL_optnumber(lua, 2, 0.03)), openings);
    return 0;
}

int dot(lua_State* lua)
{
    sketchOf(lua).addDot({number(lua, 1), number(lua, 2)}, int(luaL_optinteger(lua, 3, 8)));
    return 0;
}

int color(lua_State* lua)
{
    const auto packed = [lua](int index) {
        return unsigned(luaL_checkinteger(lua, index));
    };
    if (lua_gettop(lua) < 6)
        sketchOf(lua).setColor(packed(1));
    else
        sketchOf(lua).setColors(
            packed(1), {number(lua, 2), number(lua, 3)}, packed(4), {number(lua, 5), number(lua, 6)});
    return 0;
}

int push(lua_State* lua)
{
    sketchOf(lua).push();
    return 0;
}
int pop(lua_State* lua)
{
    sketchOf(lua).pop();
    return 0;
}
int move(lua_State* lua)
{
    sketchOf(lua).move({number(lua, 1), number(lua, 2)});
    return 0;
}
int turn(lua_State* lua)
{
    sketchOf(lua).turn(number(lua, 1));
    return 0;
}
int scale(lua_State* lua)
{
    const float x = number(lua, 1);
    sketchOf(lua).scale(x, float(luaL_optnumber(lua, 2, double(x))));
    return 0;
}

constexpr luaL_Reg Functions[] = {{"line", line<Sketch::Open>}, {"ring", line<Sketch::Closed>},
    {"shape", line<Sketch::Solid>}, {"cover", line<Sketch::Cover>}, {"curve", curve<Sketch::Open>},
    {"loop", curve<Sketch::Closed>}, {"blob", curve<Sketch::Solid>}, {"coverBlob", curve<Sketch::Cover>},
    {"circle", ellipse<Sketch::Closed>}, {"ball", ellipse<Sketch::Solid>}, {"coverBall", ellipse<Sketch::Cover>},
    {"body", body}, {"dot", dot}, {"color", color}, {"push", push}, {"pop", pop}, {"move", move}, {"turn", turn},
    {"scale", scale}, {nullptr, nullptr}};

/// A fault's message with the calls that led there.
int explain(lua_State* lua)
{
    luaL_traceback(lua, lua, lua_tostring(lua, 1), 1);
    return 1;
}

/// Runs one script from its file to its last frame.
class Player
{
public:
    Player(const QString& path, const QString& song)
        : m_path(path)
        , m_song(song)
    {
        luaL_openlibs(lua());
        lua_pushglobaltable(lua());
        lua_pushlightuserdata(lua(), &m_sketch);
        luaL_setfuncs(lua(), Functions, 1);
        lua_getglobal(lua(), "package");
        lua_pushstring(lua(), SHOWS_LIBRARY "/?.lua");
        lua_setfield(lua(), -2, "path");
        lua_settop(lua(), 0);
        lua_pushcfunction(lua(), explain);
    }

    zqAnimationSequenceBezier play()
    {
        zqAnimationSequenceBezier animation;
        if (!isGood(luaL_dostring(lua(), "require 'basics'")) || !loadSong() || !run(m_path))
            return animation;
        if (!lua_istable(lua(), -1)) {
            std::cerr << m_path.toStdString() << ": returns no table" << std::endl;
            return animation;
        }
        const float framesPerBeat = field("framesPerBeat", DefaultFramesPerBeat);
        const int count = std::max(int(std::lround(field("beats", 4) * framesPerBeat)), 1);
        animation.bpm = field("bpm", DefaultBpm);
        animation.fps = framesPerBeat * animation.bpm / 60;

        if (!isLengthGood(count, animation.fps))
            return animation;

        const auto beamPoints = int(field("beamPoints", 0));

        std::vector<zqAnimationSequenceBezier::Frame> frames;
        for (int i = 0; i < count; ++i) {
            m_sketch.clear();
            lua_getfield(lua(), -1, "draw");
            lua_pushnumber(lua(), double(i) / double(framesPerBeat));
            if (!isGood(lua_pcall(lua(), 1, 0, 1)))
                return animation;
            if (beamPoints > 0)
                m_sketch.brightenDots(beamPoints);
            frames.push_back(m_sketch.paths());
        }
        animation.setFrames(std::move(frames));
        return animation;
    }

private:
    lua_State* lua() const { return m_lua.get(); }

    /// Leaves what the file returns on the stack.
    bool run(const QString& path)
    {
        return isGood(luaL_loadfile(lua(), path.toLocal8Bit().constData()) || lua_pcall(lua(), 0, 1, 1));
    }

    bool loadSong()
    {
        if (m_song.isEmpty())
            return true;
        if (!run(m_song))
            return false;
        m_songSeconds = field("beats", 0) * 60 / field("tempo", DefaultBpm);
        lua_setglobal(lua(), "moments");
        return true;
    }

    bool isLengthGood(int frames, float fps) const
    {
        const float seconds = float(frames) / fps;
        if (frames > MaxFrames)
            std::cerr << m_path.toStdString() << ": more than " << MaxFrames << " frames" << std::endl;
        else if (!m_song.isEmpty() && std::fabs(seconds - m_songSeconds) > 1 / fps)
            std::cerr << m_path.toStdString() << ": lasts " << seconds << " s, its song " << m_songSeconds << " s"
                      << std::endl;
        else
            return true;
        return false;
    }

    float field(const char* name, float usual)
    {
        lua_getfield(lua(), -1, name);
        const float value = lua_isnumber(lua(), -1) ? float(lua_tonumber(lua(), -1)) : usual;
        lua_pop(lua(), 1);
        return value;
    }

    bool isGood(int error)
    {
        if (error)
            std::cerr << lua_tostring(lua(), -1) << std::endl;
        return !error;
    }

    QString m_path;
    QString m_song; ///< moments of the song that plays with the show; may be empty
    float m_songSeconds = 0;
    Sketch m_sketch;
    std::unique_ptr<lua_State, decltype(&lua_close)> m_lua{luaL_newstate(), lua_close};
};
} // namespace

zqAnimationSequenceBezier ShowScript::play(const QString& path, const QString& song)
{
    return Player(path, song).play();
}
