#include "zqSetup.h"

#include "zqAnimationBpmDelegator.h"
#include "zqCore.h"
#include "zqDialogs.h"
#include "zqFilterManager.h"
#include "zqLaserController.h"
#include "zqMaths.h"
#include "zqOpenOutside.h"
#include "zqSettingsWrapper.h"
#include "zqSoundAnalyzer.h"
#include "zqVisualizationTask.h"

#include <QCoreApplication>
#include <QFile>
#include <QUrl>
#include <qqml.h>

#include <algorithm>

static const QUrl SafetyVideo{"https://www.youtube.com/results?search_query=laser+show+safety"};
static const QString BurnPagesKey = QStringLiteral("setup/burnPages");

static constexpr double QuietestGain = 0.2;
static constexpr double LoudestGain = 5;

void zqSetup::registerMetaTypes()
{
    zqMultipleProjectorsSetup::registerMetaTypes();
    zqHueColorSetup::registerMetaTypes();
}

zqSetup::zqSetup(QObject* parent)
    : zqStoredObject(parent)
    , m_bpm(new zqBpmSetup(this))
    , m_colorFader(new zqColorFaderSetup(this))
    , m_colorStyle(new zqColorStyleSetup("colorStyleSetup", tr("Color Style"), this))
    , m_hueColor(new zqHueColorSetup(this))
    // Lives as long as the process: what ends after this object still finds it.
    , m_multipleProjectors(new zqMultipleProjectorsSetup(qApp))
    , m_projection(new zqProjectionSetup(this))
    , m_sliderManager(new zqSliderManager(this))
    , m_testPatterns(new zqTestPatternsSetup(m_multipleProjectors, this))
{
    qmlRegisterAnonymousType<zqBpmSetup>("Corvane", 1);
    qmlRegisterAnonymousType<zqColorFaderSetup>("Corvane", 1);
    qmlRegisterAnonymousType<zqColorStyleSetup>("Corvane", 1);
    qmlRegisterAnonymousType<zqHueColorSetup>("Corvane", 1);
    qmlRegisterAnonymousType<zqMultipleProjectorsSetup>("Corvane", 1);
    qmlRegisterAnonymousType<zqProjectionSetup>("Corvane", 1);

    set_rotZValue(int(zqCore::instance()->filterManager()->rotateFilter()->angle));
    storeSettings();
    tellZoom();
    connect(this, &zqSetup::isZoomValueChanged, this, &zqSetup::tellZoom);
    connect(this, &zqSetup::zoomValueChanged, this, &zqSetup::tellZoom);
    watchCalibration();
    restore();
}

/// The order is that in which a reset returns them.
void zqSetup::storeSettings()
{
    zqFilterManager* filters = zqCore::instance()->filterManager();
    zqVisualizationTask* task = zqCore::instance()->task();
    zqScaleFilter* scale = filters->globalScaleFilter();
    scale->setEnabled(m_isZoomValue);
    connect(this, &zqSetup::isZoomValueChanged, this, [=](bool isOn) { scale->setEnabled(isOn); });

    store("volumeCorrection", "setup/volumeCorrection", 0, [this] {
        zqSoundAnalyzer::s_volumeCoeff = float(zqMaths::adjustToRange(m_volumeCorrection, get_min_volumeCorrection(), 0,
            get_max_volumeCorrection(), QuietestGain, 1, LoudestGain));
    });
    store("soundgate", "setup/soundgate", 0, [=] { task->setSoundLevelGate(m_soundgate); });
    store("isSoundLevelFilterEnabled", "setup/isSoundLevelFilterEnabled", false,
        [=] { filters->soundLevelFilter()->setEnabled(m_isSoundLevelFilterEnabled); });
    store("soundLevelBorder", "setup/soundLevelBorder", 10,
        [=] { filters->soundLevelFilter()->setBorderValue(m_soundLevelBorder); });

    store("zoomValue", "setup/zoom", 50, [this] { applyPlace(); });
    store("effectsQuantity", "setup/effectsQuantity", 2);

    store("isStartupLogoAnimation", "setup/isStartupLogoAnimation", true,
        [=] { task->setIsShowLogo(m_isStartupLogoAnimation); });
    store("isAnimationRestart", "setup/isAnimationRestart", true,
        [this] { zqAnimationBpmDelegator::s_isRewinding = m_isAnimationRestart; });
    store("isStayOnTop", "setup/isStayOnTop", false);
    store("isCheckUpdate", "setup/isCheckUpdate", true);
    store("isInvertArrows", "setup/isInvertArrows", false);
    connect(this, &zqSetup::burnPagesChanged, this, [](bool isOn) { appSettings()->setValue(BurnPagesKey, isOn); });

    store("rotZValue", "setup/rotZ", 0, [this] { applyPlace(); });
    connect(filters, &zqFilterManager::placeReleased, this, &zqSetup::applyPlace);
}

/// A picture that fills the projection can't be moved.
void zqSetup::tellZoom()
{
    for (const zqProjectorSetup* projector : m_multipleProjectors->projectors()->items())
        projector->image()->setZoomedOut(m_isZoomValue && m_zoomValue != 100);
}

/// Unless the picture's place is held.
void zqSetup::applyPlace()
{
    zqFilterManager* filters = zqCore::instance()->filterManager();
    if (filters->isPlaceHeld())
        return;
    filters->globalScaleFilter()->setXScale(m_zoomValue / 100.0f);
    filters->globalScaleFilter()->setYScale(m_zoomValue / 100.0f);
    filters->rotateFilter()->angle = m_rotZValue;
}

void zqSetup::restore(bool isReset)
{
    // A slider that moves by itself would leave its default at once.
    if (isReset)
        for (zqSlider* slider : m_sliderManager->findChildren<zqSlider*>())
            slider->set_isMapped(false);
    m_bpm->restore(isReset);
    m_projection->restore(isReset);
    m_colorStyle->restore(isReset);
    m_multipleProjectors->restore(isReset);
    restoreColor(isReset);
    restoreStored(isReset);
    // The scale filter begins at full size, the setting does not.
    applyPlace();
    if (isReset)
        setBurnPages(false);
    else
        update_burnPages(appSettings()->value(BurnPagesKey, false).toBool());
}

void zqSetup::restoreColor(bool isReset)
{
    if (isReset) // the faders may have dimmed it
        zqCore::instance()->laserController()->switchOff();
    m_hueColor->restore(isReset);
    m_colorFader->restore(isReset);
}

void zqSetup::watchCalibration()
{
    const auto update = [this] {
        updateIsEffectsBlocked();
    };
    for (const zqProjectorSetup* projector : m_multipleProjectors->projectors()->items())
        connect(projector->deadzone(), &zqDeadzoneSetup::previewChanged, this, update);
    connect(m_testPatterns, &zqTestPatternsSetup::isActiveChanged, this, update);
    connect(m_testPatterns, &zqTestPatternsSetup::currentTestVisualizerChanged, this, update);
    connect(qApp, &QCoreApplication::aboutToQuit, this, &zqSetup::endCalibration);
}

void zqSetup::updateIsEffectsBlocked()
{
    const auto projectors = m_multipleProjectors->projectors()->items();
    const bool isPreview = std::any_of(projectors.begin(), projectors.end(),
        [](const zqProjectorSetup* projector) { return projector->deadzone()->get_preview(); });
    const bool isCalibrating = isPreview || m_testPatterns->isShown();
    isCalibrating ? m_hold.take() : m_hold.giveBack();
    update_isEffectsBlocked(isCalibrating);
}

/// At quit the pages may still be open, and the output must not hold their pictures.
void zqSetup::endCalibration()
{
    for (const zqProjectorSetup* projector : m_multipleProjectors->projectors()->items())
        projector->deadzone()->set_preview(false);
    m_testPatterns->set_isActive(false);
}

void zqSetup::setBurnPages(bool value)
{
    if (!update_burnPages(value))
        return;
    const QString text = tr("Pop and Burn modes now %1. Please restart %2 to apply changes");
    zqDialogs::instance()->inform(
        tr("Warning"), text.arg(value ? tr("enabled") : tr("disabled"), QCoreApplication::applicationName()));
}

void zqSetup::openSafetyUrl()
{
    openOutside(SafetyVideo);
}

QString zqSetup::readQrc(const QString& path) const
{
    QFile file(path);
    return file.open(QIODevice::ReadOnly) ? QString::fromUtf8(file.readAll().constData()) : QString();
}
