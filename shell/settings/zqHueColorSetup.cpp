#include "zqHueColorSetup.h"

#include "zqColorSliderHelper.h"
#include "zqCore.h"
#include "zqFilterManager.h"
#include "zqSettingsWrapper.h"

#include <QScopedValueRollback>
#include <qqml.h>

static const QString TarselKey = QStringLiteral("setup_hueColor/isTarsel");
static const QString ColorShiftKey = QStringLiteral("setup_hueColor/colorShift");

static constexpr int None = zqHueColorSetup::get_min_hueValue();
static constexpr int HueWheel = zqHueColorSetup::get_max_hueValue();

void zqHueColorSetup::registerMetaTypes()
{
    qmlRegisterUncreatableType<zqHueColorSetup>(
        "Corvane", 1, 0, "ZqHueColorMode", "ZqHueColorMode enum can't be created");
}

zqHueColorSetup::zqHueColorSetup(QObject* parent)
    : zqStoredObject(parent)
{
    store("mode", "setup_hueColor/mode", Hue, [this] { choose(Mode(m_mode)); });
    store("hueValue", "setup_hueColor/hue", None, [this] { choose(Hue); });
    store("colorValue", "setup_hueColor/color", None, [this] { choose(Color); });
    store("colorShiftValue", ColorShiftKey, None, [this] { choose(ColorShift); });
    connect(this, &zqHueColorSetup::isTarselChanged, this, [this](bool isTarsel) {
        appSettings()->setValue(TarselKey, isTarsel);
        restore();
    });
    restore();
}

/// Moving a slider chooses its mode.
void zqHueColorSetup::choose(Mode mode)
{
    if (m_isTarsel)
        return;
    if (!m_isRestoring)
        set_mode(mode);
    updateHueFilterValue();
}

void zqHueColorSetup::restore(bool isReset)
{
    const QSettings* settings = appSettings();
    set_isTarsel(!isReset && settings->value(TarselKey, false).toBool());
    const QScopedValueRollback<bool> restoring(m_isRestoring, true);
    if (m_isTarsel) {
        set_mode(Color);
        set_hueValue(None);
        set_colorValue(zqColorSliderHelper::getValueFromColor(QColor(0, 255, 0)));
        set_colorShiftValue(None);
    } else {
        const bool hasTint = isReset || settings->contains(ColorShiftKey);
        restoreStored(isReset);
        // Without a choice of its own the tint follows the colour.
        if (!hasTint)
            set_colorShiftValue(m_colorValue);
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

    filters->hueShiftFilter()->shift = float(hue) / HueWheel;
    filters->hueShiftFilter()->enabled = hue != None;
    filters->hueFilter()->hue = float(color) / HueWheel;
    filters->hueFilter()->enabled = color != None;

    zqColorCurveFilter* curves = filters->colorCurveFilter();
    const QColor tint = zqColorSliderHelper::getColorFromValue(shift);
    curves->red.maximum = float(tint.redF());
    curves->green.maximum = float(tint.greenF());
    curves->blue.maximum = float(tint.blueF());
    curves->enabled = shift != None;
}
