#include "zqDeviceChoice.h"

#include "zqSettingsWrapper.h"

#include <qqml.h>

static QString nameOf(const zqSoundDeviceInfo& device)
{
    return device.type() == zqSoundDeviceInfo::None ? QString() : device.name();
}

zqDeviceChoice::zqDeviceChoice(QObject* parent, const QString& nameKey)
    : QObject(parent)
    , m_nameKey(nameKey)
    , m_model(new zqSoundDeviceInfoModel(this))
{
    qmlRegisterAnonymousType<zqSoundDeviceInfoModel>("Corvane", 1);
    zqMidiInfo::registerMetaType();
    connect(this, &zqDeviceChoice::rowChanged, this, &zqDeviceChoice::onRowChanged);
    if (!m_nameKey.isEmpty())
        m_wanted = appSettings()->value(m_nameKey).toString();
}

void zqDeviceChoice::add(const zqSoundDeviceInfo& device)
{
    m_model->append(device);
    if (m_model->rowCount() == 1)
        m_chosen = device;
    restore();
}

/// While a device is chosen, a twin of its name that comes later changes nothing.
void zqDeviceChoice::restore()
{
    if (get_row() != 0)
        return;
    for (int row = 0; row < m_model->rowCount(); ++row)
        if (nameOf(m_model->deviceInfo(row)) == m_wanted) {
            set_row(row);
            return;
        }
}

void zqDeviceChoice::remove(const zqSoundDeviceInfo& device)
{
    const int removed = m_model->remove(device);
    if (removed < 0 || removed > get_row())
        return;
    if (removed < get_row()) {
        set_row(get_row() - 1);
        return;
    }
    // Nobody chose row 0: the name stays, and with it the device is chosen again when it is back.
    m_chosen = m_model->deviceInfo(0);
    set_row(0);
    emit chosenChanged(m_chosen);
}

void zqDeviceChoice::onRowChanged()
{
    const zqSoundDeviceInfo device = chosen();
    if (device == m_chosen)
        return;
    m_chosen = device;
    m_wanted = nameOf(device);
    if (!m_nameKey.isEmpty())
        appSettings()->setValue(m_nameKey, m_wanted);
    emit chosenChanged(device);
}
