#include "zqGoogleApi.h"

#include "zqWebNumber.h"

#include <QJsonDocument>
#include <QJsonObject>

/// A login of its own for each, as users may want only one of them.
static zqLoginPlan googleLogin(const QString& name, quint16 port, const QString& scope)
{
    return {name, "google", port, "804217396523-q7m2x9k4c8v1r6t3z5w0y2u8p4s9e1b7.apps.googleusercontent.com",
        "Rk2PvXw9LmQz4TbNc7HyDj5s", "https://www.googleapis.com/auth/" + scope,
        QUrl("https://accounts.google.com/o/oauth2/v2/auth"), QUrl("https://oauth2.googleapis.com/token"), {}};
}

zqGmailApi::zqGmailApi(QObject* parent)
    : zqAbstractApi("gmail", "https://gmail.googleapis.com/", parent)
    , m_auth(new zqAbstractAuth(googleLogin("gft_2", 8890, "gmail.metadata"), this))
{
}

bool zqGmailApi::getGmailUnreadCount()
{
    return get(0, "gmail/v1/users/me/labels/INBOX");
}

void zqGmailApi::handleStage(int, const QByteArray& data)
{
    emit gmailUnreadCountRetrieved(zqWebNumber::readCount(QJsonDocument::fromJson(data)["messagesUnread"], 0));
}

zqYoutubeApi::zqYoutubeApi(QObject* parent)
    : zqAbstractApi("youtube", "https://youtube.googleapis.com/", parent)
    , m_auth(new zqAbstractAuth(googleLogin("gft_1", 8891, "youtube.readonly"), this))
{
}

bool zqYoutubeApi::getChannel()
{
    return get(0, "youtube/v3/channels", {{"part", "snippet,statistics"}, {"mine", "true"}});
}

void zqYoutubeApi::handleStage(int, const QByteArray& data)
{
    const QJsonValue channel = QJsonDocument::fromJson(data)["items"][0];
    const QJsonValue statistics = channel["statistics"];
    emit channelRetrieved({channel["id"].toString(), channel["snippet"]["title"].toString(),
        zqWebNumber::readCount(statistics["subscriberCount"], -1),
        zqWebNumber::readCount(statistics["viewCount"], -1)});
}
