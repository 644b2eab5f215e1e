#pragma once

#include "zqAbstractApi.h"
#include "zqAbstractAuth.h"

/// The followers of the user who has logged in.
class zqTwitterApi : public zqAbstractApi
{
    Q_OBJECT
public:
    explicit zqTwitterApi(QObject* parent);
    zqAbstractAuth* auth() const override { return m_auth; }

    bool getAccountSettings();
    bool getUsersShow(const QString& screenName);

signals:
    void accountSettingsRetrieved(const QString& username);
    void usersShowRetrieved(int followerCount);

private:
    enum Stage
    {
        AccountSettings,
        UsersShow
    };
    void handleStage(int stage, const QByteArray& data) override;

    zqAbstractAuth* m_auth;
};
