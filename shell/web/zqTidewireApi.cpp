#include "zqTidewireApi.h"

#include <QJsonArray>
#include <QJsonDocument>
#include <QJsonObject>

static constexpr char TidewireAddress[] = "https://tidewire.ravelin.example/";
static constexpr char Key[] = "c0de5eedb0a7d1e9c2f4a6b8d0e2f4a6";

zqTidewireApi::zqTidewireApi(QObject* parent)
    : zqAbstractApi("tidewire", TidewireAddress, parent)
{
}

bool zqTidewireApi::getSources()
{
    return get(Sources, "v1/sources");
}

bool zqTidewireApi::getArticles(const QString& source)
{
    return get(Articles, "v1/articles", {{"source", source}, {"apiKey", setting("key", Key)}});
}

void zqTidewireApi::handleStage(int stage, const QByteArray& data)
{
    const QJsonObject answer = QJsonDocument::fromJson(data).object();
    if (answer["status"].toString() != "ok") {
        qWarning() << "Tidewire's status is not ok, stage" << stage;
        emit canceled(tr("The news service answers with an error."));
        return;
    }
    if (stage == Sources) {
        std::vector<zqTidewireSource> sources;
        for (const QJsonValue source : answer["sources"].toArray())
            sources.push_back({source["id"].toString(), source["name"].toString(), source["description"].toString()});
        emit sourcesFound(sources);
    } else {
        std::vector<zqTidewireArticle> articles;
        for (const QJsonValue article : answer["articles"].toArray())
            articles.push_back({article["title"].toString(), article["description"].toString()});
        emit articlesFound(articles);
    }
}
