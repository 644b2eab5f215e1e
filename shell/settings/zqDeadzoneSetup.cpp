#include "zqDeadzoneSetup.h"

#include "zqCalibrationPicture.h"
#include "zqCore.h"
#include "zqDeadzoneTestVisualizer2.h"
#include "zqDialogs.h"
#include "zqHardwareFilter.h"
#include "zqHardwareManager.h"
#include "zqLaserController.h"
#include "zqPlaces.h"
#include "zqSettingsFile.h"
#include "zqSettingsWrapper.h"
#include "zqSetupKey.h"

static const QString ZonesKey = QStringLiteral("zones");

using Deadzone = zqDeadzoneFilter::Deadzone;

static float storedValue(const QSettings* settings, const char* key, float min, float max, float standard)
{
    bool isNumber = false;
    const float value = settings->value(key, standard).toFloat(&isNumber);
    return isNumber && value >= min && value <= max ? value : standard;
}

zqDeadzoneSetup::zqDeadzoneSetup(const QString& projectorId, zqHardwareFilter* filter, QObject* parent)
    : zqStoredObject(parent)
    , m_key(getSetupKey(projectorId) + "/deadzone")
    , m_place(projectorId.isEmpty() ? zqPlaces::First : zqPlaces::Second)
    , m_filter(filter)
    , m_testVisualizer(std::make_unique<zqDeadzoneTestVisualizer2>(filter))
{
    store("enabled", m_key + "/enabled", false, [this] { m_filter->deadzone()->setEnabled(m_enabled); });
    connect(this, &zqDeadzoneSetup::previewChanged, this, &zqDeadzoneSetup::showPreview);

    const auto edit = [this](auto signal, auto change) {
        connect(this, signal, this, [=](int value) {
            m_filter->deadzone()->updateFirst([=](Deadzone& zone) { (zone.*change)(value / Percent); });
            save();
        });
    };
    edit(&zqDeadzoneSetup::positionXChanged, &Deadzone::moveLeft);
    edit(&zqDeadzoneSetup::positionYChanged, &Deadzone::moveTop);
    edit(&zqDeadzoneSetup::widthChanged, &Deadzone::setWidth);
    edit(&zqDeadzoneSetup::heightChanged, &Deadzone::setHeight);
    edit(&zqDeadzoneSetup::attenuationChanged, &Deadzone::setAttenuation);
}

zqDeadzoneSetup::~zqDeadzoneSetup() = default;

void zqDeadzoneSetup::restore(bool isReset)
{
    restoreDeadzones(isReset);
    restoreStored(isReset);
    set_preview(false);
}

void zqDeadzoneSetup::restoreDeadzones(bool isReset)
{
    restoreFilter(isReset);
    const Deadzone first = m_filter->deadzone()->deadzones().front();
    set_attenuation(qRound(first.attenuation() * Percent));
    set_positionX(qRound(first.rect().x() * Percent));
    set_positionY(qRound(first.rect().y() * Percent));
    set_width(qRound(first.rect().width() * Percent));
    set_height(qRound(first.rect().height() * Percent));
    if (isReset)
        save();
}

void zqDeadzoneSetup::restoreFilter(bool isReset)
{
    std::vector<Deadzone> zones;
    if (!isReset) {
        QSettings* settings = appSettings();
        settings->beginGroup(m_key);
        const int count = zqSettingsFile::beginReadArray(*settings, ZonesKey);
        for (int i = 0; i < count; ++i) {
            settings->setArrayIndex(i);
            const float x = storedValue(settings, "x", -1, 1, 0);
            const float y = storedValue(settings, "y", -1, 1, 0);
            const float width = storedValue(settings, "width", 0, 1, 1);
            const float height = storedValue(settings, "height", 0, 1, 1);
            zones.emplace_back(QRectF(x, y, width, height), storedValue(settings, "attenuation", 0, 1, 1));
        }
        settings->endArray();
        settings->endGroup();
    }
    if (zones.empty())
        m_filter->deadzone()->resetToDefault();
    else
        m_filter->deadzone()->setDeadzones(std::move(zones));
}

void zqDeadzoneSetup::save()
{
    QSettings* settings = appSettings();
    settings->beginGroup(m_key);
    settings->beginWriteArray(ZonesKey);
    int index = 0;
    for (const Deadzone& zone : m_filter->deadzone()->deadzones()) {
        settings->setArrayIndex(index++);
        settings->setValue("attenuation", double(zone.attenuation()));
        settings->setValue("x", zone.rect().x());
        settings->setValue("y", zone.rect().y());
        settings->setValue("width", zone.rect().width());
        settings->setValue("height", zone.rect().height());
    }
    settings->endArray();
    settings->endGroup();
}

void zqDeadzoneSetup::add()
{
    m_filter->deadzone()->add(m_filter->deadzone()->deadzones().front());
    save();
}

void zqDeadzoneSetup::clear()
{
    if (!zqDialogs::instance()->confirm(tr("Clear safety zones"),
            tr("The laser goes off, and this projector loses all its safety zones but one, in the middle. Clear "
               "them?")))
        return;
    zqCore::instance()->laserController()->switchOff();
    restoreDeadzones(true);
}

/// The outlines lie on zones that other projectors may have to keep dark: those rest from before the first frame until
/// after the last.
void zqDeadzoneSetup::showPreview(bool isShown)
{
    const zqCore* core = zqCore::instance();
    if (isShown)
        core->hardwareManager()->setExplicitActiveDevice(m_place);
    showCalibration(zqCalibrationPicture::Zones, isShown ? m_testVisualizer.get() : nullptr);
    if (!isShown)
        core->hardwareManager()->setExplicitActiveDevice(zqPlaces::None);
}
