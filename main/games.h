#pragma once

#include "zqGameManager.h"

/// Every game of Ravelin.
std::vector<zqGameMaker> ravelinGames();
