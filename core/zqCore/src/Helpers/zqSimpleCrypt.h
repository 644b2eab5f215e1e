#pragma once

#include "SimpleCrypt.h"

#include <QString>

/// The process-wide content cipher. A content file may be stored enciphered as its name followed by ".zqs"; readers
/// get its plain bytes in memory through this class.
class zqSimpleCrypt : public SimpleCrypt
{
public:
    static constexpr quint64 DefaultKey = 0x52a17e6c93d8b04fULL;

    static zqSimpleCrypt* instance();

    static bool isEnciphered(const QString& path);
    /// The path itself, with ".zqs" added, or among the resources: the first that exists, else an empty string.
    static QString locate(const QString& path);
    /// Plain bytes of a located file. Empty with a warning when it can't be read or deciphered.
    QByteArray readFile(const QString& path) const;
    /// Writes bytes, enciphered when the name says so.
    bool writeFile(const QString& path, const QByteArray& plain) const;

private:
    zqSimpleCrypt();
};
