#pragma once

#include "zqAbstractService.h"

class zqGmailApi;
class zqRedditApi;
class zqTwitchApi;
class zqTwitterApi;
class zqYoutubeApi;

/// A network that counts something for the user. Counts are -1 while there is nothing to tell.
class zqSocialService : public zqAbstractService
{
    Q_OBJECT
public:
    using zqAbstractService::zqAbstractService;

    /// Whether the service would answer.
    virtual bool isReady() const { return get_isAuthorized(); }

public slots:
    virtual void requestCount() = 0;

signals:
    /// The service has answered, perhaps with the same number, or is asked for something else.
    void countUpdated();
};

/// The unread messages in the user's inbox.
class zqGmailService : public zqSocialService
{
    Q_OBJECT
    ZQ_READONLY_PROPERTY(int, unreadCount, -1)
public:
    explicit zqGmailService(QObject* parent);
    void requestCount() override;

private:
    void handleAuthorized(bool authorized) override;

    zqGmailApi* m_api;
};

/// The readers of a subreddit; there is no login.
class zqRedditService : public zqSocialService
{
    Q_OBJECT
    ZQ_READONLY_PROPERTY(int, followersCount, -1)
    ZQ_READONLY_PROPERTY(QString, subreddit, "Quarrix")
public:
    explicit zqRedditService(QObject* parent);
    /// False when there is no such subreddit.
    bool isReady() const override { return m_isFound; }
    void requestCount() override;

public slots:
    /// Asks for its readers.
    void chooseSubreddit(const QString& name);

private:
    void handleAuthorized(bool) override { }
    void onSubredditRetrieved(int count);

    zqRedditApi* m_api;
    bool m_isFound = true; ///< until Reddit says otherwise
};

/// The user's followers.
class zqTwitchService : public zqSocialService
{
    Q_OBJECT
    ZQ_READONLY_PROPERTY(int, followersCount, -1)
public:
    explicit zqTwitchService(QObject* parent);
    void requestCount() override;

private:
    void handleAuthorized(bool authorized) override;

    zqTwitchApi* m_api;
    QString m_userId;
};

/// The user's followers.
class zqTwitterService : public zqSocialService
{
    Q_OBJECT
    ZQ_READONLY_PROPERTY(int, followers, -1)
public:
    explicit zqTwitterService(QObject* parent);
    void requestCount() override;

private:
    void handleAuthorized(bool authorized) override;

    zqTwitterApi* m_api;
    QString m_username;
};

/// The user's own channel.
class zqYoutubeService : public zqSocialService
{
    Q_OBJECT
    ZQ_READONLY_PROPERTY(int, subscribersCount, -1)
    ZQ_READONLY_PROPERTY(int, viewCount, -1)
public:
    explicit zqYoutubeService(QObject* parent);
    void requestCount() override;

private:
    void handleAuthorized(bool authorized) override;

    zqYoutubeApi* m_api;
};
