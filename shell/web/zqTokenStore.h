#pragma once

#include "zqGatheredSettings.h"

#include <QVariantMap>

#include <memory>

/// The tokens of one login, enciphered, in the file "config_oauth.ini" of the storage folder. All logins share it, and
/// only its owner may read it.
class zqTokenStore
{
public:
    explicit zqTokenStore(const QString& login)
        : m_login(login)
    {
    }

    bool isEmpty() const;
    /// None when they can't be deciphered.
    QVariantMap read() const;
    void write(const QVariantMap& tokens);
    void clear();

private:
    QString key() const;
    zqGatheredSettings& file() const;
    [[nodiscard]] bool save();

    QString m_login;
    mutable std::unique_ptr<zqGatheredSettings> m_file; ///< null until it is first needed
};
