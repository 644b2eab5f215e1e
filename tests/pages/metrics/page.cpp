#include "NotifyingShell.h"
#include "StageBrowser.h"
#include "StageLogins.h"
#include "StagedWeb.h"
#include "zqAbstractApi.h"
#include "zqCovidMetricsApp.h"
#include "zqFigureVisualizer.h"
#include "zqInfoSocial.h"
#include "zqInfoValues.h"
#include "zqMetricsApp.h"
#include "zqPriceApps.h"
#include "zqSocialApp.h"
#include "zqSocialServices.h"

#include <QCoreApplication>
#include <QDir>
#include <QElapsedTimer>
#include <QSignalSpy>
#include <QTemporaryDir>
#include <QTest>
#include <gtest/gtest.h>

namespace {

enum Mode
{
    Covid,
    Crypto,
    Social,
    Stock
};

struct Metrics : testing::Test
{
    Metrics()
    {
        shell.core()->setStorageDir(home.path());
        settings().setValue("web/twitch/port", freePort());
        restart();
    }
    ~Metrics() override { page->set_isActive(false); }
    void restart()
    {
        if (page)
            page->set_isActive(false);
        page = std::make_unique<zqMetricsApp>(nullptr);
        QObject::connect(page->social()->social(), &zqInfoAbstract::infoChanged, page.get(),
            [this](const QVariant& info) { told.append(textOf(info)); });
    }
    void visit(Mode mode)
    {
        page->set_mode(mode);
        page->set_isActive(true);
    }
    static bool waitFor(const std::function<bool()>& isDone)
    {
        QElapsedTimer timer;
        timer.start();
        while (!isDone() && timer.elapsed() < 5000)
            QCoreApplication::processEvents(QEventLoop::AllEvents, 10);
        return isDone();
    }
    static zqFigureVisualizer* figure(const zqFigureApp* mode, const QString& name)
    {
        return dynamic_cast<zqFigureVisualizer*>(mode->get_visGroup()->visualizers().value(name).visualizer.get());
    }
    /// "emblem" while a counter waits for its number.
    static QString textOf(const QVariant& info)
    {
        if (!info.canConvert<zqCounterInfo>())
            return info.toStringList().join(' ');
        const int count = info.value<zqCounterInfo>().count;
        return count == zqCounterInfo::NotYet ? "emblem" : QString::number(count);
    }
    QString shownCounter() const { return textOf(page->social()->social()->get_info()); }
    int requestsTo(const QString& path) const
    {
        const auto& all = web.requests();
        return int(std::count_if(all.begin(), all.end(), [&](const auto& request) { return request.path == path; }));
    }

    FreshSettings fresh;
    QTemporaryDir home;
    StagedWeb web;
    StageBrowser browser;
    NotifyingShell shell;
    std::unique_ptr<zqMetricsApp> page;
    QStringList told; ///< by the counters
};
} // namespace

TEST(Price, FitsIntoFiveCharactersButKeepsWhatStandsBeforeThePoint)
{
    const std::vector<std::pair<double, const char*>> cases{{9123.456, "9123"}, {45.12345, "45.12"}, {7.891, "7.891"},
        {.2513, ".2513"}, {1234.5, "1234"}, {12345.6, "12345"}, {123456.7, "123456"}, {213.07, "213.0"}, {0, ".0000"}};
    for (const auto& [price, text] : cases)
        EXPECT_EQ(zqPriceApp::priceToString(price), text);
}

TEST_F(Metrics, AsksForThePriceOnShowAndNoOther)
{
    visit(Crypto);
    EXPECT_TRUE(waitFor([&] { return !figure(page->crypto(), "Bitcoin")->texts().isEmpty(); }));
    page->setVisById("EOS");
    EXPECT_TRUE(waitFor([&] { return !figure(page->crypto(), "EOS")->texts().isEmpty(); }));
    EXPECT_EQ(requestsTo("/indices/tokens/ticker/EOSUSD"), 1);
    visit(Stock);
    page->setVisById("Ford");
    EXPECT_TRUE(waitFor([&] { return !figure(page->stock(), "Ford")->texts().isEmpty(); }));
    EXPECT_EQ(requestsTo("/stable/stock/f/price"), 1);
    EXPECT_EQ(web.requests().size(), 4u) << "the first share was on show for a moment";
}

TEST_F(Metrics, ShowsAllCasesAndTodaysWithoutAVisitToThePage)
{
    zqFigureVisualizer* world = figure(page->covid(), "Global");
    world->start();
    EXPECT_TRUE(waitFor([&] { return world->texts().size() == 2; }));
    EXPECT_GT(world->texts()[0].toInt(), 704000000);
    EXPECT_TRUE(world->texts()[1].startsWith('+'));
    EXPECT_TRUE(waitFor([&] { return requestsTo("/v2/countries") == 1; }));
    world->stop();

    for (const Mode mode : {Covid, Crypto, Covid, Crypto}) // as autoplay does, ten times a second
        visit(mode);
    EXPECT_TRUE(waitFor([&] { return web.requests().size() == 3; }));
    EXPECT_EQ(requestsTo("/v2/all"), 1);
}

TEST_F(Metrics, LogsInOnceAndNeverTellsOtherwiseAfterARestart)
{
    visit(Social);
    EXPECT_EQ(shownCounter(), "Twitch is not authorized");
    EXPECT_EQ(page->get_contentTitle(), "Twitch");
    EXPECT_TRUE(web.requests().empty());

    page->social()->social()->get_currentService()->login();
    EXPECT_TRUE(waitFor([&] { return shownCounter().toInt() >= 3107; })) << shownCounter().toStdString();
    EXPECT_EQ(browser.opened.size(), 1);

    restart();
    told.clear();
    visit(Social);
    EXPECT_EQ(shownCounter(), "emblem");
    EXPECT_TRUE(waitFor([&] { return shownCounter().toInt() >= 3107; }));
    EXPECT_FALSE(told.contains("Twitch is not authorized"));
    EXPECT_EQ(browser.opened.size(), 1);

    page->social()->social()->get_currentService()->logout();
    EXPECT_EQ(shownCounter(), "Twitch is not authorized");
}

TEST_F(Metrics, ForgetsAnOutageWithTheNextAnswer)
{
    visit(Social);
    zqInfoSocial* social = page->social()->social();
    auto* twitch = static_cast<zqSocialService*>(social->get_currentService());
    twitch->login();
    EXPECT_TRUE(waitFor([&] { return shownCounter().toInt() >= 3107; }));

    web.setMood(WebStage::Broken);
    twitch->requestCount();
    EXPECT_TRUE(waitFor([&] { return !social->get_errorText().isEmpty(); }));
    web.setMood(WebStage::Well);
    twitch->requestCount();
    EXPECT_TRUE(waitFor([&] { return social->get_errorText().isEmpty(); })) << "the number may well be the same";
}

TEST_F(Metrics, TellsOfASubredditThatDoesNotExistButNotOfAnOutage)
{
    int answers = 0;
    web.play("www.reddit.com", [&](const WebStage::Request& request) -> WebStage::Answer {
        ++answers;
        if (request.path == "/r/quiet owls/about.json")
            return {R"({"data": {"subscribers": 512}})"};
        return {"{}", request.path == "/r/none/about.json" ? 404 : 503};
    });
    visit(Social);
    zqInfoSocial* social = page->social()->social();
    social->set_currentIndex(zqInfoSocial::Reddit);
    EXPECT_TRUE(waitFor([&] { return !social->get_errorText().isEmpty(); }));
    EXPECT_EQ(shownCounter(), "emblem");

    social->reddit()->chooseSubreddit(" /r/quiet owls ");
    EXPECT_TRUE(waitFor([&] { return shownCounter() == "512"; }));
    EXPECT_EQ(social->get_errorText(), "");
    social->reddit()->chooseSubreddit("none");
    EXPECT_EQ(shownCounter(), "emblem");
    EXPECT_TRUE(waitFor([&] { return shownCounter() == "Reddit is not found"; }));
    social->reddit()->chooseSubreddit("  ");
    EXPECT_EQ(answers, 3);
}

TEST_F(Metrics, TellsOnceOfAllServersThatThisBuildLacks)
{
    settings().remove("web/stage");
    QSignalSpy toasts(shell.notifications, &zqNotificationManager::toastRequested);
    int answers = 0;
    const QObject counter;
    for (const auto* client : page->findChildren<zqAbstractApi*>())
        QObject::connect(
            client, &zqAbstractApi::isActiveChanged, &counter, [&](bool isActive) { answers += !isActive; });
    for (const Mode mode : {Covid, Crypto, Stock}) {
        const int before = answers;
        visit(mode);
        EXPECT_TRUE(waitFor([&] { return answers > before; }));
    }
    ASSERT_EQ(toasts.count(), 1);
    EXPECT_EQ(toasts[0][0], "This build has no server for this.");
}

TEST_F(Metrics, RunsTheModeOnShowAlone)
{
    shell.autoPlayCtrl()->global()->playMode()->update_isRandom(false);
    EXPECT_FALSE(page->set_mode(4));
    page->set_mode(Social);
    EXPECT_FALSE(page->social()->get_isActive());
    page->set_isActive(true);
    EXPECT_TRUE(page->social()->get_isActive());

    page->next();
    EXPECT_EQ(page->currentId(), "stockApp") << "the current mode need not be ticked";
    page->next();
    page->next();
    page->next();
    EXPECT_EQ(page->currentId(), "stockApp") << "the counters need a login, so they are not ticked at first";
    EXPECT_FALSE(page->social()->get_isActive());
    EXPECT_TRUE(page->stock()->get_isActive());
    page->set_isActive(false);
    EXPECT_FALSE(page->stock()->get_isActive());
}

TEST_F(Metrics, VisitsEachCounterInTurnAndGoesBack)
{
    zqAutoPlay* autoPlay = shell.autoPlayCtrl()->global();
    autoPlay->playMode()->update_isRandom(false);
    for (zqAbstractApp* mode : std::initializer_list<zqAbstractApp*>{page->covid(), page->crypto(), page->stock()})
        mode->set_isAutoEnabled(false);
    page->social()->set_isAutoEnabled(true);
    visit(Social);
    QList<int> rows;
    const auto step = [&](void (zqAutoPlay::*triggered)()) {
        (autoPlay->*triggered)();
        rows.append(page->social()->get_itemCurrentIndex());
    };
    for (int i = 0; i < 3; ++i)
        step(&zqAutoPlay::nextTriggered);
    step(&zqAutoPlay::previousTriggered);
    EXPECT_EQ(rows, QList<int>({1, 2, 3, 2}));

    page->stock()->set_isAutoEnabled(true);
    page->next();
    EXPECT_EQ(page->currentId(), "stockApp");
    page->previous();
    EXPECT_EQ(page->currentId(), "socialApp");
    EXPECT_EQ(page->social()->get_itemCurrentIndex(), 2);
}

TEST_F(Metrics, LetsAutoplayGoOnWhenNoNumberComes)
{
    zqAutoPlay* autoPlay = shell.autoPlayCtrl()->global();
    autoPlay->playMode()->toggle();
    autoPlay->playMode()->update_isRandom(false);
    QSignalSpy steps(autoPlay, &zqAutoPlay::nextTriggered);
    page->covid()->set_isAutoEnabled(false);
    page->stock()->set_isAutoEnabled(false);
    visit(Crypto);
    EXPECT_FALSE(QTest::qWaitFor([&] { return !steps.isEmpty(); }, 2300)) << "there is one";

    web.setMood(WebStage::Broken);
    page->setVisById("EOS");
    page->set_isActive(false);
    page->set_isActive(true);
    EXPECT_TRUE(QTest::qWaitFor([&] { return !steps.isEmpty(); }, 4000));
    EXPECT_TRUE(page->hasShow()) << "the next one may be there";
    EXPECT_TRUE(QTest::qWaitFor([&] { return !page->hasShow(); }, 4000)) << "autoplay passes it by for a while";

    page->stock()->set_isAutoEnabled(true);
    EXPECT_TRUE(page->hasShow());
    EXPECT_TRUE(page->isIgnoredInRandom("cryptoApp"));
}
