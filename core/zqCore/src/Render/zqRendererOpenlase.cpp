#include "zqRendererOpenlase.h"

#include "zqFrameCapacity.h"

#include <algorithm>
#include <cmath>

namespace {

constexpr float OnePointPerVertex = 9999;
constexpr float Cos30 = 0.8660254f;
constexpr int RectCornerPoints = 2;
constexpr int OrderAndDirectionKept = OL_RENDER_NOREORDER | OL_RENDER_NOREVERSE;

/// A frame has no room for more; scripts ask for anything.
int limited(int points)
{
    return std::min(points, int(zqFrameCapacity));
}

} // namespace

zqRendererOpenlase::~zqRendererOpenlase()
{
    olShutdown();
}

bool zqRendererOpenlase::init()
{
    if (!olInit(zqFrameCapacity))
        return false;
    m_frame.reserve(zqFrameCapacity);
    setRenderParamsQuality();
    return true;
}

void zqRendererOpenlase::begin(int mode)
{
    olBegin(mode);
}

void zqRendererOpenlase::vertex(float x, float y, unsigned color, int repeat)
{
    for (int i = limited(repeat); i > 0; --i)
        olVertex(x, y, color);
}

void zqRendererOpenlase::vertex3(float x, float y, float z, unsigned color, int repeat)
{
    for (int i = limited(repeat); i > 0; --i)
        olVertex3(x, y, z, color);
}

void zqRendererOpenlase::end()
{
    olEnd();
}

void zqRendererOpenlase::line(float x1, float y1, float x2, float y2, unsigned color)
{
    olLine(x1, y1, x2, y2, color);
}

void zqRendererOpenlase::rect(float x, float y, float w, float h, unsigned color)
{
    begin(OL_LINESTRIP);
    vertex(x, y, color, RectCornerPoints);
    vertex(x + w, y, color, RectCornerPoints);
    vertex(x + w, y + h, color, RectCornerPoints);
    vertex(x, y + h, color, RectCornerPoints);
    vertex(x, y, color, RectCornerPoints);
    end();
}

void zqRendererOpenlase::dot(float x, float y, int points, unsigned color)
{
    olDot(x, y, limited(points), color);
}

void zqRendererOpenlase::drawPoints(float x, float y, unsigned color, int count, float spread)
{
    std::uniform_real_distribution<float> offset(-1, 1);
    begin(OL_POINTS);
    for (int i = limited(count); i > 0; --i) {
        const float dx = spread * offset(m_random);
        vertex(x + dx, y + spread * offset(m_random), color);
    }
    end();
}

void zqRendererOpenlase::drawCircle(
    float x, float y, float radius, unsigned color, float startAngle, int minPoints, int pointsPerUnit, int overlap)
{
    const float wanted = pointsPerUnit * radius;
    const int forRadius = wanted > 0 ? int(std::min(wanted, float(zqFrameCapacity))) : 0;
    const int steps = std::max({forRadius, limited(minPoints), 1});
    overlap = limited(overlap);
    begin(OL_POINTS);
    for (int i = -overlap; i <= steps + overlap; ++i) {
        const float angle = startAngle + 2 * float(M_PI) * i / steps;
        const bool isLit = i >= 0 && i <= steps;
        vertex(x + radius * std::cos(angle), y + radius * std::sin(angle), isLit ? color : 0);
    }
    end();
}

void zqRendererOpenlase::loadIdentity()
{
    olLoadIdentity();
}
void zqRendererOpenlase::pushMatrix()
{
    olPushMatrix();
}
void zqRendererOpenlase::popMatrix()
{
    olPopMatrix();
}
void zqRendererOpenlase::translate(float x, float y)
{
    olTranslate(x, y);
}
void zqRendererOpenlase::scale(float x, float y)
{
    olScale(x, y);
}
void zqRendererOpenlase::rotate(float radians)
{
    olRotate(radians);
}
void zqRendererOpenlase::multMatrix(const float* m)
{
    olMultMatrix(m);
}

void zqRendererOpenlase::loadIdentity3()
{
    olLoadIdentity3();
}
void zqRendererOpenlase::pushMatrix3()
{
    olPushMatrix3();
}
void zqRendererOpenlase::popMatrix3()
{
    olPopMatrix3();
}
void zqRendererOpenlase::translate3(float x, float y, float z)
{
    olTranslate3(x, y, z);
}
void zqRendererOpenlase::scale3(float x, float y, float z)
{
    olScale3(x, y, z);
}
void zqRendererOpenlase::rotate3X(float radians)
{
    olRotate3X(radians);
}
void zqRendererOpenlase::rotate3Y(float radians)
{
    olRotate3Y(radians);
}
void zqRendererOpenlase::rotate3Z(float radians)
{
    olRotate3Z(radians);
}

void zqRendererOpenlase::frustum(float left, float right, float bottom, float top, float near, float far)
{
    olFrustum(left, right, bottom, top, near, far);
}

void zqRendererOpenlase::transformVertex3(float* x, float* y, float* z)
{
    olTransformVertex3(x, y, z);
}

void zqRendererOpenlase::setSceneTurn(float aboutX, float aboutY)
{
    m_sceneTurnX = aboutX;
    m_sceneTurnY = aboutY;
}

void zqRendererOpenlase::turnScene()
{
    rotate3X(m_sceneTurnX);
    rotate3Y(m_sceneTurnY);
}

void zqRendererOpenlase::multColor(unsigned color)
{
    olMultColor(color);
}
void zqRendererOpenlase::pushColor()
{
    olPushColor();
}
void zqRendererOpenlase::popColor()
{
    olPopColor();
}

void zqRendererOpenlase::setRenderParams(const OLRenderParams* params)
{
    olSetRenderParams(params);
}

OLRenderParams zqRendererOpenlase::renderParams() const
{
    OLRenderParams params;
    olGetRenderParams(&params);
    return params;
}

void zqRendererOpenlase::setRenderParamsQuality()
{
    OLRenderParams params;
    params.rate = rate();
    params.on_speed = params.off_speed = 0.025f;
    params.start_wait = 6;
    params.start_dwell = params.curve_dwell = params.corner_dwell = params.end_dwell = 1;
    params.end_wait = 2;
    params.curve_angle = 0.866158f;
    setRenderParams(&params);
}

void zqRendererOpenlase::setRenderParamsBezier()
{
    OLRenderParams params;
    params.rate = rate();
    params.on_speed = params.off_speed = 0.0625f;
    params.start_wait = 8;
    params.start_dwell = 2;
    params.curve_dwell = 1;
    params.corner_dwell = 3;
    params.end_dwell = 2;
    params.end_wait = 1;
    params.curve_angle = Cos30;
    params.snap = 0.001f;
    params.flatness = 0.00001f;
    params.render_flags = OL_RENDER_GRAYSCALE | OrderAndDirectionKept;
    params.max_framelen = rate() / 30;
    setRenderParams(&params);
}

void zqRendererOpenlase::setRenderParamsRaw()
{
    OLRenderParams params;
    params.rate = rate();
    params.on_speed = params.off_speed = OnePointPerVertex;
    params.render_flags = OrderAndDirectionKept;
    setRenderParams(&params);
}

void zqRendererOpenlase::setRenderParamsSpeed()
{
    OLRenderParams params;
    params.rate = rate();
    params.on_speed = params.off_speed = 0.1f;
    params.start_wait = 4;
    params.start_dwell = params.curve_dwell = params.corner_dwell = params.end_dwell = 1;
    params.end_wait = 1;
    params.render_flags = OrderAndDirectionKept;
    params.max_framelen = rate() / 30;
    setRenderParams(&params);
}

void zqRendererOpenlase::setRenderParamsGame()
{
    setRenderParamsQuality();
    OLRenderParams params = renderParams();
    params.snap = 0.001f;
    params.flatness = 4e-6f;
    params.render_flags |= OL_RENDER_SMOOTH;
    params.corner_dwell = 2;
    params.max_framelen = rate() / 30;
    setRenderParams(&params);
}

void zqRendererOpenlase::setRenderParamsWriting()
{
    setRenderParamsGame();
    OLRenderParams params = renderParams();
    params.start_wait = 4;
    params.corner_dwell = params.end_wait = 1;
    setRenderParams(&params);
}

const zqVertexFrame& zqRendererOpenlase::renderFrame(int fps)
{
    // The rate may have changed since the parameters were set.
    OLRenderParams params = renderParams();
    params.rate = rate();
    setRenderParams(&params);
    m_lastFrameSeconds = olRenderFrame(fps);

    constexpr float Channel = 1.0f / 255;
    m_frame.clear();
    for (const OLPoint& p : olGetRenderedFrames()) {
        m_frame.emplace_back(
            p.x, p.y, (p.color >> 16 & 0xFF) * Channel, (p.color >> 8 & 0xFF) * Channel, (p.color & 0xFF) * Channel);
    }
    return m_frame;
}

void zqRendererOpenlase::discardFrame()
{
    olDiscardFrame();
}
