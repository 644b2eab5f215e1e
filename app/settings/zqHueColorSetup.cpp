#include "zqHueColorSetup.h"

#include "zqColorSliderHelper.h"
#include "zqCore.h"
#include "zqFilterManager.h"
#include "zqSettingsWrapper.h"

#include <QScopedValueRollback>
#include <qqml.h>

static const QString TarselKey = QStringLiteral("setup_hueColor/isTarsel");
static const QString ModeKey = QStringLiteral("setup_hueColor/mode");
static const QString HueKey = QStringLiteral("setup_hueColor/hue");
static const QString ColorKey = QStringLiteral("setup_hueColor/color");
static const QString ColorShiftKey = QStringLiteral("setup_hueColor/colorShift");

static constexpr int None = -1;
static constexpr int Wheel = 1530;

static QSettings* settings()
{
    return zqSettingsWrapper::instance()->settings();
}

/// The stored number, or the present one when the file holds none that makes sense.
static int stored(const QString& key, int standard, int min, int max, int present)
{
    const int value = settings()->value(key, standard).toInt();
    return value >= min && value <= max ? value : present;
}

void zqHueColorSetup::registerMetaTypes()
{
    qmlRegisterUncreatableType<zqHueColorSetup>(
        "Corvane", 1, 0, "ZqHueColorMode", "ZqHueColorMode enum can't be created");
}

zqHueColorSetup::zqHueColorSetup(QObject* parent)
    : zqPropertyObject(parent)
{
    connect(this, &zqHueColorSetup::isTarselChanged, this, [this](bool isTarsel) {
        settings()->setValue(TarselKey, isTarsel);
        restore();
    });
    connect(this, &zqHueColorSetup::modeChanged, this, [this](int mode) {
        if (m_isTarsel || m_isRestoring)
            return;
        settings()->setValue(ModeKey, mode);
        updateHueFilterValue();
    });
    connect(this, &zqHueColorSetup::hueValueChanged, this, [this](int v) { onValueChanged(HueKey, v, Hue); });
    connect(this, &zqHueColorSetup::colorValueChanged, this, [this](int v) { onValueChanged(ColorKey, v, Color); });
    connect(this, &zqHueColorSetup::colorShiftValueChanged, this,
        [this](int v) { onValueChanged(ColorShiftKey, v, ColorShift); });
    restore();
}

/// Moving a slider chooses its mode.
void zqHueColorSetup::onValueChanged(const QString& key, int value, Mode mode)
{
    if (m_isTarsel)
        return;
    settings()->setValue(key, value);
    updateHueFilterValue();
    if (!m_isRestoring)
        set_mode(mode);
}

void zqHueColorSetup::restore(bool isReset)
{
    set_isTarsel(!isReset && settings()->value(TarselKey, false).toBool());
    if (!m_isTarsel) {
        restoreNonTarsel(isReset);
        return;
    }
    set_mode(Color);
    set_hueValue(None);
    set_colorValue(zqColorSliderHelper::getValueFromColor(QColor(0, 255, 0)));
    set_colorShiftValue(None);
    updateHueFilterValue();
}

void zqHueColorSetup::restoreNonTarsel(bool isReset)
{
    int mode = Hue;
    int hue = None;
    int color = None;
    int colorShift = None;
    if (!isReset) {
        mode = stored(ModeKey, Hue, First, Last, m_mode);
        hue = stored(HueKey, None, None, Wheel, m_hueValue);
        color = stored(ColorKey, None, None, Wheel, m_colorValue);
        colorShift = stored(ColorShiftKey, color, None, Wheel, m_colorShiftValue);
    }
    set_mode(mode);
    {
        const QScopedValueRollback<bool> restoring(m_isRestoring, true);
        set_hueValue(hue);
        set_colorValue(color);
        set_colorShiftValue(colorShift);
    }
    updateHueFilterValue();
}

/// Only the value of the present mode has an effect.
void zqHueColorSetup::updateHueFilterValue()
{
    const int hue = m_mode == Hue ? m_hueValue : None;
    const int color = m_mode == Color ? m_colorValue : None;
    const int shift = m_mode == ColorShift ? m_colorShiftValue : None;
    zqFilterManager* filters = zqCore::instance()->filterManager();

    filters->hueShiftFilter()->shift = float(hue) / Wheel;
    filters->hueShiftFilter()->enabled = hue != None;
    filters->hueFilter()->hue = float(color) / Wheel;
    filters->hueFilter()->enabled = color != None;

    zqColorCurveFilter* curves = filters->colorCurveFilter();
    const QColor tint = zqColorSliderHelper::getColorFromValue(shift);
    curves->red.maximum = tint.redF();
    curves->green.maximum = tint.greenF();
    curves->blue.maximum = tint.blueF();
    curves->enabled = shift != None;
}
