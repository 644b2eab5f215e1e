#pragma once

class zqHybridFlash;
class zqProjectionLayer;
class zqRendererOpenlase;
struct zqMusic;

/// Draws a layer so that it follows the music: its brightness, its colours, and how the light moves along its strokes.
/// The layer stands at `index` in its drawing. Returns about how many points it takes, 0 while it is dark. Without a
/// renderer it only estimates.
int drawLayer(const zqProjectionLayer& layer, int index, const zqMusic& music, const zqHybridFlash& flash,
    zqRendererOpenlase* renderer);

/// Draws a layer's strokes as they are, without the music.
void drawPlainLayer(const zqProjectionLayer& layer, zqRendererOpenlase* renderer);
