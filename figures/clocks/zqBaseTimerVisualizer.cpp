#include "zqBaseTimerVisualizer.h"

#include "zqSvgFontManager.h"

#include <QMutexLocker>

/// What a font's digits need to look as large as those of the others.
static constexpr std::array<float, 8> FontSizes = {1.4f, 1.2f, 1.4f, 1.4f, 1.5f, 2.4f, 1, 1.3f};
static constexpr int WideFont = 2;
static constexpr float BaseTimerHeight = 0.2f; ///< of digits of the size 1

zqBaseTimerVisualizer::zqBaseTimerVisualizer(zqMelting melting)
    : m_melting(melting)
{
    m_isMusicAware = false;
}

void zqBaseTimerVisualizer::prepare()
{
    loadFont();
}

void zqBaseTimerVisualizer::startTimer()
{
    const QMutexLocker lock(&m_mutex);
    m_runTime.start();
}

void zqBaseTimerVisualizer::stopTimer()
{
    const QMutexLocker lock(&m_mutex);
    m_runTime.stop();
}

void zqBaseTimerVisualizer::reset()
{
    const QMutexLocker lock(&m_mutex);
    m_runTime.reset();
}

void zqBaseTimerVisualizer::setBezier(bool isBezier)
{
    const QMutexLocker lock(&m_mutex);
    m_isBezier = isBezier;
}

void zqBaseTimerVisualizer::setColorMode(int colorEffect)
{
    const QMutexLocker lock(&m_mutex);
    m_pen.setColorEffect(colorEffect);
    m_digits.setColorEffect(colorEffect);
}

void zqBaseTimerVisualizer::setFontFamily(int fontFamily)
{
    const zqSvgFontManager* fonts = zqSvgFontManager::instance();
    if (!fonts || fontFamily < 0 || fontFamily >= int(fonts->fonts().size()))
        return;
    m_font = fontFamily;
    if (m_isRunning)
        loadFont();
}

/// The beam goes on with the old one while the files are read.
void zqBaseTimerVisualizer::loadFont()
{
    if (m_loadedFont == m_font)
        return;
    m_loadedFont = m_font;
    auto text = std::make_unique<zqClockText>();
    text->read(m_font, m_font == WideFont ? 0.5f : 1);
    const QMutexLocker lock(&m_mutex);
    m_text.swap(text);
    m_textHeight = BaseTimerHeight * (size_t(m_font) < FontSizes.size() ? FontSizes[size_t(m_font)] : 1);
}

zqDayTime zqBaseTimerVisualizer::getTime() const
{
    const QMutexLocker lock(&m_mutex);
    return zqDayTime::fromMs(shownMs());
}

void zqBaseTimerVisualizer::draw()
{
    const QMutexLocker lock(&m_mutex);
    const zqDayTime time = zqDayTime::fromMs(shownMs());
    if (m_isBezier)
        m_digits.draw(m_renderer, digitsAt(time, true, m_runTime.isRunning() ? m_melting : NoMelting), MinuteTens);
    else if (m_text)
        drawText(time);
}

void zqBaseTimerVisualizer::drawText(const zqDayTime& time)
{
    zqTimeText text;
    if (time.hour > 0)
        text.number(time.hour).sign(':');
    text.number(time.minute).sign(':').number(time.second).sign('.').number(time.ms / 10);
    const zqClockText::Place place{{}, m_textHeight};
    m_pen.setBox(m_text->box(text, place));
    m_text->draw(m_renderer, m_pen, text, place);
}
