#pragma once

#include "zqSourceInfo.h"

class zqRedditApi;
struct zqRedditItem;

/// The posts that a search finds.
class zqInfoSearch : public zqSourceInfo
{
    Q_OBJECT
public:
    explicit zqInfoSearch(QObject* parent);

public slots:
    void search(const QString& text);

private:
    void fetch(const Source& source) override;
    void onItemsFound(const std::vector<zqRedditItem>& items);

    zqRedditApi* m_api;
    QString m_text;
};
