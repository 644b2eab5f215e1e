#include "zqTwitchApi.h"

#include "zqWebNumber.h"

#include <QJsonDocument>
#include <QJsonObject>

static zqLoginPlan twitchLogin()
{
    return {"twitch", "twitch", 8887, "m4k9q2w7z1x8c5v3b6n0p8r2t5y7ua", "h7d2k9s4m1q6w3z8x5c0v7b2n9p4tg",
        "channel:read:subscriptions", QUrl("https://id.twitch.tv/oauth2/authorize"),
        QUrl("https://id.twitch.tv/oauth2/token"), {}, false};
}

zqTwitchApi::zqTwitchApi(QObject* parent)
    : zqAbstractApi("twitch", "https://api.twitch.tv/", parent)
    , m_auth(new zqAbstractAuth(twitchLogin(), this))
{
}

bool zqTwitchApi::getUser()
{
    return get(User, "helix/users", {}, headers());
}

bool zqTwitchApi::getFollowers(const QString& userId)
{
    return get(Followers, "helix/channels/followers", {{"broadcaster_id", userId}}, headers());
}

void zqTwitchApi::handleStage(int stage, const QByteArray& data)
{
    const QJsonDocument answer = QJsonDocument::fromJson(data);
    if (stage == User) {
        const QString id = answer["data"][0]["id"].toString();
        if (!id.isEmpty())
            emit userRetrieved(id);
    } else if (const int total = zqWebNumber::readCount(answer["total"], -1); total >= 0) {
        emit followersRetrieved(total);
    }
}
