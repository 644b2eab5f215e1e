#include "games.h"

std::vector<zqGameMaker> ravelinGames()
{
    // One line a game; the list on the page is sorted by title.
    return {};
}
