#include "zqSimpleCrypt.h"

#include "zqSaveFile.h"

#include <QDebug>
#include <QFile>
#include <QFileInfo>

static const QString Suffix = QStringLiteral(".zqs");

zqSimpleCrypt::zqSimpleCrypt()
    : SimpleCrypt(DefaultKey)
{
}

zqSimpleCrypt* zqSimpleCrypt::instance()
{
    static zqSimpleCrypt crypt;
    return &crypt;
}

bool zqSimpleCrypt::isEnciphered(const QString& path)
{
    return path.endsWith(Suffix, Qt::CaseInsensitive);
}

QString zqSimpleCrypt::locate(const QString& path)
{
    if (path.isEmpty())
        return {};
    for (const QString& candidate : {path, path + Suffix, ":/" + path, ":" + path})
        if (QFileInfo(candidate).isFile())
            return candidate;
    return {};
}

QByteArray zqSimpleCrypt::readFile(const QString& path) const
{
    QFile file(path);
    if (!file.open(QIODevice::ReadOnly)) {
        qWarning() << "Can't open" << path << file.errorString();
        return {};
    }
    const QByteArray bytes = file.readAll();
    if (!isEnciphered(path))
        return bytes;

    Error error = NoError;
    const QByteArray plain = decrypt(bytes, &error);
    if (error != NoError)
        qWarning() << "Can't decipher" << path << "error" << error;
    return plain;
}

bool zqSimpleCrypt::writeFile(const QString& path, const QByteArray& plain) const
{
    zqSaveFile file(path);
    const QByteArray bytes = isEnciphered(path) ? encrypt(plain) : plain;
    if (!file.open(QIODevice::WriteOnly) || file.write(bytes) != bytes.size() || !file.commit()) {
        qWarning() << "Can't write" << path << file.errorString();
        return false;
    }
    return true;
}
