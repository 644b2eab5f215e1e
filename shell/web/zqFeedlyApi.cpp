#include "zqFeedlyApi.h"

#include <QJsonArray>
#include <QJsonDocument>
#include <QJsonObject>

zqFeedlyApi::zqFeedlyApi(QObject* parent)
    : zqAbstractApi("feedly", "https://cloud.feedly.com/", parent)
{
}

bool zqFeedlyApi::getFeeds(const QString& query)
{
    return get(Feeds, "v3/search/feeds", {{"query", query}});
}

void zqFeedlyApi::handleStage(int, const QByteArray& data)
{
    std::vector<zqFeedlyFeed> feeds;
    for (const QJsonValue feed : QJsonDocument::fromJson(data)["results"].toArray())
        feeds.push_back({feed["feedId"].toString(), feed["title"].toString(), feed["description"].toString(),
            feed["website"].toString()});
    emit feedsFound(feeds);
}
