#pragma once

#include <QObject>

/// The states of a game, under this name in QML too.
namespace ZqGameState {
Q_NAMESPACE

enum zqGameState
{
    Ready,
    Playing,
    Paused
};
Q_ENUM_NS(zqGameState)

/// What goes on while Playing: a game that is over stays Playing until it is toggled or reset.
enum zqPlayingState
{
    InGame,
    GameOver
};
Q_ENUM_NS(zqPlayingState)
} // namespace ZqGameState

using ZqGameState::zqGameState;
using ZqGameState::zqPlayingState;
