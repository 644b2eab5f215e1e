#include "StageBrowser.h"
#include "StageLogins.h"
#include "answerOf.h"
#include "zqAbstractService.h"
#include "zqBitcoinAverageApi.h"
#include "zqCore.h"
#include "zqGoogleApi.h"
#include "zqIexCloudApi.h"
#include "zqLumbraApi.h"
#include "zqRedditApi.h"
#include "zqTwitchApi.h"
#include "zqTwitterApi.h"
#include "zqWebNumber.h"

#include <QSignalSpy>
#include <QTemporaryDir>

TEST(Numbers, AreReadHoweverTheyAreWritten)
{
    const std::map<QString, int> counts{{"12", 12}, {"-3", 0}, {"2147483647", 2147483646}, {"1e300", 2147483646},
        {"7.9", 7}, {"nan", -1}, {"inf", -1}, {"", -1}, {"<html>", -1}};
    for (const auto& [text, count] : counts)
        EXPECT_EQ(zqWebNumber::readCount(text, -1), count) << text.toStdString();
    EXPECT_EQ(zqWebNumber::readCount(3e9, -1), 2147483646);
    EXPECT_EQ(zqWebNumber::readCount(QJsonValue(), -1), -1);
}

/// Logs in and counts what belongs to the user.
struct Counters : testing::Test
{
    Counters()
    {
        core->setStorageDir(home.path());
        for (const char* service : {"google", "twitch", "twitter"})
            settings().setValue(QString("web/%1/port").arg(service), freePort());
    }

    template <class Api> void login(Api& api)
    {
        EXPECT_TRUE(answerOf(*api.auth(), &zqAbstractAuth::authorized, [&] { api.auth()->login(false); }));
    }

    QTemporaryDir home;
    std::unique_ptr<zqCore> core{zqCore::create(nullptr)};
    StagedWeb web;
    StageBrowser browser;
};

TEST_F(Counters, OfGoogle)
{
    zqGmailApi gmail(nullptr);
    zqYoutubeApi youtube(nullptr);
    login(gmail);
    login(youtube);
    EXPECT_GE(answerOf(gmail, &zqGmailApi::gmailUnreadCountRetrieved, [&] { gmail.getGmailUnreadCount(); }), 17);
    const auto channel = answerOf(youtube, &zqYoutubeApi::channelRetrieved, [&] { youtube.getChannel(); });
    EXPECT_EQ(channel.title, "Stage Owl");
    EXPECT_GE(channel.subscriberCount, 8120);
    EXPECT_GE(channel.viewCount, 1204511);
    EXPECT_FALSE(web.requests().back().query.hasQueryItem("access_token"));

    web.play("youtube.googleapis.com", [](auto&) { return WebStage::Answer{R"({"items": []})"}; });
    EXPECT_EQ(answerOf(youtube, &zqYoutubeApi::channelRetrieved, [&] { youtube.getChannel(); }).viewCount, -1);
}

TEST_F(Counters, OfTwitter)
{
    zqTwitterApi api(nullptr);
    login(api);
    const QString name = answerOf(api, &zqTwitterApi::accountSettingsRetrieved, [&] { api.getAccountSettings(); });
    EXPECT_EQ(name, "stageowl");
    EXPECT_GE(answerOf(api, &zqTwitterApi::usersShowRetrieved, [&] { api.getUsersShow(name); }), 25690);
}

/// Shows the followers, for whom the user's id is needed first.
struct FollowersService : zqAbstractService
{
    FollowersService()
        : zqAbstractService("Twitch", nullptr)
    {
        initApi(&api);
        connect(&api, &zqTwitchApi::userRetrieved, this, [this](const QString& user) {
            id = user;
            serveIdentified();
        });
        connect(&api, &zqTwitchApi::followersRetrieved, this, [this](int count) { followers = count; });
    }
    void request()
    {
        requestWith(
            id, [this] { api.getUser(); }, [this] { api.getFollowers(id); });
    }
    void handleAuthorized(bool authorized) override { wasAuthorized = get_isAuthorized() && !authorized; }

    zqTwitchApi api{nullptr};
    QString id;
    int followers = -1;
    bool wasAuthorized = false; ///< when the last login ended
};

TEST_F(Counters, OfTwitchThroughAService)
{
    FollowersService service;
    QSignalSpy authorized(&service, &zqAbstractService::authorized);
    QSignalSpy active(&service.api, &zqAbstractApi::isActiveChanged);
    service.checkAuth();
    EXPECT_FALSE(service.get_isAuthorizing());
    service.login();
    EXPECT_TRUE(service.get_isAuthorizing());
    ASSERT_TRUE(authorized.wait(5000));
    EXPECT_TRUE(service.get_isAuthorized());
    EXPECT_FALSE(service.get_isAuthorizing());

    service.request();
    while (service.followers < 0 && active.wait(5000)) { }
    EXPECT_GE(service.followers, 3107);

    service.logout();
    EXPECT_FALSE(service.get_isAuthorized());
    EXPECT_TRUE(service.wasAuthorized);
}

TEST(Subreddits, KeepTheirNumberUnlessTheyAreGone)
{
    StagedWeb web;
    web.play("www.reddit.com", [](const WebStage::Request& request) -> WebStage::Answer {
        if (request.path == "/r/nothing/about.json")
            return {"{}", 404};
        return {R"({"data": {"subscribers": 48213}})"};
    });
    zqRedditApi api(nullptr);
    const auto count = [&api](const QString& name) {
        return answerOf(api, &zqRedditApi::subredditRetrieved, [&] { api.getSubredditCount(name); });
    };
    EXPECT_EQ(count("lasers"), 48213);
    EXPECT_EQ(count("nothing"), -1);
    count("a?b#c");
    EXPECT_EQ(web.requests().back().path, "/r/a?b#c/about.json");

    web.setMood(WebStage::Broken);
    QSignalSpy retrieved(&api, &zqRedditApi::subredditRetrieved);
    QSignalSpy canceled(&api, &zqRedditApi::canceled);
    api.getSubredditCount("lasers");
    ASSERT_TRUE(canceled.wait(5000));
    EXPECT_TRUE(retrieved.isEmpty());
}

TEST(Subreddits, AreKeptFromProgramsWithoutALogin)
{
    StagedWeb web;
    zqRedditApi api(nullptr);
    EXPECT_EQ(answerOf(api, &zqRedditApi::canceled, [&] { api.getSubredditCount("lasers"); }),
        "Reddit tells this number only to programs with a login.");
}

TEST(Prices, AreAskedForOnceForAll)
{
    StagedWeb web;
    settings().setValue("web/bitcoinaverage/key", StageLogins::KnownClient);
    settings().setValue("web/bitcoinaverage/secret", StageLogins::KnownSecret);
    zqBitcoinAverageApi coins(nullptr);
    zqIexCloudApi shares(nullptr);
    QMap<QString, double> prices;
    QEventLoop loop;
    for (zqPriceApi* api : {static_cast<zqPriceApi*>(&coins), static_cast<zqPriceApi*>(&shares)})
        QObject::connect(api, &zqPriceApi::priceRetrieved, &loop, [&](const QString& symbol, double price) {
            prices[symbol] = price;
            if (prices.size() == 4)
                loop.quit();
        });
    for (int i = 0; i < 3; ++i) {
        coins.getPrice("BTC");
        coins.getPrice("ETH");
        coins.getPriceBySymbol("EOSUSD");
        shares.getPrice("f");
    }
    QTimer::singleShot(5000, &loop, &QEventLoop::quit);
    loop.exec();
    EXPECT_EQ(prices.keys(), QStringList({"BTC", "EOSUSD", "ETH", "f"}));
    EXPECT_FALSE(coins.getPrice("BTC"));
    EXPECT_EQ(web.requests().size(), 4u);
}

TEST(Prices, AreReadFromWhateverHoldsOne)
{
    const std::map<QByteArray, bool> answers{{R"({"ask": 2.5})", true}, {R"({"ask": "2.5"})", true},
        {R"({"BTCUSD": {"ask": 2.5}, "A": {"ask": 2.5}})", true}, {R"({"ask": "nan"})", false},
        {R"({"last": 2.5})", false}, {"[]", false}, {"<html>", false}, {"", false}};
    for (const auto& [answer, isPrice] : answers) {
        StagedWeb web;
        web.play("bitcoinaverage.ravelin.example", [answer = answer](auto&) { return WebStage::Answer{answer}; });
        zqBitcoinAverageApi api(nullptr);
        QSignalSpy active(&api, &zqBitcoinAverageApi::isActiveChanged);
        double price = 0;
        QObject::connect(
            &api, &zqPriceApi::priceRetrieved, [&](const QString&, double retrieved) { price = retrieved; });
        api.getPrice("BTC");
        while (api.get_isActive() && active.wait(5000)) { }
        EXPECT_EQ(price, isPrice ? 2.5 : 0) << answer.toStdString();
    }
}

TEST(Pandemic, CountsTheWorldAndItsCountries)
{
    StagedWeb web;
    zqLumbraApi api(nullptr);
    EXPECT_TRUE(answerOf(api, &zqLumbraApi::allRetrieved, [&] { api.getAll(); }).isValid());
    const auto countries = answerOf(api, &zqLumbraApi::countriesRetrieved, [&] { api.getCountries(); });
    ASSERT_GT(countries.size(), 10u);
    EXPECT_EQ(countries[0].country, "United States");
    EXPECT_TRUE(countries[0].isValid());

    web.play("lumbra.ravelin.example",
        [](auto&) { return WebStage::Answer{R"([{"country": "../../etc"}, {"country": "Chad", "cases": 5}])"}; });
    EXPECT_EQ(answerOf(api, &zqLumbraApi::countriesRetrieved, [&] { api.getCountries(); }).size(), 1u);
}

TEST(Pandemic, PassesOnWhatTheServiceSays)
{
    StagedWeb web;
    web.play("lumbra.ravelin.example", [](auto&) { return WebStage::Answer{R"({"message": "Closed"})", 503}; });
    zqLumbraApi api(nullptr);
    EXPECT_EQ(answerOf(api, &zqLumbraApi::canceled, [&] { api.getAll(); }), "Closed");
}
