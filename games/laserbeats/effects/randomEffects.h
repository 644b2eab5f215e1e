#pragma once

#include "zqLaserbeatsTrackEffect.h"

/// Dots, drops and rays that come by chance. What comes at a time of the song is always the same, so that nothing has
/// to be kept.
namespace randomEffects {
using Renderer = zqRendererOpenlase;
using Time = zqLaserbeatsTime;

void stars(Renderer* renderer, const Time& time);
void flashingLights(Renderer* renderer, const Time& time);
void flashingLightsRainbow(Renderer* renderer, const Time& time);
void rain(Renderer* renderer, const Time& time);
void fountain(Renderer* renderer, const Time& time);
void confetti(Renderer* renderer, const Time& time);
void smallSpikes(Renderer* renderer, const Time& time);
void largeSpikes(Renderer* renderer, const Time& time);
} // namespace randomEffects
