#pragma once

#include "zqSourceInfo.h"

class zqTidewireApi;
struct zqTidewireArticle;
struct zqTidewireSource;

/// The headlines of one of many news sources, after its emblem if it has one.
class zqInfoNews : public zqSourceInfo
{
    Q_OBJECT
public:
    explicit zqInfoNews(QObject* parent);

private:
    void activateImpl() override;
    void fetch(const Source& source) override;
    void onSourcesFound(const std::vector<zqTidewireSource>& found);
    void onArticlesFound(const std::vector<zqTidewireArticle>& articles);

    zqTidewireApi* m_api;
};
