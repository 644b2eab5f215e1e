#include "NotifyingShell.h"
#include "StagedWeb.h"
#include "zqFontControl.h"
#include "zqInfoNews.h"
#include "zqInfoRss.h"
#include "zqInfoSearch.h"
#include "zqInfoValues.h"
#include "zqSavedTextsVisGroup.h"
#include "zqSettingsWrapper.h"
#include "zqTextApp.h"
#include "zqTextInfo.h"
#include "zqTools.h"

#include <QCoreApplication>
#include <QDir>
#include <QElapsedTimer>
#include <QSignalSpy>
#include <QTimer>
#include <gtest/gtest.h>

namespace {

struct TextPage : testing::Test
{
    TextPage() { restart(); }
    ~TextPage() override { page->set_isActive(false); }
    void restart()
    {
        if (page)
            page->set_isActive(false);
        page.reset();
        page = std::make_unique<zqTextApp>(nullptr);
        page->visGroup()->init();
    }
    /// Shows a service and waits until it is done.
    void visit(zqTextApp::ServiceType type)
    {
        page->set_isActive(false);
        page->set_currentService(type);
        page->set_isActive(true);
        finish();
    }
    void finish()
    {
        QElapsedTimer timer;
        timer.start();
        while ((page->news()->get_isLoading() || page->rss()->get_isLoading() || page->rss()->get_isSearching()
                   || page->search()->get_isLoading())
            && timer.elapsed() < 5000)
            QCoreApplication::processEvents(QEventLoop::AllEvents, 10);
    }
    static QStringList shown(const zqInfoAbstract* service)
    {
        const QVariant info = service->get_info();
        return info.canConvert<zqNewsInfo>() ? info.value<zqNewsInfo>().messages : info.toStringList();
    }

    FreshSettings fresh;
    StagedWeb web;
    NotifyingShell shell;
    std::unique_ptr<zqTextApp> page;
};
} // namespace

TEST_F(TextPage, KeepsAFewTextsOfWhichOneRuns)
{
    zqTextInfo& texts = *page->text();
    EXPECT_FALSE(texts.addText("  "));
    for (const char* text : {"one", "two", "three", "four", "five"})
        EXPECT_TRUE(texts.addText(text));
    EXPECT_FALSE(texts.addText("six"));

    page->set_itemCurrentIndex(2);
    EXPECT_EQ(page->get_contentTitle(), "three");
    int changes = 0;
    QObject::connect(&texts, &zqInfoAbstract::infoChanged, &texts, [&] { ++changes; });
    texts.removeText(0);
    EXPECT_EQ(changes, 0) << "it runs on";
    EXPECT_EQ(page->get_itemCurrentIndex(), 1);
    page->set_itemCurrentIndex(3);
    texts.removeText(3);
    EXPECT_EQ(texts.get_info(), "four");
    texts.changeText(0, " ");
    texts.changeText(1, "drei");

    restart();
    EXPECT_EQ(page->get_model(), QStringList({"two", "drei", "four"}));
}

TEST_F(TextPage, LendsItsFontToAutoplay)
{
    page->set_isActive(true);
    page->fontCtrl()->set_textSize(1.5f);
    zqAutoPlay* autoPlay = shell.autoPlayCtrl()->global();
    emit autoPlay->nextTriggered();
    EXPECT_EQ(page->fontCtrl()->get_textSize(), 1.5f) << "a step by hand";

    autoPlay->playMode()->toggle();
    emit autoPlay->nextTriggered();
    EXPECT_NE(page->fontCtrl()->get_textSize(), 1.5f);
    page->set_isActive(false);
    page->set_isActive(true);
    EXPECT_EQ(page->fontCtrl()->get_textSize(), 1.5f);

    emit autoPlay->nextTriggered();
    EXPECT_NE(page->fontCtrl()->get_textSize(), 1.5f);
    autoPlay->stopSteps();
    EXPECT_EQ(page->fontCtrl()->get_textSize(), 1.5f);
}

TEST_F(TextPage, SavesTextsForPlaylists)
{
    for (const char* text : {"b.svg", "a", "b.svg"})
        page->text()->saveText(text);
    page->visGroup()->manager()->setEnabled("a ", false);
    restart();
    zqSavedTextsVisGroup& saved = *page->visGroup();
    EXPECT_EQ(saved.manager()->ids(), QStringList({"b.svg ", "a "})) << "no text has the id of a figure";
    EXPECT_EQ(saved.visualizers()["a "].name, "a");
    EXPECT_FALSE(saved.visualizers()["a "].enabled);
    saved.removeVisualizer("b.svg ");
    restart();
    EXPECT_EQ(page->visGroup()->manager()->ids(), QStringList("a "));

    appSettings()->setValue("textApp_savedTexts", QStringList({"Hello", "World"}));
    restart();
    EXPECT_EQ(page->visGroup()->visualizers()["Hello "].name, "Hello") << "written by hand";
}

TEST_F(TextPage, NamesALongTextByItsBeginning)
{
    const QSignalSpy toasts(shell.notifications, &zqNotificationManager::toastRequested);
    page->text()->saveText(QString("Hello ").repeated(900));
    const QString message = toasts.value(0).value(0).toString();
    EXPECT_TRUE(message.startsWith("\"Hello Hello ")) << message.toStdString();
    EXPECT_LT(message.size(), 200);
}

TEST_F(TextPage, CallsNothingSavedWhileNothingReachesTheDisk)
{
    const QSignalSpy toasts(shell.notifications, &zqNotificationManager::toastRequested);
    QDir inTheWay(zqTools::storageLocation() + "/config.ini.new");
    ASSERT_TRUE(inTheWay.mkpath("of the first attempt"));
    page->text()->saveText("Hello");
    EXPECT_EQ(toasts.last()[0], "Nothing can be saved in " + zqTools::storageLocation());
    inTheWay.removeRecursively();
    page->text()->saveText("Hello again");
    EXPECT_TRUE(toasts.last()[0].toString().startsWith("\"Hello again\" has been saved"));
}

TEST_F(TextPage, ShowsTheHeadlinesOfTheSourceThatWasChosenLast)
{
    visit(zqTextApp::News);
    const QStringList names = page->get_model();
    ASSERT_EQ(names.size(), 7);
    const QStringList first = shown(page->news());
    EXPECT_EQ(first.size(), 5);
    page->news()->chooseItem(2);
    page->news()->chooseItem(6);
    finish();
    const auto news = page->news()->get_info().value<zqNewsInfo>();
    EXPECT_TRUE(news.logo.endsWith("/ild/logos/Wired 02.ild"));
    EXPECT_NE(news.messages, first);

    restart();
    visit(zqTextApp::News);
    EXPECT_EQ(page->get_itemCurrentIndex(), 6);
    EXPECT_EQ(shown(page->news()), news.messages);
    page->set_isAutoMode(true);
    EXPECT_EQ(page->get_currentService(), zqTextApp::Text);
}

TEST_F(TextPage, SaysWhyThereAreNoNewsAndTriesAgain)
{
    web.setMood(WebStage::Missing);
    visit(zqTextApp::News);
    EXPECT_EQ(shown(page->news()), QStringList("Not loaded")) << "the wall is no place for errors";
    EXPECT_NE(page->news()->get_errorText(), "");
    EXPECT_LT(page->news()->get_errorText().size(), 100);
    web.setMood(WebStage::Well);
    visit(zqTextApp::News);
    EXPECT_EQ(shown(page->news()).size(), 5);
    EXPECT_EQ(page->news()->get_errorText(), "");
}

TEST_F(TextPage, TriesAgainWhileItIsOnShow)
{
    const auto retry = [this](zqInfoAbstract* service) {
        web.setMood(WebStage::Well);
        auto* timer = service->findChild<QTimer*>({}, Qt::FindDirectChildrenOnly);
        EXPECT_TRUE(timer->isActive());
        timer->start(0);
        QCoreApplication::processEvents();
        finish();
        return shown(service).size();
    };
    web.setMood(WebStage::Broken);
    visit(zqTextApp::News);
    EXPECT_EQ(retry(page->news()), 5) << "without a list of sources";
    web.setMood(WebStage::Broken);
    const QStringList before = shown(page->news());
    page->news()->chooseItem(1);
    finish();
    EXPECT_EQ(shown(page->news()), before);
    EXPECT_NE(page->news()->get_errorText(), "");
    EXPECT_EQ(retry(page->news()), 5);
    EXPECT_NE(shown(page->news()), before);

    web.setMood(WebStage::Broken);
    visit(zqTextApp::Rss);
    page->rss()->searchFeed("http://feeds.ravelin.example/x");
    finish();
    EXPECT_EQ(retry(page->rss()), 5);
}

TEST_F(TextPage, KeepsHeadlinesOnTheWallWhenTheirServiceFails)
{
    const auto revisit = [this](zqTextApp::ServiceType type, zqSourceInfo* service) {
        const QStringList before = shown(service);
        EXPECT_EQ(before.size(), 5);
        web.setMood(WebStage::Broken);
        if (type == zqTextApp::Search)
            page->search()->search("others");
        visit(type);
        EXPECT_EQ(shown(service), before);
        EXPECT_TRUE(service->get_errorText().contains("out of order")) << service->get_errorText().toStdString();
        web.setMood(WebStage::Well);
    };
    visit(zqTextApp::Rss);
    page->rss()->searchFeed("http://feeds.ravelin.example/x");
    finish();
    revisit(zqTextApp::Rss, page->rss());
    visit(zqTextApp::Search);
    page->search()->search("owls");
    finish();
    revisit(zqTextApp::Search, page->search());
}

TEST_F(TextPage, RunsHeadlinesAsPlainText)
{
    web.play("tidewire.ravelin.example", [](const WebStage::Request& request) {
        return WebStage::Answer{request.path == "/v1/sources"
                ? R"({"status": "ok", "sources": [{"id": "a", "name": "A"}]})"
                : R"({"status": "ok", "articles": [{"title": "Rock &amp;\n Roll"}, {"title": " "}]})"};
    });
    visit(zqTextApp::News);
    EXPECT_EQ(shown(page->news()), QStringList("Rock & Roll"));
}

TEST_F(TextPage, FindsFeedsAndReadsThem)
{
    visit(zqTextApp::Rss);
    EXPECT_EQ(shown(page->rss()), QStringList("No RSS search results"));
    page->rss()->searchFeed("owls");
    finish();
    EXPECT_EQ(page->get_model().size(), 3);
    const QStringList daily = shown(page->rss());
    EXPECT_EQ(daily.size(), 5);

    page->rss()->searchFeed("feed://feeds.ravelin.example/x");
    finish();
    EXPECT_EQ(page->get_model(), QStringList("http://feeds.ravelin.example/x"));
    EXPECT_NE(shown(page->rss()), daily);
    restart();
    visit(zqTextApp::Rss);
    EXPECT_EQ(page->get_model(), QStringList("http://feeds.ravelin.example/x")) << "the last feed is there again";
    EXPECT_EQ(shown(page->rss()).size(), 5);

    page->rss()->searchFeed("nothing");
    finish();
    EXPECT_TRUE(page->get_model().isEmpty());
    EXPECT_EQ(shown(page->rss()), QStringList("No RSS search results"));
}

TEST_F(TextPage, ReadsNoFilesForAFeed)
{
    visit(zqTextApp::Rss);
    web.play("cloud.feedly.com", [](const WebStage::Request&) {
        return WebStage::Answer{R"({"results": [{"title": "Mine", "feedId": "feed/file:///etc/hostname"}]})"};
    });
    page->rss()->searchFeed("mine");
    finish();
    EXPECT_NE(page->rss()->get_errorText(), "");
}

TEST_F(TextPage, ShowsThePostsThatASearchFinds)
{
    visit(zqTextApp::Search);
    EXPECT_EQ(shown(page->search()), QStringList("No Reddit search results"));
    page->search()->search("first");
    page->search()->search("lasers");
    finish();
    ASSERT_EQ(shown(page->search()).size(), 5);
    EXPECT_TRUE(shown(page->search())[0].startsWith("r/lasers: lasers: "));
    page->search()->search("nothing");
    finish();
    EXPECT_EQ(shown(page->search()), QStringList());
    EXPECT_EQ(page->search()->get_errorText(), "No Reddit search results");
}
