#pragma once

#include "zqAbstractApi.h"

struct zqRedditItem
{
    QString subreddit; ///< with its prefix
    QString title;
};

/// Reddit's public pages: posts by a text, and how many people read a subreddit.
class zqRedditApi : public zqAbstractApi
{
    Q_OBJECT
public:
    explicit zqRedditApi(QObject* parent);

    bool search(const QString& text);
    bool getSubredditCount(const QString& name);

signals:
    /// None after an error, followed by `canceled`.
    void itemsFound(const std::vector<zqRedditItem>& items);
    /// -1 when there is no such subreddit. Other errors leave it at `canceled`.
    void subredditRetrieved(int count);

private:
    enum Stage
    {
        Search,
        Subreddit
    };
    void handleStage(int stage, const QByteArray& data) override;
    bool handleStageError(int stage, QNetworkReply* reply, const QByteArray& data) override;
};
