#pragma once

#include "zqBaseInfoApp.h"

class zqAutoPlay;
class zqInfoNews;
class zqInfoRss;
class zqInfoSearch;
class zqSavedTextsVisGroup;
class zqTextInfo;

/// Running text: the user's own, the headlines of a news source, a feed, or the posts that a search finds.
class zqTextApp : public zqBaseInfoApp
{
    Q_OBJECT
    Q_PROPERTY(QStringList services READ services CONSTANT)
    ZQ_RANGE_PROPERTY(int, currentService, First, First, Last)
    Q_PROPERTY(zqTextInfo* text READ text CONSTANT)
    Q_PROPERTY(zqInfoNews* news READ news CONSTANT)
    Q_PROPERTY(zqInfoRss* rss READ rss CONSTANT)
    Q_PROPERTY(zqInfoSearch* search READ search CONSTANT)
    Q_PROPERTY(zqSavedTextsVisGroup* visGroup READ visGroup CONSTANT)
public:
    enum ServiceType
    {
        Text = 0,
        News = 1,
        Rss = 2,
        Search = 3,
        First = Text,
        Last = Search
    };
    Q_ENUM(ServiceType)

    static void registerMetaTypes();

    explicit zqTextApp(QObject* parent);

    QStringList services() const { return {tr("Text"), tr("News"), tr("Rss"), tr("Search")}; }
    zqTextInfo* text() const { return m_text; }
    zqInfoNews* news() const { return m_news; }
    zqInfoRss* rss() const { return m_rss; }
    zqInfoSearch* search() const { return m_search; }
    /// For the playlists page.
    zqSavedTextsVisGroup* visGroup() const { return m_savedTexts; }

    void startApp() override;
    /// Autoplay shows the user's own texts.
    bool hasShow() const override;

private:
    void lendFontTo(const zqAutoPlay& autoPlay);

    zqTextInfo* m_text;
    zqInfoNews* m_news;
    zqInfoRss* m_rss;
    zqInfoSearch* m_search;
    zqSavedTextsVisGroup* m_savedTexts;
};
