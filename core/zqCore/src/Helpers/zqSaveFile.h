#pragma once

#include <QSaveFile>

#include <cerrno>
#include <unistd.h>

/// Qt's own takes no notice when a disk has room for a part only, or fails as it is written through, like a network
/// home that is full: it puts the cut file in place of the whole one.
class zqSaveFile : public QSaveFile
{
public:
    using QSaveFile::QSaveFile;

    [[nodiscard]] bool commit() { return flush() && isOnDisk(handle()) && QSaveFile::commit(); }

    /// Whether what was written to the open file has reached the disk. Some file systems can't tell.
    [[nodiscard]] static bool isOnDisk(int handle) { return fsync(handle) == 0 || errno == EINVAL; }

protected:
    qint64 writeData(const char* data, qint64 size) override
    {
        const qint64 written = QSaveFile::writeData(data, size);
        if (written < size)
            cancelWriting();
        return written;
    }
};
