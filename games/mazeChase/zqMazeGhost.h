#pragma once

#include "zqMaze.h"

/// Hunts the runner, weighing its ways at every cell: mostly towards him, but never surely. It never turns back by
/// itself.
class zqMazeGhost : public zqMazeFigure
{
public:
    enum State
    {
        Caged, ///< until it happens upon the door
        Hunting,
        Fleeing,
        Returning ///< eaten, to the cage
    };

    explicit zqMazeGhost(zqCell cell);

    State state() const { return m_state; }
    void move(const zqMaze& maze, const zqMazeFigure& runner);

    /// Flees for so many steps; one in the cage or on its way there doesn't care.
    void frighten(const zqMaze& maze, int steps);
    /// Shows every now and then that it is about to hunt again.
    bool isFlashing() const;
    void sendHome() { m_state = Returning; }

private:
    bool isHeldBack();
    void chooseWay(const zqMaze& maze, const zqMazeFigure& runner);
    int weight(zqCell way, const zqMaze& maze, const zqMazeFigure& runner) const;

    State m_state = Caged;
    int m_strides = 0;
    int m_fearSteps = 0; ///< left
    int m_fearTotal = 0;
};
