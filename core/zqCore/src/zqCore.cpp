#include "zqCore.h"

#include "zqAudioDecoder.h"
#include "zqBufferManager.h"
#include "zqDataDispatcher.h"
#include "zqFilterManager.h"
#include "zqHardwareManager.h"
#include "zqLaserController.h"
#include "zqMusicManager.h"
#include "zqSoundDeviceManager.h"
#include "zqStoredPath.h"
#include "zqSvgFontManager.h"
#include "zqTaskManager.h"
#include "zqVisualizationTask.h"

#include <QCoreApplication>
#include <QDebug>

static zqCore* s_instance = nullptr;

void zqCore::initResources()
{
    zqSoundDeviceManager::registerMetaType();
}

zqCore* zqCore::create(QObject* parent)
{
    return new zqCore(parent);
}

zqCore* zqCore::instance()
{
    return s_instance;
}

zqCore::zqCore(QObject* parent)
    : QObject(parent)
{
    s_instance = this;
    setStorageDir(QCoreApplication::applicationDirPath());
    setResourceDir(QCoreApplication::applicationDirPath() + "/../Resources");
}

zqCore::~zqCore()
{
    shutdown();
    zqMusicManager::setHeard(nullptr);
    while (!m_managers.empty()) {
        QObject* manager = m_managers.back();
        m_managers.pop_back();
        delete manager;
    }
    s_instance = nullptr;
}

void zqCore::setStorageDir(const QString& path)
{
    m_storageDir = path;
    zqStoredPath::setStorageDir(path);
}
void zqCore::setResourceDir(const QString& path)
{
    m_resourceDir = path;
    zqStoredPath::setResourceDir(path);
}

template <class Manager, class... Arguments> void zqCore::add(Manager*& manager, Arguments... arguments)
{
    manager = new Manager(arguments...);
    m_managers.push_back(manager);
}

bool zqCore::initialize()
{
    add(m_audioDecoder, this);
    add(m_svgFontManager, m_resourceDir, this);
    add(m_filterManager, this);
    add(m_bufferManager, this);
    add(m_hardwareManager, m_filterManager, this);
    add(m_dataDispatcher, m_hardwareManager, m_bufferManager, this);
    add(m_taskManager, m_bufferManager, this);
    add(m_musicManager, this);
    m_filterManager->setMusicManager(m_musicManager);
    zqMusicManager::setHeard(m_musicManager);
    add(m_soundDeviceManager, this);
    // Without a parent: it moves to the task thread.
    add(m_task, m_musicManager, m_audioDecoder, m_soundDeviceManager, m_filterManager);
    if (!m_taskManager->run(m_task)) {
        qCritical("Error initializing openlase!!!");
        return false;
    }
    add(m_laserController, m_hardwareManager, m_dataDispatcher, this);
    // Dark before anything else is taken down.
    connect(qApp, &QCoreApplication::aboutToQuit, m_dataDispatcher, &zqDataDispatcher::stop);
    // With the first turn of the event loop the window is there to show the first frames.
    QMetaObject::invokeMethod(this, &zqCore::startOutput, Qt::QueuedConnection);
    return true;
}

void zqCore::startOutput()
{
    if (!m_isShutDown)
        m_dataDispatcher->start();
}

void zqCore::shutdown()
{
    m_isShutDown = true;
    if (!m_task)
        return;
    m_dataDispatcher->stop();
    m_taskManager->stop();
    m_task->stop();
}
