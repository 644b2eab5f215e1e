#include "zqQSound.h"

#include <QAudioDeviceInfo>
#include <QCoreApplication>
#include <QFile>
#include <QSoundEffect>
#include <QThread>
#include <QUrl>

#include <algorithm>

static constexpr std::size_t MaxInstances = 8; ///< more at once are only louder

zqQSound::zqQSound(const QString& path)
    : m_path(path)
{
    // Instances start through this object's event loop, whoever made it.
    if (QCoreApplication::instance())
        moveToThread(QCoreApplication::instance()->thread());
}

zqQSound::~zqQSound() = default;

void zqQSound::play()
{
    QMetaObject::invokeMethod(this, &zqQSound::startInstance, Qt::QueuedConnection);
}

void zqQSound::stop()
{
    QMetaObject::invokeMethod(this, &zqQSound::stopInstances, Qt::QueuedConnection);
}

void zqQSound::setVolumeCoeff(float factor)
{
    m_volumeCoeff = factor;
    QMetaObject::invokeMethod(this, &zqQSound::applyVolume, Qt::QueuedConnection);
}

void zqQSound::startInstance()
{
    // Without an audio output an instance would never begin, and so never end.
    if ((m_isPlaying && !m_isOverlapping) || QAudioDeviceInfo::defaultOutputDevice().isNull())
        return;
    if (QSoundEffect* instance = idleInstance()) {
        instance->setLoopCount(m_loops);
        instance->play();
    }
}

QSoundEffect* zqQSound::idleInstance()
{
    for (QSoundEffect* instance : m_instances)
        if (!instance->isPlaying())
            return instance;
    if (m_instances.size() == MaxInstances || !QFile::exists(m_path))
        return nullptr;

    // Qt may warn of a parent in a different thread: it keeps something for all players on that of the music, and does
    // without it here. On that thread a sound would wait while a track opens, up to 0.7 s.
    auto* instance = new QSoundEffect(this);
    m_instances.push_back(instance);
    connect(instance, &QSoundEffect::playingChanged, this, &zqQSound::updateIsPlaying);
    instance->setSource(QUrl::fromLocalFile(m_path));
    applyVolume();
    return instance;
}

void zqQSound::stopInstances()
{
    for (QSoundEffect* instance : m_instances)
        instance->stop();
}

void zqQSound::applyVolume()
{
    for (QSoundEffect* instance : m_instances)
        instance->setVolume(double(m_volumeCoeff));
}

void zqQSound::updateIsPlaying()
{
    m_isPlaying = std::any_of(
        m_instances.begin(), m_instances.end(), [](const QSoundEffect* instance) { return instance->isPlaying(); });
}
