#pragma once

#include "zqAbstractGame.h"
#include "zqLuaGameVisualizer.h"

#include <memory>
#include <vector>

/// Base of the games whose engines are written in Lua: hands their keys to the script.
class zqLuaGame : public zqAbstractGame
{
    Q_OBJECT
public:
    struct Key
    {
        Qt::Key key;
        const char* function; ///< of the script, called with true on press and false on release
        zqGamepad::Button button = zqGamepad::No;
        QString name = {}; ///< shown to the player, with what the key does; a key without a name isn't
        QString action = {};
    };

    zqLuaGame(const QString& id, const QString& title, std::unique_ptr<zqLuaGameVisualizer> engine,
        const std::vector<Key>& keys, QObject* parent);

    zqAbstractGameVisualizer* getGameVisualizer() const override { return m_engine.get(); }

private:
    std::unique_ptr<zqLuaGameVisualizer> m_engine;
};
