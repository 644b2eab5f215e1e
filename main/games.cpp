#include "games.h"

#include "zqArrow.h"
#include "zqAbsorb.h"
#include "zqAvoid.h"
#include "zqBingBong.h"
#include "zqColorMemory.h"
#include "zqLock.h"
#include "zqFifteenCoins.h"
#include "zqSquareRun.h"
#include "zqTennis.h"

std::vector<zqGameMaker> ravelinGames()
{
    // One line a game; the list on the page is sorted by title.
    return {
        zqGame<zqArrow>,
        zqGame<zqAbsorb>,
        zqGame<zqAvoid>,
        zqGame<zqBingBong>,
        zqGame<zqColorMemory>,
        zqGame<zqLock>,
        zqGame<zqFifteenCoins>,
        zqGame<zqSquareRun>,
        zqGame<zqTennis>,
    };
}
