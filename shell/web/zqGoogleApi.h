#pragma once

#include "zqAbstractApi.h"
#include "zqAbstractAuth.h"

/// The mailbox of the user who has logged in.
class zqGmailApi : public zqAbstractApi
{
    Q_OBJECT
public:
    explicit zqGmailApi(QObject* parent);
    zqAbstractAuth* auth() const override { return m_auth; }

    bool getGmailUnreadCount();

signals:
    void gmailUnreadCountRetrieved(int unreadCount);

private:
    void handleStage(int stage, const QByteArray& data) override;

    zqAbstractAuth* m_auth;
};

struct zqYoutubeChannelInfo
{
    QString id;
    QString title;
    int subscriberCount = -1; ///< -1 when there is no channel, or when it hides the number
    int viewCount = -1;
};

/// The channel of the user who has logged in.
class zqYoutubeApi : public zqAbstractApi
{
    Q_OBJECT
public:
    explicit zqYoutubeApi(QObject* parent);
    zqAbstractAuth* auth() const override { return m_auth; }

    bool getChannel();

signals:
    void channelRetrieved(const zqYoutubeChannelInfo& info);

private:
    void handleStage(int stage, const QByteArray& data) override;

    zqAbstractAuth* m_auth;
};
