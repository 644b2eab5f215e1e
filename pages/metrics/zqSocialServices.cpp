#include "zqSocialServices.h"

#include "zqGoogleApi.h"
#include "zqRedditApi.h"
#include "zqTwitchApi.h"
#include "zqTwitterApi.h"

#include <QRegularExpression>

zqGmailService::zqGmailService(QObject* parent)
    : zqSocialService("Gmail", parent)
    , m_api(new zqGmailApi(this))
{
    initApi(m_api);
    connect(m_api, &zqGmailApi::gmailUnreadCountRetrieved, this, [this](int count) {
        update_unreadCount(count);
        emit countUpdated();
    });
}

void zqGmailService::requestCount()
{
    m_api->getGmailUnreadCount();
}

void zqGmailService::handleAuthorized(bool authorized)
{
    if (!authorized)
        update_unreadCount(-1);
}

zqRedditService::zqRedditService(QObject* parent)
    : zqSocialService("Reddit", parent)
    , m_api(new zqRedditApi(this))
{
    initApi(m_api);
    connect(m_api, &zqRedditApi::subredditRetrieved, this, &zqRedditService::onSubredditRetrieved);
}

void zqRedditService::requestCount()
{
    m_api->getSubredditCount(get_subreddit());
}

void zqRedditService::chooseSubreddit(const QString& name)
{
    static const QRegularExpression prefix("^/?(r/)?", QRegularExpression::CaseInsensitiveOption);
    const QString subreddit = name.trimmed().remove(prefix);
    if (subreddit.isEmpty())
        return;
    if (update_subreddit(subreddit)) {
        m_isFound = true;
        update_followersCount(-1);
        emit countUpdated();
    }
    requestCount();
}

void zqRedditService::onSubredditRetrieved(int count)
{
    m_isFound = count >= 0;
    update_followersCount(count);
    emit countUpdated();
}

zqTwitchService::zqTwitchService(QObject* parent)
    : zqSocialService("Twitch", parent)
    , m_api(new zqTwitchApi(this))
{
    initApi(m_api);
    connect(m_api, &zqTwitchApi::userRetrieved, this, [this](const QString& userId) {
        m_userId = userId;
        serveIdentified();
    });
    connect(m_api, &zqTwitchApi::followersRetrieved, this, [this](int count) {
        update_followersCount(count);
        emit countUpdated();
    });
}

void zqTwitchService::requestCount()
{
    requestWith(
        m_userId, [this] { m_api->getUser(); }, [this] { m_api->getFollowers(m_userId); });
}

void zqTwitchService::handleAuthorized(bool authorized)
{
    if (authorized)
        return;
    m_userId.clear();
    update_followersCount(-1);
}

zqTwitterService::zqTwitterService(QObject* parent)
    : zqSocialService("Twitter", parent)
    , m_api(new zqTwitterApi(this))
{
    initApi(m_api);
    connect(m_api, &zqTwitterApi::accountSettingsRetrieved, this, [this](const QString& username) {
        m_username = username;
        serveIdentified();
    });
    connect(m_api, &zqTwitterApi::usersShowRetrieved, this, [this](int count) {
        update_followers(count);
        emit countUpdated();
    });
}

void zqTwitterService::requestCount()
{
    requestWith(
        m_username, [this] { m_api->getAccountSettings(); }, [this] { m_api->getUsersShow(m_username); });
}

void zqTwitterService::handleAuthorized(bool authorized)
{
    if (authorized)
        return;
    m_username.clear();
    update_followers(-1);
}

zqYoutubeService::zqYoutubeService(QObject* parent)
    : zqSocialService("Youtube", parent)
    , m_api(new zqYoutubeApi(this))
{
    initApi(m_api);
    connect(m_api, &zqYoutubeApi::channelRetrieved, this, [this](const zqYoutubeChannelInfo& info) {
        update_subscribersCount(info.subscriberCount);
        update_viewCount(info.viewCount);
        emit countUpdated();
    });
}

void zqYoutubeService::requestCount()
{
    m_api->getChannel();
}

void zqYoutubeService::handleAuthorized(bool authorized)
{
    if (authorized)
        return;
    update_subscribersCount(-1);
    update_viewCount(-1);
}
