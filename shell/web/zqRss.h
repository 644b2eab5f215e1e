#pragma once

#include "zqAbstractApi.h"

struct zqRssFeedItem
{
    QString title; ///< plain text in one line, fit for the laser
};

/// Reads RSS feeds.
class zqRss : public zqAbstractApi
{
    Q_OBJECT
public:
    explicit zqRss(QObject* parent);

    /// Only from the web: other addresses end in an error, as unreachable ones do.
    void getFeed(const QString& url);

signals:
    void feedRetrived(const std::vector<zqRssFeedItem>& items);

private:
    enum Stage
    {
        Feed
    };
    void handleStage(int stage, const QByteArray& data) override;
};
