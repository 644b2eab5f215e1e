#include "games.h"

#include "zqAbsorb.h"
#include "zqAdventure.h"
#include "zqArena.h"
#include "zqArrow.h"
#include "zqArtilleryMulti.h"
#include "zqAsteroidField.h"
#include "zqAvoid.h"
#include "zqBarrelClimb.h"
#include "zqBilliard.h"
#include "zqBingBong.h"
#include "zqBirdFlight.h"
#include "zqBricks.h"
#include "zqBubbleShoot.h"
#include "zqCapsules.h"
#include "zqColorMemory.h"
#include "zqFallingBlocks.h"
#include "zqFifteenCoins.h"
#include "zqFormationGame.h"
#include "zqGemMiner.h"
#include "zqHexagon.h"
#include "zqJewels.h"
#include "zqLaserAce.h"
#include "zqLaserRacer.h"
#include "zqLaserbeats.h"
#include "zqLock.h"
#include "zqLuaBricks.h"
#include "zqMazeChase.h"
#include "zqMissileDefence.h"
#include "zqMoonLander.h"
#include "zqOldSnake.h"
#include "zqPegs.h"
#include "zqRingCastle.h"
#include "zqRiverFlight.h"
#include "zqRoadChase.h"
#include "zqRoadCrossing.h"
#include "zqSerpent.h"
#include "zqSlingshot.h"
#include "zqSoldier.h"
#include "zqSpiralFighterGame.h"
#include "zqSquareRun.h"
#include "zqStacker.h"
#include "zqStarHunter.h"
#include "zqStarShip.h"
#include "zqTankDuel.h"
#include "zqTennis.h"
#include "zqThrustArena.h"
#include "zqTubeShooter.h"
#include "zqTunnelJumper.h"
#include "zqWormhole.h"
#include "zqZariGame.h"

std::vector<zqGameMaker> ravelinGames()
{
    // One line a game; the list on the page is sorted by title.
    return {
        zqGame<zqArena>,
        zqGame<zqArrow>,
        zqGame<zqAbsorb>,
        zqGame<zqArtilleryMulti>,
        zqGame<zqAsteroidField>,
        zqGame<zqAdventure>,
        zqGame<zqAvoid>,
        zqGame<zqBarrelClimb>,
        zqGame<zqBilliard>,
        zqGame<zqBingBong>,
        zqGame<zqBubbleShoot>,
        zqGame<zqBirdFlight>,
        zqGame<zqBricks>,
        zqGame<zqCapsules>,
        zqGame<zqColorMemory>,
        zqGame<zqFallingBlocks>,
        zqGame<zqOldFallingBlocks>,
        zqGame<zqGemMiner>,
        zqGame<zqFormationGame>,
        zqGame<zqJewels>,
        zqGame<zqLaserAce>,
        zqGame<zqLaserRacer>,
        zqGame<zqHexagon>,
        zqGame<zqLaserbeats>,
        zqGame<zqLock>,
        zqGame<zqFifteenCoins>,
        zqGame<zqLuaBricks>,
        zqGame<zqMazeChase>,
        zqGame<zqOldMazeChase>,
        zqGame<zqRoadChase>,
        zqGame<zqMissileDefence>,
        zqGame<zqMoonLander>,
        zqGame<zqOldSnake>,
        zqGame<zqRiverFlight>,
        zqGame<zqPegs>,
        zqGame<zqRingCastle>,
        zqGame<zqRoadCrossing>,
        zqGame<zqSerpent>,
        zqGame<zqSlingshot>,
        zqGame<zqSoldier>,
        zqGame<zqSpiralFighterGame>,
        zqGame<zqSquareRun>,
        zqGame<zqStacker>,
        zqGame<zqStarHunter>,
        zqGame<zqStarShip>,
        zqGame<zqTankDuel>,
        zqGame<zqTennis>,
        zqGame<zqThrustArena>,
        zqGame<zqTubeShooter>,
        zqGame<zqTunnelJumper>,
        zqGame<zqWormhole>,
        zqGame<zqZariGame>,
    };
}
