#include "zqBufferManager.h"

#include "zqFrameBuffer.h"

zqBufferManager::zqBufferManager(QObject* parent)
    : QObject(parent)
{
}

void zqBufferManager::registerBuffer(zqFrameBuffer* buffer)
{
    // Direct: the call comes from a data thread that has no event loop to deliver anything else.
    connect(
        buffer, &zqFrameBuffer::isCleaned, this, [this, buffer] { emit bufferNeedsContent(buffer); },
        Qt::DirectConnection);
}

void zqBufferManager::unregisterBuffer(zqFrameBuffer* buffer)
{
    buffer->disconnect(this);
    emit bufferUnregistered(buffer);
}
