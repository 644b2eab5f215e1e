#pragma once

#include <cstdint>
#include <vector>

/// The vector renderer under all content: strokes go in, points at the scan rate come out.
/// One context for the process, used by one thread at a time.

/// A point of a drawing; the low 24 bits of the colour are 0xRRGGBB, 0 there means dark.
struct OLPoint
{
    float x = 0;
    float y = 0;
    float z = 0;
    uint32_t color = 0;
};

/// How strokes become points. Speeds are distances per point; waits are dark points, dwells lit ones.
struct OLRenderParams
{
    int rate = 30000; ///< points a second
    float on_speed = 0; ///< along strokes; 0 or 9999: one point per vertex
    float off_speed = 0; ///< between strokes
    int start_wait = 0;
    int start_dwell = 0;
    int curve_dwell = 0; ///< at flat turns
    int corner_dwell = 0; ///< at sharp turns
    int end_dwell = 0;
    int end_wait = 0;
    float curve_angle = 0; ///< cosine below which a turn is sharp
    float flatness = 0; ///< squared distance by which the beam may miss a curve; 0: curves follow on_speed
    float snap = 0; ///< strokes this close to each other join without a dark way; below 0: none do
    int render_flags = 0; ///< OL_RENDER_...
    int min_length = 0; ///< points; a shorter stroke is held at its end
    int max_framelen = 0; ///< points above which a frame is drawn faster; 0: as many as fit
    float z_near = 0; ///< what is nearer to the camera stays dark
};

enum OLPrimitive
{
    OL_LINESTRIP = 0,
    OL_BEZIERSTRIP = 1, ///< a start, then three points for each cubic curve
    OL_POINTS = 2, ///< one output point for each vertex; more, evenly between them, when a frame has time left
};
enum OLRenderFlag
{
    OL_RENDER_GRAYSCALE = 1, ///< accepted, without effect
    OL_RENDER_NOREORDER = 2, ///< strokes keep the order in which they were drawn
    OL_RENDER_NOREVERSE = 4, ///< strokes keep their direction
    /// For curves that come as many short lines: the beam passes the vertices that the flatness lets it miss, repeated
    /// ones too, and dwells at sharp turns only.
    OL_RENDER_SMOOTH = 8,
    /// Of more strokes than the longest frame has time for, or a 25th of a second if that is more, near copies and the
    /// smallest of these are left out first, and the order of all is free.
    OL_RENDER_THINNED = 16,
};

/// Changes a point in place. The context is handed back with each call.
struct OLShader
{
    void (*run)(void* context, float* x, float* y, uint32_t* color) = nullptr;
    void* context = nullptr;
};

/// maxPoints is the longest frame. False when there is no room for it.
bool olInit(int maxPoints);
void olShutdown();

/// Holds for the strokes drawn from now on; rate and max_framelen for the whole frame.
void olSetRenderParams(const OLRenderParams* params);
void olGetRenderParams(OLRenderParams* params);

/// 2D matrix stack. A positive rotation turns clockwise. Each frame starts with the identity.
void olLoadIdentity();
void olPushMatrix();
void olPopMatrix();
void olTranslate(float x, float y);
void olScale(float x, float y);
void olRotate(float radians);
/// Multiplies a row-major 3 x 3 matrix on the right.
void olMultMatrix(const float m[9]);

/// 3D matrix stack. A positive rotation turns counter-clockwise. Each frame starts with the identity.
void olLoadIdentity3();
void olPushMatrix3();
void olPopMatrix3();
void olTranslate3(float x, float y, float z);
void olScale3(float x, float y, float z);
void olRotate3X(float radians);
void olRotate3Y(float radians);
void olRotate3Z(float radians);
/// Sets up a camera. The first move along z that follows places the scene in front of it, on whichever side that is;
/// the other side is dark.
void olFrustum(float left, float right, float bottom, float top, float near, float far);
/// Where a point lands, its depth included.
void olTransformVertex3(float* x, float* y, float* z);

/// Colour multiplier stack; white at the start of each frame.
void olMultColor(uint32_t color);
void olPushColor();
void olPopColor();

/// A stroke begun inside another one is a stroke of its own; the outer one goes on after its end.
void olBegin(int primitive);
void olVertex(float x, float y, uint32_t color);
void olVertex3(float x, float y, float z, uint32_t color);
void olEnd();
void olLine(float x1, float y1, float x2, float y2, uint32_t color);
void olDot(float x, float y, int points, uint32_t color);

/// On every lit output point of the strokes drawn meanwhile.
void olSetPixelShader(OLShader shader);

/// Turns what was drawn since the last call into points for at least 1 / fps seconds; returns their time in seconds.
/// A drawing that takes less is scanned slower and again: each point asked for gives up to four times its light.
float olRenderFrame(int fps);
/// Forgets what was drawn since the last frame.
void olDiscardFrame();
/// The points of the last rendered frame; valid until the next one.
const std::vector<OLPoint>& olGetRenderedFrames();
/// How often the last frame shows the drawing: each time takes the same part of its points.
int olGetRenderedPasses();
