#include "zqHarpVisualizer.h"

#include "harpStrings.h"
#include "zqColorUtil.h"
#include "zqRendererOpenlase.h"

static constexpr int Passes = 2; ///< a frame, or the camera misses strings
static constexpr int Hold = 3; ///< points that the beam stands in each string

static constexpr unsigned White = 0xFFFFFF;
static constexpr unsigned Grey = 0x545454;
static constexpr unsigned Red = 0xFF0000;
static constexpr unsigned Green = 0x00FF00;
static constexpr unsigned Blue = 0x0000FF;

void zqHarpVisualizer::onShouldStart()
{
    setBeamRenderParams();
}

void zqHarpVisualizer::setStyle(Style style)
{
    const QMutexLocker lock(&m_mutex);
    m_look.style = style;
}

void zqHarpVisualizer::setHorizontal(bool isHorizontal)
{
    const QMutexLocker lock(&m_mutex);
    m_look.isHorizontal = isHorizontal;
}

void zqHarpVisualizer::setMajorScale(bool isMajorScale)
{
    const QMutexLocker lock(&m_mutex);
    m_look.isMajorScale = isMajorScale;
}

void zqHarpVisualizer::recvNotes(const std::vector<bool>& broken)
{
    const QMutexLocker lock(&m_mutex);
    m_look.broken = broken;
}

unsigned zqHarpVisualizer::colorOf(const Look& look, int string)
{
    const int tone = harp::noteOf(string, look.isMajorScale) % 12;
    switch (look.style) {
    case Default:
        return White;
    case Colorized:
        return size_t(string) < look.broken.size() && look.broken[size_t(string)] ? Blue : Green;
    case ClassicalHarp:
        return tone == 0 ? Red : tone == 5 ? Blue : Grey;
    case GreenAndWhite:
        return tone == 1 || tone == 3 || tone == 6 || tone == 8 || tone == 10 ? Green : Grey;
    case Spectrum:
        return zqColorUtil::colorHSV((float((string + 16) % 12) + 0.5f) * 30, 1, 1);
    }
    return White;
}

void zqHarpVisualizer::draw()
{
    // Strings that turn with the scene would leave the camera's picture.
    m_renderer->setFrameModes(zqRendererOpenlase::Skip3dRotation);
    m_mutex.lock();
    const Look look = m_look;
    m_mutex.unlock();

    const int count = harp::stringCount(look.isMajorScale);
    for (int pass = 0; pass < Passes; ++pass)
        for (int string = 0; string < count; ++string) {
            const float place = (float(string) + 0.5f) / float(count) * 2 - 1;
            const unsigned color = colorOf(look, string);
            look.isHorizontal ? m_renderer->dot(-place, 0, Hold, color) : m_renderer->dot(0, place, Hold, color);
        }
}
