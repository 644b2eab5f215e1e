#include "zqLuaGame.h"

zqLuaGame::zqLuaGame(const QString& id, const QString& title, std::unique_ptr<zqLuaGameVisualizer> engine,
    const std::vector<Key>& keys, QObject* parent)
    : zqAbstractGame(id, title, parent)
    , m_engine(std::move(engine))
{
    std::vector<zqGameKey> table;
    for (const Key& key : keys) {
        const auto press = [this, function = key.function](bool pressed) {
            m_engine->pressKey(function, pressed);
        };
        table.push_back({key.key, press, key.button, key.name, key.action});
    }
    setKeys(table);
}
