#include "Tour.h"

#include "zqAppCore.h"
#include "zqBaseAppManager.h"
#include "zqGamesApp.h"
#include "zqVisGroupApp.h"
#include "zqVisualizationTask.h"
#include "zqVisualizer.h"

#include <algorithm>

static constexpr int LookMs = 700;
static constexpr int GameMs = 2500; ///< past the title, into play
static constexpr int PageMs = 8000; ///< whose content the guest makes
static constexpr int PageVisits = 4; ///< a round

int Tour::showNext()
{
    // What was shown so far may have taken a moment to come.
    if (const zqVisualizer* content = zqAppCore::instance()->core()->task()->getTopVisualizer())
        m_shown.insert(content->visualizerName());
    if (m_stops.empty())
        plan();
    const Stop stop = std::move(m_stops.back());
    m_stops.pop_back();
    stop.visit();
    return stop.stayMs;
}

void Tour::plan()
{
    m_known = 0;
    const auto add = [this](const std::function<void()>& visit, int stayMs, size_t visits = 1) {
        m_known++;
        m_stops.insert(m_stops.end(), visits, {visit, stayMs});
    };
    for (zqAbstractApp* page : zqAppCore::instance()->appManager()->apps()->items()) {
        const auto open = [page] {
            zqAppCore::instance()->appManager()->setActiveApp(page);
        };
        if (auto* games = qobject_cast<zqGamesApp*>(page)) {
            for (zqAbstractGame* game : games->gameManager()->games()) {
                const auto play = [=] {
                    open();
                    games->gameManager()->set_currentGameIndex(games->gameManager()->games().indexOf(game));
                    game->play();
                };
                add(play, GameMs);
            }
        } else if (auto* groups = qobject_cast<zqVisGroupApp*>(page)) {
            for (int group = 0; group < groups->visGroups()->count(); group++)
                for (const QString& id : groups->visGroups()->at(group)->manager()->ids()) {
                    const auto show = [=] {
                        open();
                        groups->set_currentIndex(group);
                        if (groups->get_visGroup())
                            groups->get_visGroup()->setCurrentVisualizer(id);
                    };
                    add(show, LookMs);
                }
        } else {
            add(open, PageMs, PageVisits);
        }
    }
    std::shuffle(m_stops.begin(), m_stops.end(), m_chance.source());
}
