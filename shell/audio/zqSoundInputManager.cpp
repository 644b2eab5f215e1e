#include "zqSoundInputManager.h"

#include "zqDialogs.h"
#include "zqMusicManager.h"
#include "zqSettingsWrapper.h"

#include <qqml.h>

static const QString ChoiceKey = QStringLiteral("sound/info");
/// Microphones, line inputs and what the system itself plays.
static constexpr int ListedTypes = zqSoundDeviceInfo::AudioInput | zqSoundDeviceInfo::Loopback;

zqSoundInputManager::zqSoundInputManager(
    zqSoundDeviceManager* soundDevice, const zqMusicManager* music, QObject* parent)
    : QObject(parent)
    , m_soundDevice(soundDevice)
    , m_model(new zqSoundDeviceInfoModel(this))
{
    qmlRegisterAnonymousType<zqSoundDeviceInfoModel>("Corvane", 1);
    connect(m_soundDevice, &zqSoundDeviceManager::error, this, [](const QString& text) {
        zqDialogs::instance()->warn(tr("Sound input device error"),
            text + "\n"
                + tr("Choose another input, or close the program that uses this one. If none opens, restart Ravelin."));
    });

    initSoundInputList();
    connect(m_soundDevice, &zqSoundDeviceManager::inputsFound, this, [this] {
        const bool wasActive = update_isActive(false);
        initSoundInputList();
        emit currentSoundInputIndexChanged(get_currentSoundInputIndex()); // the empty box has moved by itself
        if (wasActive)
            activate();
    });
    connect(m_soundDevice, &zqSoundDeviceManager::inputTaken, this, [this](const zqSoundDeviceInfo& input) {
        const int row = m_model->indexOf(input);
        if (row >= 0)
            update_currentSoundInputIndex(row);
    });
    // The music manager speaks from the task thread; its level may be read anywhere.
    connect(music, &zqMusicManager::updated, this, [this, music] { update_soundLevel(music->realSoundLevel()); });
    activate();
}

void zqSoundInputManager::initSoundInputList()
{
    while (m_model->rowCount() > 0)
        m_model->remove(m_model->deviceInfo(0));
    m_model->setDescriptions(m_soundDevice->descriptions());
    const QList<zqSoundDeviceInfo> devices = m_soundDevice->getAvailableDevices(ListedTypes);
    for (const zqSoundDeviceInfo& device : devices)
        m_model->append(device);

    const QVariant stored = appSettings()->value(ChoiceKey);
    const int row = devices.indexOf(stored.value<zqSoundDeviceInfo>());
    // Another one serves while the user's own is absent. That stays stored, for when it is back.
    update_currentSoundInputIndex(row >= 0 ? row : defaultRow());
}

int zqSoundInputManager::defaultRow() const
{
    return qMax(0, m_model->indexOf(m_soundDevice->getDefaultDevice(zqSoundDeviceInfo::AudioInput)));
}

void zqSoundInputManager::activate()
{
    if (update_isActive(true))
        m_soundDevice->setDeviceInfo(m_model->deviceInfo(get_currentSoundInputIndex()));
}

void zqSoundInputManager::deactivate()
{
    if (update_isActive(false))
        m_soundDevice->setDeviceInfo({});
}

void zqSoundInputManager::doSetCurrentSoundInput(int soundInputIndex)
{
    if (!get_isActive() || soundInputIndex < 0 || soundInputIndex >= m_model->rowCount())
        return;
    const zqSoundDeviceInfo choice = m_model->deviceInfo(soundInputIndex);
    m_soundDevice->setDeviceInfo(choice);
    if (m_soundDevice->getDeviceInfo() == choice) {
        appSettings()->setValue(ChoiceKey, QVariant::fromValue(choice));
        update_currentSoundInputIndex(soundInputIndex);
    } else {
        // The input before goes on. The box has moved by itself and must be called back.
        emit currentSoundInputIndexChanged(get_currentSoundInputIndex());
    }
}

void zqSoundInputManager::resetToDefaltDevice()
{
    appSettings()->remove(ChoiceKey);
    update_currentSoundInputIndex(defaultRow());
    if (get_isActive())
        m_soundDevice->setDeviceInfo(m_model->deviceInfo(get_currentSoundInputIndex()));
}
