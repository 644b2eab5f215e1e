#pragma once

#include <QSaveFile>

/// Qt's own takes no notice when a disk has no room for the last bytes, and puts the cut file in place of the whole
/// one.
class zqSaveFile : public QSaveFile
{
public:
    using QSaveFile::QSaveFile;

    bool commit() { return flush() && QSaveFile::commit(); }
};
