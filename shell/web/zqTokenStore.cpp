#include "zqTokenStore.h"

#include "SimpleCrypt.h"
#include "zqCore.h"
#include "zqSettingsFile.h"
#include "zqWebAccess.h"

#include <QDir>
#include <QJsonDocument>
#include <QJsonObject>

static constexpr char DefaultKey[] = "90817263";

static QString storePath()
{
    return zqCore::instance()->storageDir() + "/config_oauth.ini";
}

static SimpleCrypt cipher()
{
    return SimpleCrypt(zqWebAccess::setting("tokens", "key", DefaultKey).toULongLong());
}

static bool writeStore(const QVariantMap& values)
{
    QDir().mkpath(zqCore::instance()->storageDir());
    QFile file(storePath());
    if (file.open(QIODevice::Append))
        file.setPermissions(QFile::ReadOwner | QFile::WriteOwner);
    return zqSettingsFile::write(storePath(), values);
}

QString zqTokenStore::key() const
{
    return m_login + "/tokens";
}

bool zqTokenStore::isEmpty() const
{
    return !zqSettingsFile::read(storePath()).contains(key());
}

QVariantMap zqTokenStore::read() const
{
    const QByteArray enciphered = zqSettingsFile::read(storePath())[key()].toByteArray();
    if (enciphered.isEmpty())
        return {};
    return QJsonDocument::fromJson(cipher().decrypt(QByteArray::fromBase64(enciphered))).object().toVariantMap();
}

void zqTokenStore::write(const QVariantMap& tokens)
{
    const QByteArray plain = QJsonDocument(QJsonObject::fromVariantMap(tokens)).toJson(QJsonDocument::Compact);
    QVariantMap file = zqSettingsFile::read(storePath());
    file[key()] = QString::fromLatin1(cipher().encrypt(plain).toBase64());
    if (!writeStore(file))
        qWarning() << "The login can't be kept: nothing can be written to" << storePath();
}

void zqTokenStore::clear()
{
    QVariantMap file = zqSettingsFile::read(storePath());
    if (file.remove(key()) == 0)
        return;
    // Twice: the copy that is kept of the file before has no tokens either.
    if (writeStore(file) && writeStore(file))
        return;
    // On a full disk all logins go, or the next start would bring this one back.
    if (!zqSettingsFile::remove(storePath()))
        qWarning() << "The login can't be forgotten: nothing can be removed from" << storePath();
}
