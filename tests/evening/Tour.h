#pragma once

#include "Chance.h"

#include <QString>

#include <functional>
#include <set>
#include <vector>

/// The way through everything that the program can show, in another order each round.
class Tour
{
public:
    explicit Tour(Chance& chance)
        : m_chance(chance)
    {
    }

    /// Goes on to the next stop and says for how many milliseconds to stay.
    int showNext();
    int shownContents() const { return int(m_shown.size()); }
    int knownContents() const { return m_known; }

private:
    struct Stop
    {
        std::function<void()> visit;
        int stayMs;
    };

    void plan();

    Chance& m_chance;
    std::vector<Stop> m_stops; ///< still to come
    std::set<QString> m_shown;
    int m_known = 0;
};
