#pragma once

#include "zqSourceInfo.h"

class zqFeedlyApi;
class zqRss;
struct zqFeedlyFeed;
struct zqRssFeedItem;

/// The titles of a feed, which the user finds by a topic or names by its address. The last one is there again after a
/// restart.
class zqInfoRss : public zqSourceInfo
{
    Q_OBJECT
    ZQ_READONLY_PROPERTY(bool, isSearching, false) ///< for feeds
public:
    explicit zqInfoRss(QObject* parent);

public slots:
    /// A topic, or an address.
    void searchFeed(const QString& text);

private:
    void activateImpl() override { fetchCurrent(); }
    void fetch(const Source& feed) override;
    void onFeedsFound(const std::vector<zqFeedlyFeed>& found);
    void onFeedRetrieved(const std::vector<zqRssFeedItem>& items);
    void offer(const std::vector<Source>& feeds);

    zqFeedlyApi* m_search;
    zqRss* m_reader;
};
