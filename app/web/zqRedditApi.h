#pragma once

#include "zqAbstractApi.h"

struct zqRedditItem
{
    QString subreddit; ///< with its prefix
    QString title;
};

/// Reddit's public pages: posts by a text.
class zqRedditApi : public zqAbstractApi
{
    Q_OBJECT
public:
    explicit zqRedditApi(QObject* parent);

    bool search(const QString& text);

signals:
    /// None after an error, followed by `canceled`.
    void itemsFound(const std::vector<zqRedditItem>& items);

private:
    enum Stage
    {
        Search
    };
    void handleStage(int stage, const QByteArray& data) override;
    bool handleStageError(int stage, QNetworkReply* reply, const QByteArray& data) override;
};
