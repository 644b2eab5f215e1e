#pragma once

#include "zqLaserbeatsTrackEffect.h"

/// Pictures that move with the song: some on its beats, some evenly, by its seconds. Periods are in beats.
namespace beatEffects {
using Renderer = zqRendererOpenlase;
using Time = zqLaserbeatsTime;

void rainbowCircle(Renderer* renderer, const Time& time);
void rotator(Renderer* renderer, const Time& time);
void boomers(Renderer* renderer, const Time& time);
void roughWaves(Renderer* renderer, const Time& time);
void smoothWaves(Renderer* renderer, const Time& time);
void river(Renderer* renderer, const Time& time);
void ticTocLine(Renderer* renderer, const Time& time);
void ticTocCircle(Renderer* renderer, const Time& time);
void rainbowRotator(Renderer* renderer, const Time& time);
void zoomer(Renderer* renderer, const Time& time);
void corners(Renderer* renderer, const Time& time);
void cornerMerge(Renderer* renderer, const Time& time);
void squareSpinners(Renderer* renderer, const Time& time);
void archSpinners(Renderer* renderer, const Time& time);
void archPulsar(Renderer* renderer, const Time& time);
void mediumSpikes(Renderer* renderer, const Time& time);
/// A trace that is written at the right edge and runs off to the left. Size 1 is a line in rainbow colours, less dots.
zqLaserbeatsTrackEffect curve(float period, float size);
enum class Border
{
    Plain,
    Rainbow,
    RunningRainbow
};
zqLaserbeatsTrackEffect borderBeat(float period, Border border);
/// A frame that so many fingers pinch on each beat.
zqLaserbeatsTrackEffect pincher(int count);
} // namespace beatEffects
