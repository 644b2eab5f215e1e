#pragma once

#include "zqAbstractApi.h"

struct zqTidewireSource
{
    QString id;
    QString name;
    QString description;
};

struct zqTidewireArticle
{
    QString title;
    QString description;
};

/// News headlines: which sources there are, and what each has to say.
class zqTidewireApi : public zqAbstractApi
{
    Q_OBJECT
public:
    explicit zqTidewireApi(QObject* parent);

    bool getSources();
    /// By the source's id.
    bool getArticles(const QString& source);

signals:
    void sourcesFound(const std::vector<zqTidewireSource>& sources);
    void articlesFound(const std::vector<zqTidewireArticle>& articles);

private:
    enum Stage
    {
        Articles,
        Sources
    };
    void handleStage(int stage, const QByteArray& data) override;
};
