#pragma once

#include <QObject>
#include <QString>

#include <vector>

class zqAudioDecoder;
class zqBufferManager;
class zqDataDispatcher;
class zqFilterManager;
class zqHardwareManager;
class zqLaserController;
class zqMusicManager;
class zqSoundDeviceManager;
class zqSvgFontManager;
class zqTaskManager;
class zqVisualizationTask;

/// The core object, one a process: creates the managers in their order and ends them in reverse.
class zqCore : public QObject
{
    Q_OBJECT
    Q_PROPERTY(zqLaserController* laserController READ laserController CONSTANT)
public:
    /// Registers the core's resources and meta types; before the application object exists.
    static void initResources();
    /// Creates the one core object; it does nothing until `initialize`.
    static zqCore* create(QObject* parent);
    /// Null before `create` and after the core is gone.
    static zqCore* instance();
    ~zqCore() override;

    /// Where every written file lives, and where the read-only content lies. Both without a trailing slash;
    /// set them before `initialize`. Without them: the program's folder, and Resources beside it.
    void setStorageDir(const QString& path);
    void setResourceDir(const QString& path);
    QString storageDir() const { return m_storageDir; }
    QString resourceDir() const { return m_resourceDir; }

    /// Creates all managers and starts the task thread; the output follows with the event loop. False when the
    /// renderer fails.
    [[nodiscard]] bool initialize();
    /// Output dark, data threads joined, then the task thread. The managers stay until the core is deleted.
    void shutdown();

    zqAudioDecoder* audioDecoder() const { return m_audioDecoder; }
    zqSvgFontManager* svgFontManager() const { return m_svgFontManager; }
    zqFilterManager* filterManager() const { return m_filterManager; }
    zqBufferManager* bufferManager() const { return m_bufferManager; }
    zqHardwareManager* hardwareManager() const { return m_hardwareManager; }
    zqDataDispatcher* dataDispatcher() const { return m_dataDispatcher; }
    zqTaskManager* taskManager() const { return m_taskManager; }
    zqMusicManager* musicManager() const { return m_musicManager; }
    zqSoundDeviceManager* soundDeviceManager() const { return m_soundDeviceManager; }
    zqVisualizationTask* task() const { return m_task; }
    zqLaserController* laserController() const { return m_laserController; }

private:
    explicit zqCore(QObject* parent);
    /// Creates a manager that the core deletes, the last one first.
    template <class Manager, class... Arguments> void add(Manager*& manager, Arguments... arguments);

    void startOutput();

    std::vector<QObject*> m_managers;
    bool m_isShutDown = false;
    QString m_storageDir;
    QString m_resourceDir;
    zqAudioDecoder* m_audioDecoder = nullptr;
    zqSvgFontManager* m_svgFontManager = nullptr;
    zqFilterManager* m_filterManager = nullptr;
    zqBufferManager* m_bufferManager = nullptr;
    zqHardwareManager* m_hardwareManager = nullptr;
    zqDataDispatcher* m_dataDispatcher = nullptr;
    zqTaskManager* m_taskManager = nullptr;
    zqMusicManager* m_musicManager = nullptr;
    zqSoundDeviceManager* m_soundDeviceManager = nullptr;
    zqVisualizationTask* m_task = nullptr;
    zqLaserController* m_laserController = nullptr;
};
