#include "answerOf.h"
#include "zqFeedlyApi.h"
#include "zqPlainText.h"
#include "zqRedditApi.h"
#include "zqRss.h"
#include "zqTidewireApi.h"

#include <QElapsedTimer>
#include <QSignalSpy>
#include <gtest/gtest.h>

TEST(Clients, ReadTheNewsOfASource)
{
    StagedWeb web;
    zqTidewireApi api(nullptr);
    const auto sources = answerOf(api, &zqTidewireApi::sourcesFound, [&] { api.getSources(); });
    ASSERT_GT(sources.size(), 3u);
    EXPECT_EQ(sources[0].id, "ars-technica");
    EXPECT_EQ(sources[0].name, "Ars Technica");
    const auto articles = answerOf(api, &zqTidewireApi::articlesFound, [&] { api.getArticles(sources[0].id); });
    ASSERT_EQ(articles.size(), 5u);
    EXPECT_FALSE(articles[0].title.isEmpty());
    EXPECT_EQ(web.requests().back().query.queryItemValue("source"), "ars-technica");
}

TEST(Clients, SayWhyThereAreNoNews)
{
    StagedWeb web;
    web.play("tidewire.ravelin.example", [](auto&) { return WebStage::Answer{R"({"status": "error"})"}; });
    zqTidewireApi api(nullptr);
    QSignalSpy canceled(&api, &zqAbstractApi::canceled);
    api.getSources();
    ASSERT_TRUE(canceled.wait(5000));
    EXPECT_FALSE(canceled[0][0].toString().isEmpty());
}

TEST(Clients, FindFeedsAndReadThem)
{
    StagedWeb web;
    zqFeedlyApi search(nullptr);
    const auto feeds = answerOf(search, &zqFeedlyApi::feedsFound, [&] { search.getFeeds("light & sound"); });
    ASSERT_EQ(feeds.size(), 3u);
    EXPECT_EQ(feeds[0].title, "Daily light & sound");
    zqRss rss(nullptr);
    const QString address = QString(feeds[0].feedId).remove("feed/");
    EXPECT_EQ(answerOf(rss, &zqRss::feedRetrived, [&] { rss.getFeed(address); }).size(), 5u);
    EXPECT_TRUE(answerOf(search, &zqFeedlyApi::feedsFound, [&] { search.getFeeds("nothing"); }).empty());
}

TEST(Clients, SearchPosts)
{
    StagedWeb web;
    zqRedditApi api(nullptr);
    const auto items = answerOf(api, &zqRedditApi::itemsFound, [&] { api.search("50% more + & light"); });
    EXPECT_EQ(web.requests().back().path, "/search.rss");
    ASSERT_EQ(items.size(), 5u);
    EXPECT_EQ(items[0].subreddit, "r/lasers");
    EXPECT_TRUE(items[0].title.startsWith("50% more + & light: ")) << items[0].title.toStdString();
}

struct RssTitle
{
    const char* xml;
    const char* plain;
};

TEST(Rss, KeepsTheWordsOfATitle)
{
    for (const auto& [xml, plain] : std::vector<RssTitle>{
             {"Fish &amp;amp; &lt;b&gt;chips&lt;/b&gt;", "Fish & chips"},
             {"Profit &lt;20% this year", "Profit <20% this year"},
             {"<![CDATA[ a < b, 1<2 ]]>", "a < b, 1<2"},
             {" &#x3164; &#x3164; ", ""},
             {"Two<b> words</b>", "Two words"},
             // Would never return if the document followed it.
             {"&lt;style&gt;@import url(\"file:///dev/zero\")&lt;/style&gt;Calm", "Calm"},
             {"&lt;img src=\"file:///dev/zero\" alt=\"5 &gt; 4\"&gt;Picture", "Picture"},
             {"&lt;p&gt;One&lt;/p&gt;&lt;p&gt;Two&lt;br/&gt;Three&lt;/p&gt;", "One Two Three"},
             {"&lt;!-- <b/> --&gt;Caf&amp;eacute; &amp;#8211; &amp;#x263A; don&amp;#146;t &amp;yuml;",
                 "Café – ☺ don’t ÿ"},
             {"AT&amp;T &amp;bogus; &amp;#0; &amp;amp;lt;", "AT&T &bogus; &lt;"},
             {"&amp;minus;5 &amp;deg;C &amp;rarr; &amp;Omega; &amp;hearts;", "−5 °C → Ω ♥"},
         }) {
        StagedWeb web;
        web.play("a.example", [xml = xml](auto&) {
            return WebStage::Answer{"<rss><channel><title>Feed</title><item><title>" + QByteArray(xml)
                + "</title><media:title>Photo</media:title></item></channel></rss>"};
        });
        zqRss rss(nullptr);
        const auto items = answerOf(rss, &zqRss::feedRetrived, [&] { rss.getFeed("http://a.example/feed"); });
        ASSERT_EQ(items.size(), 1u) << xml;
        EXPECT_EQ(items[0].title, plain);
    }
}

TEST(Rss, TakesWhatCanBeRead)
{
    const std::map<QByteArray, size_t> feeds{
        {"<rss><channel><item><title>1</title></item><item><title>2</title>", 2},
        {"<rss><channel><category>x</category><item/></channel></rss>", 2},
        {"<rss><channel>" + QByteArray("<item/>").repeated(1000) + "</channel></rss>", 1000},
        {"\n \xEF\xBB\xBF\n<?xml version='1.0'?><rss><channel><item/></channel></rss>", 1},
        {"<feed><entry><title>Atom</title></entry></feed>", 0},
        {"no feed", 0},
        {"", 0},
    };
    for (const auto& [xml, count] : feeds) {
        StagedWeb web;
        web.play("a.example", [xml = xml](auto&) { return WebStage::Answer{xml}; });
        zqRss rss(nullptr);
        const auto items = answerOf(rss, &zqRss::feedRetrived, [&] { rss.getFeed("https://a.example"); });
        EXPECT_EQ(items.size(), count) << xml.toStdString();
    }
}

TEST(Rss, ReadsNoTablesIntoMemory)
{
    QElapsedTimer timer;
    timer.start();
    EXPECT_EQ(plainText(QString("<td colspan=20000000 rowspan=20000000>").repeated(9) + "Wide"), "Wide");
    EXPECT_LT(timer.elapsed(), 500);
}

TEST(Rss, ReadsOnlyFromTheWeb)
{
    StagedWeb web;
    for (const char* address : {"file:///etc/hostname", "no address"}) {
        zqRss rss(nullptr);
        QSignalSpy retrieved(&rss, &zqRss::feedRetrived);
        EXPECT_FALSE(answerOf(rss, &zqRss::canceled, [&] { rss.getFeed(address); }).isEmpty());
        EXPECT_TRUE(retrieved.isEmpty());
    }
    EXPECT_TRUE(web.requests().empty());
}
