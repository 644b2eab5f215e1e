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
};
