#include "zqTwitterApi.h"

#include "zqWebNumber.h"

#include <QJsonDocument>
#include <QJsonObject>

static zqLoginPlan twitterLogin()
{
    return {"twitter", "twitter", 8888, "Qw8ErTy2UiOp4AsDf6GhJk9Lz",
        "Zx3CvBn7MqWe1RtYu5IoPa9SdFg2HjKl6ZmXn4BvCq8WeRt0Yu", {}, QUrl("https://api.twitter.com/oauth/authorize"),
        QUrl("https://api.twitter.com/oauth/access_token"), QUrl("https://api.twitter.com/oauth/request_token")};
}

zqTwitterApi::zqTwitterApi(QObject* parent)
    : zqAbstractApi("twitter", "https://api.twitter.com/", parent)
    , m_auth(new zqAbstractAuth(twitterLogin(), this))
{
}

bool zqTwitterApi::getAccountSettings()
{
    return get(AccountSettings, "1.1/account/settings.json");
}

bool zqTwitterApi::getUsersShow(const QString& screenName)
{
    return get(UsersShow, "1.1/users/show.json", {{"screen_name", screenName}});
}

void zqTwitterApi::handleStage(int stage, const QByteArray& data)
{
    const QJsonDocument answer = QJsonDocument::fromJson(data);
    if (stage == AccountSettings)
        emit accountSettingsRetrieved(answer["screen_name"].toString());
    else if (const int count = zqWebNumber::readCount(answer["followers_count"], -1); count >= 0)
        emit usersShowRetrieved(count);
}
