#include "zqRedditApi.h"

#include <QJsonArray>
#include <QJsonDocument>
#include <QJsonObject>

zqRedditApi::zqRedditApi(QObject* parent)
    : zqAbstractApi("reddit", "https://www.reddit.com/", parent)
{
}

bool zqRedditApi::search(const QString& text)
{
    return get(Search, "search.json", {{"q", text}});
}

void zqRedditApi::handleStage(int, const QByteArray& data)
{
    std::vector<zqRedditItem> items;
    for (const QJsonValue child : QJsonDocument::fromJson(data)["data"]["children"].toArray()) {
        const QJsonValue post = child["data"];
        items.push_back({post["subreddit_name_prefixed"].toString(), post["title"].toString()});
    }
    emit itemsFound(items);
}

bool zqRedditApi::handleStageError(int, QNetworkReply*, const QByteArray&)
{
    emit itemsFound({});
    return false;
}
