#include "zqRedditApi.h"

#include "zqWebNumber.h"

#include <QJsonArray>
#include <QJsonDocument>
#include <QJsonObject>
#include <QNetworkReply>

zqRedditApi::zqRedditApi(QObject* parent)
    : zqAbstractApi("reddit", "https://www.reddit.com/", parent)
{
}

bool zqRedditApi::search(const QString& text)
{
    return get(Search, "search.json", {{"q", text}});
}

bool zqRedditApi::getSubredditCount(const QString& name)
{
    return get(Subreddit, "r/" + QUrl::toPercentEncoding(name) + "/about.json");
}

void zqRedditApi::handleStage(int stage, const QByteArray& data)
{
    const QJsonValue answer = QJsonDocument::fromJson(data)["data"];
    if (stage == Subreddit) {
        // For some names that don't exist Reddit redirects to a list of others.
        emit subredditRetrieved(zqWebNumber::readCount(answer["subscribers"], -1));
        return;
    }
    std::vector<zqRedditItem> items;
    for (const QJsonValue child : answer["children"].toArray()) {
        const QJsonValue post = child["data"];
        items.push_back({post["subreddit_name_prefixed"].toString(), post["title"].toString()});
    }
    emit itemsFound(items);
}

bool zqRedditApi::handleStageError(int stage, QNetworkReply* reply, const QByteArray&)
{
    if (stage == Search)
        emit itemsFound({});
    else if (reply->error() == QNetworkReply::ContentNotFoundError)
        emit subredditRetrieved(-1);
    return false;
}
