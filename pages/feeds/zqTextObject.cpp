#include "zqTextObject.h"

#include "zqIldaObject.h"
#include "zqRendererOpenlase.h"
#include "zqSvgFontManager.h"

#include <utility>

static constexpr float FontSize = 0.0625f; ///< united units, at text size 1
static constexpr float SlowestSpeed = 0.005f;
static constexpr float SpeedInPlaceOfNone = 0.1f;
static constexpr float TickerSpeed = 1 / 50.f;
static constexpr float LabelSpeed = 2;
static constexpr double LogoFrameMs = 5; ///< at speed 1
static constexpr int MostLettersInSpace = 10000; ///< they are placed within 1.5 ms

zqTextObject::zqTextObject()
    : m_label({}, FontSize)
{
}

zqTextObject::~zqTextObject() = default;

/// Fonts of digits can't write messages.
int zqTextObject::font() const
{
    const zqSvgFontManager* fonts = zqSvgFontManager::instance();
    return fonts && fonts->font(m_style.font).isCounterOnly() ? 0 : m_style.font;
}

void zqTextObject::setStyle(const zqFeedStyle& style)
{
    m_style = style;
    if (std::abs(style.speed) < SlowestSpeed)
        m_style.speed = SpeedInPlaceOfNone;
    m_isStale = true;
    setLogoSpeed();
    readGlyphs();
}

void zqTextObject::setMessages(const QStringList& messages)
{
    const QStringList before = m_messages;
    correctMessages(messages);
    m_isNew |= m_messages != before;
}

void zqTextObject::correctMessages(const QStringList& messages)
{
    m_messages = messages;
    m_messages.removeAll(QString());
    m_isStale = true;
    readGlyphs();
}

static QString joined(const QStringList& messages)
{
    return messages.join(' ').left(MostLettersInSpace);
}

/// Not before they are needed: most texts of a list never run.
void zqTextObject::readGlyphs()
{
    if (m_isRunning)
        m_glyphs.read(font(), m_messages + QStringList(joined(m_messages)));
}

void zqTextObject::setLogo(const QString& path)
{
    if (path.isEmpty()) {
        m_logo.reset();
        return;
    }
    if (!m_logo) {
        m_logo = std::make_unique<zqIldaObject>(path, nullptr);
        m_logo->setLoopCount(1);
        setLogoSpeed();
    }
    m_logo->setFilePath(path);
}

void zqTextObject::setLogoSpeed()
{
    if (m_logo)
        m_logo->setBaseFrameDuration(LogoFrameMs / double(m_style.speed));
}

void zqTextObject::start()
{
    m_isRunning = true;
    readGlyphs();
    if (!m_logo)
        return;
    m_logo->loadAside();
    m_logo->start();
}

void zqTextObject::stop()
{
    m_isRunning = false;
    if (m_logo)
        m_logo->stop();
}

/// The file may be missing or empty, and then the text need not wait.
bool zqTextObject::isLogoPlaying() const
{
    return m_logo && !m_logo->isFinished() && (!m_logo->isLoaded() || m_logo->frameSize() > 0);
}

bool zqTextObject::isReady() const
{
    if (!m_isRunning || !m_isStartingOver) // a text on show stays until the next one is read
        return m_isRunning;
    return isLogoPlaying() ? m_logo->isLoaded() : !m_isStale || m_glyphs.isDone();
}

void zqTextObject::takeOver()
{
    m_isStale = false;
    m_ticker.setFont(font());
    m_ticker.setFontSize(FontSize * m_style.textSize);
    m_ticker.setLetterSpace(m_style.letterSpace);
    m_ticker.setSpeed(m_style.speed * TickerSpeed);
    m_ticker.drawer().setColorEffect(zqBezierCurveDrawer::ColorEffect(m_style.colorMode));

    m_label.setFont(font());
    m_label.setFontSize(FontSize * m_style.textSize);
    m_label.setLetterSpace(m_style.letterSpace);
    m_label.setSpeedCoeff(m_style.speed * LabelSpeed);
    m_label.setModeRotate(m_style.isRotating);

    if (std::exchange(m_isNew, false))
        m_ticker.setMessages(m_messages);
    else
        m_ticker.correctMessages(m_messages);
    m_label.setText(joined(m_messages));
}

void zqTextObject::innerDraw(zqRendererOpenlase* renderer)
{
    if (isLogoPlaying()) {
        renderer->setRenderParamsQuality();
        m_logo->draw(renderer);
        return;
    }
    if (m_isStale && m_glyphs.isDone()) // until then the text before stays
        takeOver();
    if (std::exchange(m_isStartingOver, false))
        m_ticker.startOver();
    renderer->setRenderParamsWriting();
    if (m_style.is3d)
        m_label.innerDraw(renderer);
    else
        m_ticker.draw(renderer);
}
