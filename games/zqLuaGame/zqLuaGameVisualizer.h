#pragma once

#include "zqAbstractGameVisualizer.h"

#include <memory>
#include <optional>
#include <string>

struct lua_State;

/// Base of the engines that are written in Lua: reads a game's scripts and calls their functions.
///
/// The scripts are resources: ":/base" holds what the games share, ":/<folder>" what is the game's own. They are read
/// when the game is first shown; until then there is nobody to call. A fault of a script is logged, and the game goes
/// on with what the script did before it.
class zqLuaGameVisualizer : public zqAbstractGameVisualizer
{
    Q_OBJECT
public:
    zqLuaGameVisualizer(const QString& name, const QString& folder, const QString& scriptName);
    ~zqLuaGameVisualizer() override;

    QString visualizerName() const override { return m_name; }
    void prepare() override;
    void draw() override;

    /// Tells the script about a key, by the name of the function that it has for it.
    void pressKey(const std::string& function, bool pressed);

    /// The text of a script or data file, a shared one first; "" when there is none.
    std::string readResourceFile(const std::string& name) const;

protected:
    /// A stick presses one of two keys when it leaves its middle.
    void moveStick(double value, const std::string& negativeKey, const std::string& positiveKey);

    void onGameReset() override;
    void onGamePlay() override;
    void onGamePause() override;

    /// Calls a function of the script with the engine, and with a value if there is one.
    void callLuaFunction(const std::string& name, std::optional<bool> value = {});
    /// Runs a text as a script; false when it fails.
    bool run(const std::string& text, const std::string& name);

private:
    struct Closer
    {
        void operator()(lua_State* lua) const;
    };

    void load();
    static int log(lua_State* lua);
    static int include(lua_State* lua);

    /// Calls what was pushed since `base`; the fault, or "" when there was none.
    QString call(int base);
    void warn(const std::string& where, const QString& fault);

    QString m_name;
    QString m_folder;
    QString m_scriptName;
    std::unique_ptr<lua_State, Closer> m_lua; ///< null until the game is shown, and for a broken one
    QString m_lastFault; ///< one that comes back every frame is logged once
};
