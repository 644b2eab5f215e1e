#pragma once

#include <cstdint>
#include <functional>
#include <string>
#include <vector>

/// The vector renderer under all content: strokes go in, points at the scan rate come out.
/// One context for the process, used by one thread at a time (the task thread).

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
    int rate = 30000;        ///< points a second
    float on_speed = 0;      ///< along lit lines; 0 or 9999: one point per vertex
    float off_speed = 0;     ///< between strokes
    int start_wait = 0;
    int start_dwell = 0;
    int curve_dwell = 0;     ///< at flat turns
    int corner_dwell = 0;    ///< at sharp turns
    int end_dwell = 0;
    int end_wait = 0;
    float curve_angle = 0;   ///< cosine below which a turn is a corner
    float flatness = 0;      ///< of Bezier segments; 0: by on_speed
    float snap = 0;          ///< no dark travel within this distance
    int render_flags = 0;    ///< OL_RENDER_...
    int min_length = 0;
    int max_framelen = 0;    ///< points; 0 means 4000
    float z_near = 0;
};

enum OLPrimitive { OL_LINESTRIP = 0, OL_BEZIERSTRIP = 1, OL_POINTS = 2 };
enum OLRenderFlag { OL_RENDER_GRAYSCALE = 1, OL_RENDER_NOREORDER = 2, OL_RENDER_NOREVERSE = 4 };

using OLLogCallback = std::function<void(const std::string&)>;
/// Changes a vertex in place; z is 0 for flat drawings.
using OLVertexShader = std::function<void(float* x, float* y, float* z, uint32_t* color)>;
using OLPixelShader = std::function<void(float* x, float* y, uint32_t* color)>;

bool olInit(int maxPoints, OLLogCallback log = {});
void olShutdown();
void olSetRenderParams(const OLRenderParams* params);
void olGetRenderParams(OLRenderParams* params);

/// 2D matrix stack. A positive rotation turns clockwise.
void olLoadIdentity();
void olPushMatrix();
void olPopMatrix();
void olTranslate(float x, float y);
void olScale(float x, float y);
void olRotate(float radians);
/// Multiplies a row-major 3 x 3 matrix on the right.
void olMultMatrix(const float m[9]);

/// 3D matrix stack. A positive rotation turns counter-clockwise.
void olLoadIdentity3();
void olPushMatrix3();
void olPopMatrix3();
void olTranslate3(float x, float y, float z);
void olScale3(float x, float y, float z);
void olRotate3X(float radians);
void olRotate3Y(float radians);
void olRotate3Z(float radians);
void olFrustum(float left, float right, float bottom, float top, float near, float far);
void olPerspective(float fovyDegrees, float aspect, float near, float far);
void olTransformVertex3(float* x, float* y, float* z);

/// Colour multiplier stack.
void olResetColor();
void olMultColor(uint32_t color);
void olPushColor();
void olPopColor();

void olBegin(int primitive);
void olVertex(float x, float y, uint32_t color);
void olVertex3(float x, float y, float z, uint32_t color);
void olEnd();
void olLine(float x1, float y1, float x2, float y2, uint32_t color);
void olDot(float x, float y, int points, uint32_t color);
void olRect(float x1, float y1, float x2, float y2, uint32_t color);

void olSetVertexPreShader(OLVertexShader shader);
void olSetVertexShader(OLVertexShader shader);
void olSetPixelShader(OLPixelShader shader);

/// Turns what was drawn since the last call into points of at least 1 / fps seconds; returns that time in seconds.
float olRenderFrame(int fps);
/// The points of the last rendered frame; valid until the next one.
const std::vector<OLPoint>& olGetRenderedFrames();
