#pragma once

#include "zqLaserFont.h"

#include <QString>

#include <vector>

/// A menu that costs the beam little: only the chosen entry is written out, the others are lines of its length.
class zqMenu
{
public:
    enum Kind
    {
        Item,
        Off,
        On
    };
    struct Entry
    {
        QString text;
        Kind kind = Item;
    };

    zqMenu() = default;
    explicit zqMenu(std::vector<Entry> entries)
        : m_entries(std::move(entries))
    {
    }

    /// Up or down, round the ends. While the text changes, the menu hears nothing.
    void move(int entries);
    /// The entry that the player takes, which flashes; -1 while the text changes.
    int select();
    void setKind(int entry, Kind kind) { m_entries[size_t(entry)].kind = kind; }
    void update(float seconds);
    void draw(zqRendererOpenlase* renderer) const;

private:
    enum State
    {
        Ready,
        Leaving,
        Appearing,
        Selected
    };

    void drawChosen(zqRendererOpenlase* renderer, float height) const;

    std::vector<Entry> m_entries;
    int m_current = 0;
    int m_target = 0;
    State m_state = Ready;
    float m_left = 0; ///< seconds of a change
};
