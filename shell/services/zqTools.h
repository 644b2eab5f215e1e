#pragma once

#include <QString>

/// The two folders that the program works with; both paths end without a slash.
class zqTools
{
public:
    /// Everything the program writes lives here. It is not created by this call.
    static QString storageLocation();
    /// Read-only content beside the program.
    static QString resourceDir();
    /// Whether something lies in the storage folder. What a link there leads to is the user's own.
    static bool isStored(const QString& path);
    /// Removes a folder that is stored, and no other: without a path Qt would empty the current one.
    static bool removeFolder(const QString& path);
};
