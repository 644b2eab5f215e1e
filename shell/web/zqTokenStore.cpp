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

QString zqTokenStore::key() const
{
    return m_login + "/tokens";
}

zqGatheredSettings& zqTokenStore::file() const
{
    if (!m_file)
        m_file = std::make_unique<zqGatheredSettings>(storePath());
    return *m_file;
}

bool zqTokenStore::save()
{
    QDir().mkpath(zqCore::instance()->storageDir());
    QFile own(storePath());
    if (own.open(QIODevice::Append))
        own.setPermissions(QFile::ReadOwner | QFile::WriteOwner);
    return file().save();
}

bool zqTokenStore::isEmpty() const
{
    return !file().contains(key());
}

QVariantMap zqTokenStore::read() const
{
    const QByteArray enciphered = file().value(key()).toByteArray();
    if (enciphered.isEmpty())
        return {};
    return QJsonDocument::fromJson(cipher().decrypt(QByteArray::fromBase64(enciphered))).object().toVariantMap();
}

void zqTokenStore::write(const QVariantMap& tokens)
{
    const QByteArray plain = QJsonDocument(QJsonObject::fromVariantMap(tokens)).toJson(QJsonDocument::Compact);
    file().setValue(key(), QString::fromLatin1(cipher().encrypt(plain).toBase64()));
    if (!save())
        qWarning() << "The login can't be kept: nothing can be written to" << storePath();
}

void zqTokenStore::clear()
{
    if (isEmpty())
        return;
    // Twice: the copy that is kept of the file before has no tokens either.
    const QString mark = m_login + "/isGivenUp";
    file().remove(key());
    file().setValue(mark, true);
    const bool isForgotten = save();
    file().remove(mark);
    if (save() && isForgotten)
        return;
    // On a full disk all logins go, or the next start would bring this one back.
    if (!zqSettingsFile::remove(storePath()))
        qWarning() << "The login can't be forgotten: nothing can be removed from" << storePath();
    // The others have room now. Written later, by themselves, they would lie in a file for everybody.
    (void)save();
}
