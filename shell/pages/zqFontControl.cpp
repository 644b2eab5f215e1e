#include "zqFontControl.h"

#include "zqCore.h"
#include "zqFontSupport.h"
#include "zqMaths.h"
#include "zqRandomGenerator.h"
#include "zqSvgFontManager.h"

#include <QTimer>
#include <qqml.h>

namespace {
/// Places in the style list with 3D.
enum Style
{
    Gradient,
    Striped,
    Rainbow,
    Solid3d,
    Rotating3d,
    NoStyle
};
} // namespace

/// The slider's middle is the font's own gap.
static double toLetterSpaceFactor(double space)
{
    return zqMaths::adjustToRange(space, 1, 4, 10, 0.5, 1, 5);
}

void zqFontControl::registerMetaTypes()
{
    qmlRegisterUncreatableType<zqFontControl>("Corvane", 1, 0, "ZqFontMode", "ZqFontMode enum can't be created");
}

zqFontControl::zqFontControl(const QString& prefix, Mode mode, QObject* parent)
    : zqStoredObject(parent)
    , m_mode(mode)
    , m_fonts(zqSvgFontManager::instance())
{
    if (m_fonts)
        m_fontList = m_fonts->titles(mode == MODE_TICKER);
    m_styleList = QStringList{tr("Gradient"), tr("Striped"), tr("Rainbow")};
    if (mode != MODE_NO_3D)
        m_styleList << tr("3D") << tr("3D rotate");
    m_styleList << tr("No Style");

    storeChoice(prefix);
}

void zqFontControl::storeChoice(const QString& prefix)
{
    store("currentStyleIndex", prefix + "/style", 0, {}, 0);
    store("currentFontIndex", prefix + "/font", defaultFontIndex(), {}, 0);
    store("speed", prefix + "/speed", 5, {}, 0);
    store("textSize", prefix + "/textSize", 1, {}, 1);
    store("letterSpace", prefix + "/letterSpace", 4, {}, 4);
    QTimer::singleShot(0, this, [this] { restoreStored(); });
}

int zqFontControl::defaultFontIndex() const
{
    return m_mode == MODE_TICKER || !m_fonts ? 0 : qMax(0, m_fonts->counterFontIndex());
}

void zqFontControl::init(zqFontSupport* support)
{
    const int style = get_currentStyleIndex();
    if (m_mode != MODE_NO_3D)
        support->set3d(style == Solid3d || style == Rotating3d, style == Rotating3d);
    support->setColorMode(style <= Rainbow ? style + 1 : 0);

    // A renderer that is an object takes its connections with it when it goes.
    auto* object = dynamic_cast<QObject*>(support);
    const QObject* receiver = object ? object : this;
    connect(this, &zqFontControl::currentStyleIndexChanged, receiver,
        [this, support](int changed) { applyStyle(support, changed); });

    support->setFontFamily(get_currentFontIndex());
    connect(
        this, &zqFontControl::currentFontIndexChanged, receiver, [support](int font) { support->setFontFamily(font); });
    if (m_mode != MODE_TICKER)
        return;

    support->setTextSize(get_textSize());
    connect(this, &zqFontControl::textSizeChanged, receiver, [support](float size) { support->setTextSize(size); });
    support->setLetterSpace(toLetterSpaceFactor(get_letterSpace()));
    connect(this, &zqFontControl::letterSpaceChanged, receiver,
        [support](double space) { support->setLetterSpace(toLetterSpaceFactor(space)); });
    support->setSpeed(get_speed() / 10.f);
    connect(this, &zqFontControl::speedChanged, receiver, [support](int speed) { support->setSpeed(speed / 10.f); });
}

/// The 3D styles keep the colours of the style before them.
void zqFontControl::applyStyle(zqFontSupport* support, int style) const
{
    if (m_mode == MODE_NO_3D) {
        support->setColorMode(style <= Rainbow ? style + 1 : 0);
        return;
    }
    support->set3d(style == Solid3d || style == Rotating3d, style == Rotating3d);
    if (style <= Rainbow || style == NoStyle)
        support->setColorMode(style <= Rainbow ? style + 1 : 0);
}

/// What autoplay chose is not in the settings: from there a reset would leave the user's own choice in them.
void zqFontControl::reset()
{
    restoreStored();
    restoreStored(true);
}

void zqFontControl::randomizeFontWithSize()
{
    zqRandomGenerator* random = zqRandomGenerator::instance();
    m_isRandomizing = true;
    set_currentStyleIndex(random->generate(0, get_styleList().size() - 1));
    if (!get_fontList().isEmpty())
        set_currentFontIndex(random->generate(0, get_fontList().size() - 1));
    set_textSize(random->generate(1, int(get_max_textSize())));
    m_isRandomizing = false;
}
