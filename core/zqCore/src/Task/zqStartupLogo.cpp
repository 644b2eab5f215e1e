#include "zqStartupLogo.h"

#include "zqClamp.h"
#include "zqColorUtil.h"
#include "zqRendererOpenlase.h"

#include <cmath>

namespace {

/// Cubic curves: a start, then three points each. The baseline is at 0, small letters are 1 high.
constexpr float Stem[][2] = {{0.756f, 1.8f}, {0.626f, 1.3f}, {0.481f, 0.55f}, {0.26f, 0.18f}, {0.133f, -0.03f},
    {-0.089f, -0.04f}, {-0.134f, 0.12f}};
constexpr float Name[][2] = {{0.092f, 1.42f}, {0.209f, 1.86f}, {0.753f, 2.06f}, {1.136f, 1.98f}, {1.654f, 1.88f},
    {1.418f, 1.08f}, {0.554f, 1.02f}, {0.876f, 0.98f}, {0.72f, 0}, {1.12f, 0}, {1.34f, 0}, {1.555f, 0.34f},
    {1.796f, 0.62f}, {2.009f, 0.86f}, {2.346f, 1.12f}, {2.618f, 0.9f}, {2.326f, 1.12f}, {1.809f, 0.86f}, {1.708f, 0.4f},
    {1.594f, -0.12f}, {2.169f, -0.14f}, {2.618f, 0.9f}, {2.45f, 0.5f}, {2.34f, 0}, {2.6f, 0}, {2.78f, 0},
    {2.904f, 0.2f}, {3.066f, 0.48f}, {3.198f, 0.72f}, {3.2f, 1}, {3.34f, 1}, {3.54f, 1}, {3.16f, 0}, {3.36f, 0},
    {3.6f, 0}, {4.014f, 0.52f}, {4, 1}, {3.856f, 0.62f}, {3.959f, 0.45f}, {4.181f, 0.46f}, {4.55f, 0.5f},
    {4.881f, 0.64f}, {4.885f, 0.84f}, {4.878f, 1.08f}, {4.331f, 1.05f}, {4.179f, 0.45f}, {4.096f, 0.12f}, {4.28f, 0},
    {4.48f, 0}, {4.72f, 0}, {4.904f, 0.2f}, {5.079f, 0.45f}, {5.469f, 0.95f}, {5.951f, 1.55f}, {5.886f, 1.98f},
    {5.741f, 2.14f}, {5.442f, 1.6f}, {5.222f, 0.6f}, {5.134f, 0.2f}, {5.16f, 0}, {5.33f, 0}, {5.53f, 0}, {5.694f, 0.2f},
    {5.876f, 0.48f}, {5.975f, 0.66f}, {6.046f, 0.8f}, {6.146f, 0.98f}, {6, 0.5f}, {5.81f, 0}, {6.05f, 0}, {6.23f, 0},
    {6.354f, 0.2f}, {6.536f, 0.48f}, {6.635f, 0.66f}, {6.726f, 0.8f}, {6.786f, 0.98f}, {6.682f, 0.6f}, {6.596f, 0.3f},
    {6.514f, 0.02f}, {6.702f, 0.6f}, {7.02f, 1}, {7.25f, 1}, {7.55f, 1}, {7.05f, 0}, {7.37f, 0}, {7.59f, 0},
    {7.803f, 0.24f}, {8.058f, 0.4f}};
constexpr float Dot[][2] = {{6.127f, 1.44f}, {6.131f, 1.46f}, {6.156f, 1.48f}, {6.18f, 1.5f}};

constexpr float Scale = 0.215f;
constexpr float CentreX = 3.96f;
constexpr float CentreY = 0.95f;
constexpr int PiecesPerCurve = 12;

constexpr float WritingSeconds = 2.1f;
constexpr float FadingSeconds = 0.35f;
constexpr float Saturation = 0.88f;
constexpr float GlowBehindPen = 0.5f; ///< way on which fresh ink cools down from white

template <int N> constexpr int count(const float (&)[N][2])
{
    return N;
}

/// Starts and stops gently.
float ease(float t)
{
    return t * t * (3 - 2 * t);
}

} // namespace

zqStartupLogo::zqStartupLogo()
{
    setPosition({1, 1});
    m_isMusicAware = false;
    addStroke(Stem, count(Stem));
    addStroke(Name, count(Name));
    addStroke(Dot, count(Dot));
}

void zqStartupLogo::addStroke(const float (*points)[2], int count)
{
    for (int first = 0; first + 3 < count; first += 3) {
        const float(*p)[2] = points + first;
        for (int piece = first == 0 ? 0 : 1; piece <= PiecesPerCurve; ++piece) {
            const float t = float(piece) / PiecesPerCurve;
            const float u = 1 - t;
            const auto along = [&](int axis) {
                return u * u * (u * p[0][axis] + 3 * t * p[1][axis]) + t * t * (3 * u * p[2][axis] + t * p[3][axis]);
            };
            Node node{(along(0) - CentreX) * Scale, (along(1) - CentreY) * Scale};
            node.isStart = first == 0 && piece == 0;
            if (!m_nodes.empty()) {
                const Node& last = m_nodes.back();
                node.way = last.way + (node.isStart ? 0 : std::hypot(node.x - last.x, node.y - last.y));
            }
            m_nodes.push_back(node);
        }
    }
}

void zqStartupLogo::draw()
{
    m_elapsed += m_renderer->getLastFrameDeltaSeconds();

    const OLRenderParams contentParams = m_renderer->renderParams();
    OLRenderParams params;
    params.on_speed = 0.01f; // the whole name fills a frame
    params.off_speed = 0.05f;
    params.start_wait = 6;
    params.end_wait = 4;
    params.render_flags = OL_RENDER_NOREORDER | OL_RENDER_NOREVERSE;
    m_renderer->setRenderParams(&params);

    const float pen = penWay();
    for (size_t i = 0; i < m_nodes.size() && m_nodes[i].way <= pen; ++i) {
        const Node& node = m_nodes[i];
        if (node.isStart) {
            m_renderer->end();
            m_renderer->begin(OL_LINESTRIP);
        }
        m_renderer->vertex(node.x, node.y, colorAt(node, pen));
    }
    m_renderer->end();
    m_renderer->setRenderParams(&contentParams);
}

float zqStartupLogo::penWay() const
{
    return m_nodes.back().way * ease(clamp01(m_elapsed / WritingSeconds));
}

/// A band of colours that moves through the name; the ink is white where the pen has just been.
unsigned zqStartupLogo::colorAt(const Node& node, float pen) const
{
    const float hue = 222 + 62 * std::sin(1.6f * node.x - 2.4f * m_elapsed);
    const bool isWriting = m_elapsed < WritingSeconds;
    const float glow = isWriting ? clamp01(1 - (pen - node.way) / GlowBehindPen) : 0;
    const float brightness = clamp01((Seconds - m_elapsed) / FadingSeconds);
    return zqColorUtil::colorHSV(hue, Saturation * (1 - glow), brightness);
}
