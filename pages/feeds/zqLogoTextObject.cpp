#include "zqLogoTextObject.h"

#include "zqAnimationBpmDrawer.h"
#include "zqPreviewHelper.h"
#include "zqRendererOpenlase.h"
#include "zqSvgFontManager.h"
#include "zqSvgReader.h"

static constexpr float LogoScale = 0.28f; ///< of the picture
static constexpr float Gap = 0.1f; ///< between emblem and text, united units
static constexpr float Margin = 0.03f; ///< of the picture, united units
static constexpr float AnimationX = -0.5f; ///< laser units
static constexpr float TextBesideAnimation = 0.45f; ///< united units
static constexpr float LogoFontSize = 1 / 11.f;
static const QString Digits = QStringLiteral("0123456789.+KM"); ///< a number that changes must not wait for its glyphs

zqLogoTextObject::zqLogoTextObject(const QString& logo)
    : m_labelInSpace({}, LogoFontSize)
{
    setFontFamily(0);
    setLogo(logo);
}

zqLogoTextObject::~zqLogoTextObject() = default;

void zqLogoTextObject::setLogo(const QString& path)
{
    const bool isAnimation = zqAnimationSequenceBezier::isValid(path);
    if (path == m_logoPath || !(isAnimation || path.endsWith(".svg", Qt::CaseInsensitive)))
        return;
    m_logoPath = path;
    m_logoJob.cancel();
    m_isLogoRead = false;
    m_animation = isAnimation ? std::make_unique<zqAnimationBpmDrawer>(path, nullptr) : nullptr;
    m_isStale = true;
    readFiles();
}

void zqLogoTextObject::setText(const QString& text)
{
    m_text = text;
    m_isStale = true;
    readFiles();
}

void zqLogoTextObject::set3d(bool is3d, bool isRotating)
{
    m_is3d = is3d;
    m_labelInSpace.setModeRotate(isRotating);
}

void zqLogoTextObject::setColorMode(int mode)
{
    m_label.drawer().setColorEffect(zqBezierCurveDrawer::ColorEffect(mode));
}

void zqLogoTextObject::setFontFamily(int font)
{
    m_font = font;
    m_isStale = true;
    readFiles();
}

void zqLogoTextObject::start()
{
    m_isRunning = true;
    readFiles();
    if (!m_animation)
        return;
    m_animation->loadAside();
    m_animation->start();
}

void zqLogoTextObject::stop()
{
    m_isRunning = false;
    if (m_animation)
        m_animation->stop();
}

/// The emblem fitted into -1..1, about its middle.
static zqBezierCurveObject readLogo(const QString& path)
{
    zqBezierCurveObject logo = zqSvgReader::loadSvg(path, zqSvgReader::FitDrawing);
    const zqRect box = logo.dim();
    logo.translate({-(box.left() + box.right()) / 2, -(box.bottom() + box.top()) / 2});
    return logo;
}

/// Not before they are needed: of all the emblems that a page has, one is on show.
void zqLogoTextObject::readFiles()
{
    if (!m_isRunning)
        return;
    m_glyphs.read(m_font, {m_text, Digits});
    if (m_animation || m_logoJob.isStarted())
        return;
    m_logoJob.start([path = m_logoPath] { return path.isEmpty() ? zqBezierCurveObject() : readLogo(path); },
        [this](zqBezierCurveObject logo) {
            m_logo = std::move(logo);
            m_isLogoRead = true;
        });
}

bool zqLogoTextObject::isRead() const
{
    return m_glyphs.isDone() && (m_animation || m_isLogoRead);
}

static float fontScale(int font)
{
    return font == 1 ? 0.82f : font == 5 ? 1.8f : 1;
}

static float letterSpace(int font)
{
    return font == 2 ? 0.5f : 1;
}

void zqLogoTextObject::place()
{
    m_isStale = false;
    for (zqTextLabel* label : {&m_label, static_cast<zqTextLabel*>(&m_labelInSpace)}) {
        label->setText(m_text);
        label->setFont(m_font);
        label->setFontSize(LogoFontSize * fontScale(m_font));
        label->setLetterSpace(letterSpace(m_font));
    }

    // The pair as it would like to stand, in united units.
    const bool hasLogo = !m_animation && !m_logo.isEmpty();
    const float logoWidth = m_animation ? LogoScale : hasLogo ? m_logo.dim().width() / 2 * LogoScale : 0;
    const float textWidth = m_label.getWidth();
    float logoX = (AnimationX + 1) / 2;
    float textX = TextBesideAnimation;
    if (hasLogo) {
        logoX = 0.5f - (Gap + textWidth) / 2;
        textX = logoX + logoWidth / 2 + Gap;
    }

    const float left = logoWidth > 0 ? logoX - logoWidth / 2 : textX;
    const float right = textX + textWidth;
    float fit = 1;
    if (left < Margin || right > 1 - Margin) {
        const float middle = (left + right) / 2;
        fit = std::min(1.f, (1 - 2 * Margin) / (right - left));
        logoX = 0.5f + (logoX - middle) * fit;
        textX = 0.5f + (textX - middle) * fit;
    }
    m_logoX = 2 * logoX - 1;
    m_logoScale = LogoScale * fit;
    for (zqTextLabel* label : {&m_label, static_cast<zqTextLabel*>(&m_labelInSpace)}) {
        label->setFontSize(label->getFontSize() * fit);
        label->setPosition({textX, 0.5f - label->getHeight() / 2});
    }
}

void zqLogoTextObject::drawLogo(zqRendererOpenlase* renderer) const
{
    renderer->pushMatrix();
    renderer->translate(m_logoX, 0);
    renderer->scale(m_logoScale, m_logoScale);
    if (m_animation)
        m_animation->draw(renderer);
    else
        m_logoDrawer.innerDraw(renderer, m_logo);
    renderer->popMatrix();
}

void zqLogoTextObject::innerDraw(zqRendererOpenlase* renderer)
{
    if (!isRead())
        return;
    if (m_isStale)
        place();
    // An emblem is small and has many short curves: with a point for each piece of them it would flicker.
    renderer->setRenderParamsGame();
    drawLogo(renderer);
    if (m_is3d)
        m_labelInSpace.innerDraw(renderer);
    else
        m_label.innerDraw(renderer);
}

QImage zqLogoTextObject::createPreview() const
{
    if (zqAnimationSequenceBezier::isValid(m_logoPath))
        return zqAnimationBpmDrawer(m_logoPath, nullptr).createPreview();
    if (m_logoPath.isEmpty())
        return {};
    return zqPreviewHelper::drawLaserImageFromBezier(zqSvgReader::loadSvg(m_logoPath, zqSvgReader::FitPage));
}
