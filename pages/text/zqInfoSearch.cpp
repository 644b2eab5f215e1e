#include "zqInfoSearch.h"

#include "zqRedditApi.h"

zqInfoSearch::zqInfoSearch(QObject* parent)
    : zqSourceInfo({}, tr("No Reddit search results"), parent)
    , m_api(new zqRedditApi(this))
{
    connect(m_api, &zqRedditApi::itemsFound, this, &zqInfoSearch::onItemsFound);
    follow(m_api);
    setSources({{"reddit", tr("Reddit Search")}}, 0);
}

void zqInfoSearch::search(const QString& text)
{
    m_text = text.trimmed();
    fetchCurrent();
}

void zqInfoSearch::fetch(const Source&)
{
    if (!m_text.isEmpty())
        m_api->search(m_text);
}

void zqInfoSearch::onItemsFound(const std::vector<zqRedditItem>& items)
{
    QStringList posts;
    for (const zqRedditItem& post : items)
        posts.append(post.subreddit + ": " + post.title);
    show(posts, posts.isEmpty() ? tr("No Reddit search results") : QString());
}
