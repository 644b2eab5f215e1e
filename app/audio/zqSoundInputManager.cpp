#include "zqSoundInputManager.h"

#include "zqDialogs.h"
#include "zqMusicManager.h"
#include "zqSettingsWrapper.h"

#include <qqml.h>

static const QString ChoiceKey = QStringLiteral("sound/info");
/// Microphones, line inputs and what the system itself plays.
static constexpr int ListedTypes = zqSoundDeviceInfo::AudioInput | zqSoundDeviceInfo::Loopback;
static constexpr int WatchMs = 2000;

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
    // The music manager speaks from the task thread; its level may be read anywhere.
    connect(music, &zqMusicManager::updated, this, [this, music] { update_soundLevel(music->realSoundLevel()); });
    activate();
    watchServer();
}

void zqSoundInputManager::initSoundInputList()
{
    QHash<QString, QString> descriptions;
    m_serverInputs = soundServerInputs();
    for (const auto& [name, input] : m_serverInputs)
        descriptions.insert(QString::fromStdString(name), QString::fromStdString(input.description));
    m_model->setDescriptions(descriptions);

    const QList<zqSoundDeviceInfo> devices = m_soundDevice->getAvailableDevices(ListedTypes);
    for (const zqSoundDeviceInfo& device : devices)
        m_model->append(device);

    const QVariant stored = appSettings()->value(ChoiceKey);
    const int row = devices.indexOf(stored.value<zqSoundDeviceInfo>());
    if (row >= 0)
        update_currentSoundInputIndex(row);
    else
        resetToDefaltDevice();
}

/// The server may take its time to answer, so it is asked aside.
void zqSoundInputManager::watchServer()
{
    m_watchTimer.setInterval(WatchMs);
    connect(&m_watchTimer, &QTimer::timeout, this, [this] {
        m_watch.start(soundServerInputs, [this](const ServerInputs& inputs) {
            QMetaObject::invokeMethod(
                this, [this, inputs] { returnToPluggedInput(inputs); }, Qt::QueuedConnection);
        });
    });
    m_watchTimer.start();
}

/// The server moves the stream of an unplugged input to another one and leaves it there, with sound that flows. A
/// stream that the user moved stays where it is.
void zqSoundInputManager::returnToPluggedInput(const ServerInputs& inputs)
{
    const std::string current = m_soundDevice->getDeviceInfo().name().toStdString();
    for (const auto& [name, input] : inputs) {
        const auto [known, isNew] = m_serverInputs.insert({name, input});
        const bool isPluggedAgain = !isNew && known->second.number != input.number;
        known->second = input;
        if (isPluggedAgain && name == current)
            m_soundDevice->reopenAudioInput();
    }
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
    const int row = m_model->indexOf(m_soundDevice->getDefaultDevice(zqSoundDeviceInfo::AudioInput));
    update_currentSoundInputIndex(qMax(0, row));
    if (get_isActive())
        m_soundDevice->setDeviceInfo(m_model->deviceInfo(get_currentSoundInputIndex()));
}
