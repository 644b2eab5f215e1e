#pragma once

#include "zqFormationEnemy.h"

/// Who comes in along which curve, and when.
namespace zqFormationStages {
/// Ten paths into the formation, and those of the challenge stages, which are new each time.
std::vector<CSPLine> makePaths();
/// The places of the formation: 4 bosses, 16 red and 20 yellow ones, row by row from the top.
const std::vector<zqVec2>& places();

/// Challenge stages are the levels 3, 8, 13 and so on.
bool isChallenge(int level);
/// The enemies of a level. The paths have to outlive them.
std::vector<zqFormationEnemy> recruit(int level, const std::vector<CSPLine>& paths);
} // namespace zqFormationStages
