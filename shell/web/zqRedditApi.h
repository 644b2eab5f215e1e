#pragma once

#include "zqAbstractApi.h"

struct zqRedditItem
{
    QString subreddit; ///< with its prefix
    QString title; ///< plain text in one line, fit for the laser
};

/// What Reddit tells to programs without a login: posts by a text, as a feed. How many people read a subreddit it
/// mostly keeps from them.
class zqRedditApi : public zqAbstractApi
{
    Q_OBJECT
public:
    explicit zqRedditApi(QObject* parent);

    bool search(const QString& text);
    bool getSubredditCount(const QString& name);

signals:
    void itemsFound(const std::vector<zqRedditItem>& items);
    /// -1 when there is no such subreddit. Other errors leave it at `canceled`, the need for a login among them.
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
