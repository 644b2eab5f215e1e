#pragma once

#include "zqAbstractApi.h"

struct zqFeedlyFeed
{
    QString feedId; ///< "feed/" and its address
    QString title;
    QString description;
    QString website;
};

/// Finds feeds by a topic, a name or an address.
class zqFeedlyApi : public zqAbstractApi
{
    Q_OBJECT
public:
    explicit zqFeedlyApi(QObject* parent);

    bool getFeeds(const QString& query);

signals:
    void feedsFound(const std::vector<zqFeedlyFeed>& feeds);

private:
    enum Stage
    {
        Feeds
    };
    void handleStage(int stage, const QByteArray& data) override;
};
