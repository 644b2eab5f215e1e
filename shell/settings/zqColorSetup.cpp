#include "zqColorSetup.h"

#include "zqCore.h"
#include "zqDialogs.h"
#include "zqLaserController.h"
#include "zqService.h"
#include "zqSettingsWrapper.h"
#include "zqSetupKey.h"

#include <qqml.h>

namespace {

struct Levels
{
    int red, green, blue;
};

struct Preset
{
    Levels max, min, gamma;
};

constexpr int FullPower = 255;
constexpr int StandardGamma = -50;
constexpr Preset Presets[] = {
    {{255, 255, 180}, {0, 0, 0}, {-50, -50, -50}}, // Prismet1W
    {{255, 255, 180}, {79, 99, 79}, {-17, -17, -6}}, // Quarrix1W
};
constexpr Preset UnknownPreset = {{255, 255, 255}, {0, 0, 0}, {-50, -50, -50}};

} // namespace

void zqColorSetup::registerMetaTypes()
{
    qmlRegisterUncreatableType<zqColorSetup>(
        "Corvane", 1, 0, "ZqColorSetupMode", "ZqColorSetupMode enum can't be created");
}

zqColorSetup::zqColorSetup(const QString& projectorId, zqHardwareFilter* filter, QObject* parent)
    : zqStoredObject(parent)
    , m_colorModes{tr("Prismet"), tr("Quarrix"), tr("Manual")}
    , m_colorBalances{tr("Balanced"), tr("Max Power")}
{
    const QString key = getSetupKey(projectorId);
    store("isTtlMode", key + "/isTtlMode", false, [=] {
        zqLaserController* laser = findService(&zqCore::laserController);
        if (laser && m_isTtlMode && !filter->ttlFilter()->enabled) // a channel that was dimmed shines in full
            laser->switchOff();
        filter->ttlFilter()->enabled = m_isTtlMode;
    });

    const auto storeLevel = [&](const char* property, const char* name, int standard, const int& value,
                                zqShared<float>* target, float scale) {
        store(property, key + name, standard, [&value, target, scale] { *target = value / scale; });
    };
    zqColorCurveFilter* curves = filter->baseColorCurveFilter();
    storeLevel("maxRValue", "/maxR", zqHardwareFilter::RedMaximum, m_maxRValue, &curves->red.maximum, 255);
    storeLevel("maxGValue", "/maxG", zqHardwareFilter::GreenMaximum, m_maxGValue, &curves->green.maximum, 255);
    storeLevel("maxBValue", "/maxB", zqHardwareFilter::BlueMaximum, m_maxBValue, &curves->blue.maximum, 255);
    storeLevel("minRValue", "/minR", 0, m_minRValue, &curves->red.minimum, 255);
    storeLevel("minGValue", "/minG", 0, m_minGValue, &curves->green.minimum, 255);
    storeLevel("minBValue", "/minB", 0, m_minBValue, &curves->blue.minimum, 255);
    storeLevel("gammaRValue", "/gammaR", StandardGamma, m_gammaRValue, &curves->red.gamma, 100);
    storeLevel("gammaGValue", "/gammaG", StandardGamma, m_gammaGValue, &curves->green.gamma, 100);
    storeLevel("gammaBValue", "/gammaB", StandardGamma, m_gammaBValue, &curves->blue.gamma, 100);

    // These are written, but each start begins with the manual calibration.
    QSettings* settings = appSettings();
    connect(this, &zqColorSetup::colorModeChanged, this, [=](int mode) {
        settings->setValue(key + "/colorMode", mode);
        restore();
    });
    connect(this, &zqColorSetup::colorBalanceChanged, this, [=](int balance) {
        settings->setValue(key + "/colorBalance", balance);
        restore();
    });
    connect(this, &zqColorSetup::isMaxModeChanged, this, [=](bool isMaxMode) {
        if (isStoring())
            settings->setValue(key + "/isMaxMode", isMaxMode);
        filter->colorFilter()->enabled = isMaxMode;
    });
    restore();
}

void zqColorSetup::askToReset()
{
    if (!zqDialogs::instance()->confirm(
            tr("Reset color balance"), tr("The laser goes off, and this projector loses its color balance. Reset it?")))
        return;
    zqCore::instance()->laserController()->switchOff();
    restore(true);
}

void zqColorSetup::updateColorSettings(bool isReset)
{
    if (m_colorMode == Manual) {
        restoreStored(isReset);
        return;
    }
    const bool isKnown = m_colorMode >= First && m_colorMode < Manual;
    const Preset& preset = isKnown ? Presets[m_colorMode] : UnknownPreset;
    const bool isMaxPower = m_colorBalance == MaxPower;
    set_isTtlMode(false);
    set_maxRValue(isMaxPower ? FullPower : preset.max.red);
    set_maxGValue(isMaxPower ? FullPower : preset.max.green);
    set_maxBValue(isMaxPower ? FullPower : preset.max.blue);
    set_minRValue(preset.min.red);
    set_minGValue(preset.min.green);
    set_minBValue(preset.min.blue);
    set_gammaRValue(preset.gamma.red);
    set_gammaGValue(preset.gamma.green);
    set_gammaBValue(preset.gamma.blue);
}
