#include "pages.h"

#include "games.h"
#include "zqApcMiniController.h"
#include "zqBalloonPopper.h"
#include "zqBurnApp.h"
#include "zqCastApp.h"
#include "zqClockApp.h"
#include "zqDrawApp.h"
#include "zqDrawingVisGroup.h"
#include "zqGamesApp.h"
#include "zqHarpApp.h"
#include "zqImagesApp.h"
#include "zqImportApp.h"
#include "zqLightPaintingApp.h"
#include "zqMetricsApp.h"
#include "zqMidiKeyApp.h"
#include "zqOscopeApp.h"
#include "zqPianoApp.h"
#include "zqPlaylistsApp.h"
#include "zqSavedTextsVisGroup.h"
#include "zqService.h"
#include "zqShowPages.h"
#include "zqTextApp.h"
#include "zqVisAbstractApp.h"
#include "zqVisAbstractVisGroup.h"
#include "zqVisSetup.h"
#include "zqVisualizersApp.h"

/// The lists of other pages that the playlists page shows as well.
static zqAbstractApp* createPlaylistsPage(zqAppManager* manager)
{
    zqPlaylistsSources sources;
    sources.abstracts = new zqVisAbstractVisGroup(manager);
    sources.drawings = new zqDrawingVisGroup(manager);
    sources.imported = manager->page<zqImportApp>("importApp")->visGroup();
    sources.savedTexts = manager->page<zqTextApp>("textApp")->visGroup();
    sources.savedTextsFont = manager->page<zqTextApp>("textApp")->visGroup()->fontCtrl();
    return new zqPlaylistsApp(sources, manager);
}

static zqAbstractApp* createGamesPage(zqAppManager* manager)
{
    return new zqGamesApp(ravelinGames(), manager);
}

/// Every other page's groups are what playlists are made of.
static void connectPages(zqAppManager* manager)
{
    auto* playlists = manager->page<zqPlaylistsApp>("playlistsApp");
    std::vector<zqVisGroup*> groups;
    for (const zqAbstractApp* app : manager->apps()->items())
        if (app != playlists)
            for (zqVisGroup* group : app->playlistGroups())
                groups.push_back(group);
    playlists->init(groups);
    findService<zqVisSetup>()->initGroupManager(playlists->groupManager());
    auto* pads = findService<zqApcMiniController>();
    pads->initRaveHotkeyManager(playlists->groupHotkeyManager());
    QObject::connect(pads, &zqApcMiniController::raveShortcutActivated, playlists, &zqPlaylistsApp::onRaveShortcut);
}

zqPageTable ravelinPages()
{
    zqPageTable table;
    // One line a page, in the order of the window's page stack: its name in QML and its place in the autoplay list.
    table.pages = {
        zqPage<zqAnimationsApp>("animationsApp", 3),
        zqPage<zqBeamShowApp>("beamShowApp", 4),
        zqBurnPage<zqBalloonPopper>("balloonPopper", 18),
        zqBurnPage<zqBurnApp>("burnApp", 20),
        zqPage<zqCastApp>("castApp", 21),
        zqPage<zqClockApp>("clockApp", 8),
        zqPage<zqDancersApp>("dancersApp", 2),
        zqPage<zqDrawApp>("drawApp", 13),
        {"gamesApp", 7, createGamesPage, &zqGamesApp::registerMetaTypes},
        zqPage<zqHarpApp>("harpApp", 15),
        zqPage<zqImagesApp>("imagesApp", 5),
        zqPage<zqImportApp>("importApp", 19),
        zqPage<zqLasershowApp>("lasershowApp", 12),
        zqPage<zqLightPaintingApp>("lightPaintingApp", 17),
        zqPage<zqMetricsApp>("metricsApp", 9),
        zqPage<zqMidiKeyApp>("midiKeyApp", 16),
        zqPage<zqOscopeApp>("oscopeApp", 6),
        zqPage<zqPianoApp>("pianoApp", 14),
        {"playlistsApp", 11, createPlaylistsPage, &zqPlaylistsApp::registerMetaTypes},
        zqPage<zqTextApp>("textApp", 10),
        zqPage<zqVisualizersApp>("visualizersApp", 1),
        zqPage<zqVisAbstractApp>("visAbstractApp", 0),
    };
    table.connectPages = connectPages;
    return table;
}
