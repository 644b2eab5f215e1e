#include "zqInfoRss.h"

#include "zqFeedlyApi.h"
#include "zqRss.h"

zqInfoRss::zqInfoRss(QObject* parent)
    : zqSourceInfo("info/news/rssCurrentSourceId", tr("No RSS search results"), parent)
    , m_search(new zqFeedlyApi(this))
    , m_reader(new zqRss(this))
{
    connect(m_search, &zqFeedlyApi::feedsFound, this, &zqInfoRss::onFeedsFound);
    connect(m_search, &zqAbstractApi::isActiveChanged, this, &zqInfoRss::update_isSearching);
    // The feed on show runs on.
    connect(m_search, &zqAbstractApi::canceled, this, &zqInfoRss::update_errorText);
    connect(m_reader, &zqRss::feedRetrived, this, &zqInfoRss::onFeedRetrieved);
    follow(m_reader);
    if (!storedId().isEmpty())
        setSources({{storedId(), storedId()}}, 0);
}

static bool isAddress(const QString& text)
{
    return text.startsWith("http://") || text.startsWith("https://") || text.startsWith("feed://");
}

void zqInfoRss::searchFeed(const QString& text)
{
    QString address = text.trimmed();
    if (!isAddress(address)) {
        m_search->getFeeds(address);
        return;
    }
    address.remove("feed://");
    if (!isAddress(address))
        address.prepend("http://");
    offer({{address, address}});
}

void zqInfoRss::onFeedsFound(const std::vector<zqFeedlyFeed>& found)
{
    std::vector<Source> feeds;
    feeds.reserve(found.size());
    for (const zqFeedlyFeed& feed : found)
        feeds.push_back({QString(feed.feedId).remove("feed/"), feed.title + " - " + feed.website});
    offer(feeds);
    if (!feeds.empty())
        return;
    m_reader->stop();
    const QString lack = tr("No RSS search results");
    show(QStringList(lack), lack);
}

void zqInfoRss::offer(const std::vector<Source>& feeds)
{
    setSources(feeds, 0);
    if (!feeds.empty())
        storeCurrentId();
}

void zqInfoRss::fetch(const Source& feed)
{
    m_reader->getFeed(feed.id);
}

void zqInfoRss::onFeedRetrieved(const std::vector<zqRssFeedItem>& items)
{
    QStringList titles;
    for (const zqRssFeedItem& item : items)
        titles.append(item.title);
    titles.removeAll(QString());
    show(titles, titles.isEmpty() ? tr("There is nothing to read at this address, or it is no RSS feed.") : QString());
}
