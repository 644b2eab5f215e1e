#pragma once

#include <QStringList>

#include <string>
#include <vector>

/// What comes in when. Each level is a short script of waves, as waves.txt explains; expanded, it is one sign for each
/// beat of the level: a plane's, as `zqLaserAceGameElement` knows it, or one of these.
namespace zqLaserAceWaves {
inline constexpr char Nothing = 'w';
inline constexpr char Squadron = 'v'; ///< red planes follow, which leave a token
inline constexpr char MiniBoss = 'r';
inline constexpr char SuperBoss = 'u';
inline constexpr char Lander = 's'; ///< the aircraft carrier that ends the level

/// The scripts of a file, one a level.
std::vector<QStringList> readScripts(const QString& path);
/// The signs of a level; some waits come by chance. Most groups grow by one plane a cycle through all levels.
std::string expand(const QStringList& script, int cycle);
} // namespace zqLaserAceWaves
