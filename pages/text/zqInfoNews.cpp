#include "zqInfoNews.h"

#include "zqInfoValues.h"
#include "zqPlainText.h"
#include "zqTidewireApi.h"
#include "zqTools.h"

static constexpr struct
{
    const char* sourceId;
    const char* file;
} Logos[] = {
    {"ars-technica", "Ars Technica 01"},
    {"engadget", "engadget 02"},
    {"techcrunch", "Tech Crunch 01"},
    {"the-verge", "The Verge 01"},
    {"wired-de", "Wired 02"},
};

zqInfoNews::zqInfoNews(QObject* parent)
    : zqSourceInfo("info/news/newsCurrentSourceId", tr("Not loaded"), parent)
    , m_api(new zqTidewireApi(this))
{
    connect(m_api, &zqTidewireApi::sourcesFound, this, &zqInfoNews::onSourcesFound);
    connect(m_api, &zqTidewireApi::articlesFound, this, &zqInfoNews::onArticlesFound);
    follow(m_api);
}

void zqInfoNews::activateImpl()
{
    if (get_items().isEmpty())
        m_api->getSources();
    else
        zqSourceInfo::activateImpl();
}

void zqInfoNews::onSourcesFound(const std::vector<zqTidewireSource>& found)
{
    std::vector<Source> sources;
    int current = 0;
    for (const zqTidewireSource& source : found) {
        if (source.id == storedId())
            current = int(sources.size());
        sources.push_back({source.id, source.name});
    }
    setSources(sources, current);
    if (sources.empty())
        complain(tr("The news service lists no sources."));
}

void zqInfoNews::fetch(const Source& source)
{
    m_api->getArticles(source.id);
}

static QString logoOf(const QString& sourceId)
{
    for (const auto& [id, file] : Logos)
        if (sourceId == QLatin1String(id))
            return zqTools::resourceDir() + "/ild/logos/" + file + ".ild";
    return {};
}

void zqInfoNews::onArticlesFound(const std::vector<zqTidewireArticle>& articles)
{
    QStringList headlines;
    for (const zqTidewireArticle& article : articles)
        headlines.append(plainText(article.title));
    headlines.removeAll(QString());
    show(QVariant::fromValue(zqNewsInfo{logoOf(currentId()), headlines}),
        headlines.isEmpty() ? tr("This source has no headlines at the moment.") : QString());
}
