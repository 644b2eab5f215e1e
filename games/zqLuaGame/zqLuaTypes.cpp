#include "zqLuaTypes.h"

#include "openlase.h"
#include "zqColorUtil.h"
#include "zqCore.h"
#include "zqLuaBinding.h"
#include "zqRendererOpenlase.h"
#include "zqSoundEffects.h"
#include "zqTextLabel.h"

#include <QByteArray>

using zqLua::Type;

static void addConstant(lua_State* lua, const char* name, int value)
{
    lua_pushinteger(lua, value);
    lua_setglobal(lua, name);
}

void addNativeTypes(lua_State* lua)
{
    Type<QString>(lua, "QString")
        .constructor<>()
        .function<&QString::toStdString>("toStdString")
        .function<&QString::fromStdString>("fromStdString");

    Type<QByteArray>(lua, "QByteArray")
        .constructor<>()
        .function<&QByteArray::toStdString>("toStdString")
        .function<&QByteArray::fromStdString>("fromStdString");

    Type<zqVec2>(lua, "zqVec2").constructor<float, float>().field<&zqVec2::x>("x").field<&zqVec2::y>("y");

    Type<zqColorUtil>(lua, "zqColorUtil").function<&zqColorUtil::lerpInt>("lerpInt");

    addConstant(lua, "OL_LINESTRIP", OL_LINESTRIP);
    addConstant(lua, "OL_BEZIERSTRIP", OL_BEZIERSTRIP);
    addConstant(lua, "OL_POINTS", OL_POINTS);

    Type<zqSoundEffects>(lua, "zqSoundEffects")
        .constructor<>()
        .function<&zqSoundEffects::insert>("insert")
        .function<&zqSoundEffects::play>("play")
        .function<&zqSoundEffects::stop>("stop")
        .function<&zqSoundEffects::setLoops>("setLoops")
        .function<&zqSoundEffects::hold>("hold")
        .function<&zqSoundEffects::holdMusic>("holdMusic")
        .function<&zqSoundEffects::setSoundEnabled>("setSoundEnabled");

    Type<zqCore>(lua, "zqCore").function<&zqCore::instance>("instance").function<&zqCore::resourceDir>("resourceDir");

    // There is one renderer in the process: scripts get it from their engine and make none.
    Type<zqRendererOpenlase>(lua, "zqRendererOpenlase")
        .function<&zqRendererOpenlase::getLastFrameDeltaSeconds>("getLastFrameDeltaSeconds")
        .function<&zqRendererOpenlase::begin>("begin")
        .function<&zqRendererOpenlase::end>("end_")
        .function<&zqRendererOpenlase::vertex>("vertex")
        .function<&zqRendererOpenlase::vertex3>("vertex3");

    Type<zqTextLabel>(lua, "zqTextLabel")
        .constructor<QString, float, zqVec2>()
        .function<&zqTextLabel::setPosition>("setPosition")
        .function<&zqTextLabel::getPosition>("getPosition")
        .function<&zqTextLabel::setColor>("setColor")
        .function<&zqTextLabel::getColor>("getColor")
        .function<&zqTextLabel::setFontSize>("setFontSize")
        .function<&zqTextLabel::getFontSize>("getFontSize")
        .function<&zqTextLabel::setFont>("setFont")
        .function<&zqTextLabel::font>("font")
        .function<&zqTextLabel::setLetterSpace>("setLetterSpace")
        .function<&zqTextLabel::letterSpace>("letterSpace")
        .function<&zqTextLabel::getWidth>("getWidth")
        .function<&zqTextLabel::getHeight>("getHeight")
        .function<&zqTextLabel::setText>("setText")
        .function<&zqTextLabel::getText>("getText")
        .function<&zqTextLabel::clear>("clear")
        .function<&zqTextLabel::innerDraw>("innerDraw");
}
