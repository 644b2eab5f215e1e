#pragma once

#include "zqAbstractApi.h"
#include "zqAbstractAuth.h"

/// The followers of the user who has logged in.
class zqTwitchApi : public zqAbstractApi
{
    Q_OBJECT
public:
    explicit zqTwitchApi(QObject* parent);
    zqAbstractAuth* auth() const override { return m_auth; }

    bool getUser();
    bool getFollowers(const QString& userId);

signals:
    void userRetrieved(const QString& userId);
    void followersRetrieved(int friendsCount);

private:
    enum Stage
    {
        User,
        Followers
    };
    Pairs headers() const { return {{"Client-ID", m_auth->clientId()}}; }
    void handleStage(int stage, const QByteArray& data) override;

    zqAbstractAuth* m_auth;
};
