#pragma once

#include "zqAbstractGameVisualizer.h"

#include <QSet>

#include <atomic>
#include <future>
#include <memory>
#include <optional>
#include <string>
#include <vector>

struct lua_State;

/// Base of the engines that are written in Lua: reads a game's scripts and calls their functions.
///
/// The scripts are resources: ":/base" holds what the games share, ":/<folder>" what is the game's own. They load when
/// the game is first shown, on a thread of their own, for some read large maps. A fault of a script is logged, and the
/// game goes on with what the script did before it.
class zqLuaGameVisualizer : public zqAbstractGameVisualizer
{
    Q_OBJECT
public:
    zqLuaGameVisualizer(const QString& name, const QString& folder, const QString& scriptName);
    ~zqLuaGameVisualizer() override;

    QString visualizerName() const override { return m_name; }
    void prepare() override;
    bool isReady() const override { return m_isLoaded; }
    void draw() override;

    /// Calls the script's function of the key's name, as OnKeyLeft or OnKeySpace, with true or false. A stick presses
    /// the arrow keys.
    void pressKey(int key, bool pressed) override;
    void moveX(double value) override;
    void moveY(double value) override;

    /// The text of a script or data file, a shared one first; "" when there is none.
    std::string readResourceFile(const std::string& name) const;

protected:
    void onGameShow() override;
    void onGameReset() override;
    void onGamePlay() override;
    void onGamePause() override;

    static constexpr double StickMiddle = 0.2;
    /// The stick presses or releases a key; one that the hand holds stays so.
    void pushKey(int key, bool pushed);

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
    /// Calls a function of the script without a value; one that still loads hears it afterwards.
    void tell(const std::string& event);
    static int log(lua_State* lua);
    static int include(lua_State* lua);

    /// Calls what was pushed since `base`; the fault, or "" when there was none.
    QString call(int base);
    void warn(const std::string& where, const QString& fault);

    QString m_name;
    QString m_folder;
    QString m_scriptName;
    std::unique_ptr<lua_State, Closer> m_lua; ///< null for a broken game; belongs to `load` until that is done
    std::atomic<bool> m_isLoaded{false};
    std::vector<std::string> m_untold; ///< events that came meanwhile
    QSet<int> m_pushedKeys; ///< by the stick
    QString m_lastFault; ///< one that comes back every frame is logged once
    std::future<void> m_loading; ///< the last member: it waits for the end before the others go
};
