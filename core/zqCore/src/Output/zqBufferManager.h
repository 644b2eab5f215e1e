#pragma once

#include <QObject>

class zqFrameBuffer;

/// Passes the frame buffers' calls for content to the task.
class zqBufferManager : public QObject
{
    Q_OBJECT
public:
    explicit zqBufferManager(QObject* parent = nullptr);

    void registerBuffer(zqFrameBuffer* buffer);
    /// Returns when nobody draws into the buffer any more.
    void unregisterBuffer(zqFrameBuffer* buffer);

signals:
    void bufferNeedsContent(zqFrameBuffer* buffer);
    void bufferUnregistered(zqFrameBuffer* buffer);
};
