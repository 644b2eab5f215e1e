#include "openlase.h"

#include "Matrix.h"
#include "Scanner.h"
#include "StrokeBuilder.h"

#include <algorithm>
#include <cmath>
#include <deque>

using namespace openlase;

namespace {

constexpr int DefaultFps = 30;
constexpr int SteadyFps = 60; ///< from which on a picture doesn't flicker
constexpr int FlickeringFps = 25; ///< below which it does badly
constexpr int VerticesPerPoint = 4; ///< curves hold more vertices than the beam gets points
constexpr uint32_t White = 0xFFFFFF;

struct Camera
{
    Matrix<4> matrix = Matrix<4>::identity();
    /// Sign of the fourth coordinate in front of the camera; 0 until the scene has been placed.
    float front = 0;
};

struct Context
{
    Stack<Matrix<3>> flat{Matrix<3>::identity()};
    Stack<Camera> space{Camera()};
    Stack<uint32_t> color{White};
    StrokeStyle style;

    /// Strokes under way, one within the other. A deque keeps the outer ones in place.
    std::deque<StrokeBuilder> builders;
    size_t openStrokes = 0;
    Drawing drawing;
    Scanner scanner;
    size_t maxVertices = 0;

    void startFrame()
    {
        openStrokes = 0;
        drawing.clear();
        flat.reset();
        space.reset();
        color.reset();
    }
};

Context ol;

uint32_t multiply(uint32_t a, uint32_t b)
{
    if (b == White)
        return a & White;
    const auto channel = [&](int shift) {
        return ((a >> shift & 0xFF) * (b >> shift & 0xFF) / 255) << shift;
    };
    return channel(16) | channel(8) | channel(0);
}

/// Through the 3D matrix; false on the camera's plane, behind it, or nearer than allowed.
bool project(float& x, float& y, float& z)
{
    const Camera& camera = ol.space.top();
    const float point[] = {x, y, z, 1};
    const float w = camera.matrix.row(3, point);
    const float depth = camera.front < 0 ? -w : w;
    // A point on the camera's plane lands far outside, but on a number.
    const float scale = 1 / (std::fabs(w) > 1e-6f ? w : std::copysign(1e-6f, w));
    x = camera.matrix.row(0, point) * scale;
    y = camera.matrix.row(1, point) * scale;
    z = camera.matrix.row(2, point) * scale;
    return depth > std::max(0.0f, ol.style.params.z_near);
}

void addVertex(float x, float y, uint32_t color, bool isVisible)
{
    const Matrix<3>& matrix = ol.flat.top();
    const float vertex[] = {x, y, 1};
    const float scale = 1 / matrix.row(2, vertex);
    ScreenPoint point{matrix.row(0, vertex) * scale, matrix.row(1, vertex) * scale, color, isVisible};
    if (!std::isfinite(point.x) || !std::isfinite(point.y))
        point.isVisible = false;
    ol.builders[ol.openStrokes - 1].add(point, ol.style, ol.drawing);
}

void multiplyFlat(const Matrix<3>& matrix)
{
    ol.flat.top() = ol.flat.top() * matrix;
}
void multiplySpace(const Matrix<4>& matrix)
{
    ol.space.top().matrix = ol.space.top().matrix * matrix;
}

} // namespace

bool olInit(int maxPoints)
{
    ol = Context();
    ol.maxVertices = size_t(std::max(maxPoints, 0)) * VerticesPerPoint;
    return ol.scanner.reserve(maxPoints);
}

void olShutdown()
{
    ol = Context();
}

void olSetRenderParams(const OLRenderParams* params)
{
    ol.style.params = *params;
}
void olGetRenderParams(OLRenderParams* params)
{
    *params = ol.style.params;
}

void olLoadIdentity()
{
    ol.flat.top() = Matrix<3>::identity();
}
void olPushMatrix()
{
    ol.flat.push();
}
void olPopMatrix()
{
    ol.flat.pop();
}
void olTranslate(float x, float y)
{
    multiplyFlat({{1, 0, x, 0, 1, y, 0, 0, 1}});
}
void olScale(float x, float y)
{
    multiplyFlat({{x, 0, 0, 0, y, 0, 0, 0, 1}});
}
void olRotate(float radians)
{
    multiplyFlat(rotation<3>(radians, 1, 0));
}

void olMultMatrix(const float m[9])
{
    Matrix<3> matrix;
    std::copy_n(m, 9, matrix.m);
    multiplyFlat(matrix);
}

void olLoadIdentity3()
{
    ol.space.top() = Camera();
}
void olPushMatrix3()
{
    ol.space.push();
}
void olPopMatrix3()
{
    ol.space.pop();
}

void olTranslate3(float x, float y, float z)
{
    multiplySpace({{1, 0, 0, x, 0, 1, 0, y, 0, 0, 1, z, 0, 0, 0, 1}});
    Camera& camera = ol.space.top();
    const float origin = camera.matrix.m[15];
    if (camera.front == 0 && z != 0 && origin != 0)
        camera.front = std::copysign(1.0f, origin);
}

void olScale3(float x, float y, float z)
{
    multiplySpace({{x, 0, 0, 0, 0, y, 0, 0, 0, 0, z, 0, 0, 0, 0, 1}});
}
void olRotate3X(float radians)
{
    multiplySpace(rotation<4>(radians, 1, 2));
}
void olRotate3Y(float radians)
{
    multiplySpace(rotation<4>(radians, 2, 0));
}
void olRotate3Z(float radians)
{
    multiplySpace(rotation<4>(radians, 0, 1));
}

void olFrustum(float left, float right, float bottom, float top, float near, float far)
{
    const float width = right - left;
    const float height = top - bottom;
    const float depth = far - near;
    multiplySpace({{2 * near / width, 0, (right + left) / width, 0, 0, 2 * near / height, (top + bottom) / height, 0, 0,
        0, -(far + near) / depth, -2 * far * near / depth, 0, 0, -1, 0}});
    ol.space.top().front = 0;
}

void olTransformVertex3(float* x, float* y, float* z)
{
    project(*x, *y, *z);
}

void olMultColor(uint32_t color)
{
    ol.color.top() = multiply(ol.color.top(), color & White);
}
void olPushColor()
{
    ol.color.push();
}
void olPopColor()
{
    ol.color.pop();
}

void olBegin(int primitive)
{
    if (ol.openStrokes == ol.builders.size())
        ol.builders.emplace_back();
    ol.builders[ol.openStrokes++].begin(primitive, ol.maxVertices);
}

void olVertex(float x, float y, uint32_t color)
{
    if (ol.openStrokes == 0)
        return;
    addVertex(x, y, multiply(color, ol.color.top()), true);
}

void olVertex3(float x, float y, float z, uint32_t color)
{
    if (ol.openStrokes == 0)
        return;
    const bool isVisible = project(x, y, z);
    addVertex(x, y, multiply(color, ol.color.top()), isVisible);
}

void olEnd()
{
    if (ol.openStrokes == 0)
        return;
    ol.builders[--ol.openStrokes].end(ol.style, ol.drawing);
}

void olLine(float x1, float y1, float x2, float y2, uint32_t color)
{
    olBegin(OL_LINESTRIP);
    olVertex(x1, y1, color);
    olVertex(x2, y2, color);
    olEnd();
}

void olDot(float x, float y, int points, uint32_t color)
{
    olBegin(OL_POINTS);
    for (int i = 0; i < points; ++i)
        olVertex(x, y, color);
    olEnd();
}

void olSetPixelShader(OLShader shader)
{
    ol.style.pixelShader = shader;
}

float olRenderFrame(int fps)
{
    while (ol.openStrokes > 0)
        olEnd();
    const OLRenderParams& params = ol.style.params;
    const int rate = std::max(params.rate, 1);
    ol.scanner.scan(ol.drawing,
        {std::max(rate / (fps > 0 ? fps : DefaultFps), 1), params.max_framelen, rate / SteadyFps,
            rate / FlickeringFps});
    ol.startFrame();
    return float(ol.scanner.points().size()) / rate;
}

void olDiscardFrame()
{
    ol.startFrame();
}

const std::vector<OLPoint>& olGetRenderedFrames()
{
    return ol.scanner.points();
}

int olGetRenderedPasses()
{
    return ol.scanner.passes();
}
