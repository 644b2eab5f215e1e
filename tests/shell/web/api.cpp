#include "StagedWeb.h"
#include "zqAbstractApi.h"
#include "zqWebAccess.h"

#include <QSet>
#include <QSignalSpy>
#include <gtest/gtest.h>

/// A client that keeps whatever it gets.
struct PlainApi : zqAbstractApi
{
    PlainApi()
        : zqAbstractApi("plain", "https://plain.example/", nullptr)
    {
    }
    using zqAbstractApi::get;
    void handleStage(int stage, const QByteArray& data) override { answers.append(QByteArray::number(stage) + data); }

    QByteArrayList answers;
};

struct Api : testing::Test
{
    Api()
    {
        web.play(
            "plain.example", [](const WebStage::Request& request) { return WebStage::Answer{request.path.toUtf8()}; });
    }
    ~Api() override { zqWebAccess::instance()->setTimeout(zqWebAccess::TimeoutMs); }

    /// Until nothing is pending.
    void finish()
    {
        while (api.get_isActive() && active.wait(5000)) { }
        EXPECT_FALSE(api.get_isActive());
    }

    StagedWeb web;
    PlainApi api;
    QSignalSpy active{&api, &PlainApi::isActiveChanged};
    QSignalSpy canceled{&api, &PlainApi::canceled};
};

TEST_F(Api, RefusesWhatIsPendingAndReplacesWhatIsNotWantedAnyMore)
{
    EXPECT_TRUE(api.get(1, "poll"));
    EXPECT_FALSE(api.get(1, "poll"));
    EXPECT_TRUE(api.get(2, "first"));
    EXPECT_TRUE(api.get(2, "second"));
    finish();
    std::sort(api.answers.begin(), api.answers.end());
    EXPECT_EQ(api.answers, QByteArrayList({"1/poll", "2/second"}));
    EXPECT_EQ(active.count(), 2);
    EXPECT_TRUE(canceled.isEmpty());
    EXPECT_TRUE(api.get(1, "poll"));
}

TEST_F(Api, ReplacesARequestThatIsOnItsWay)
{
    web.setMood(WebStage::Silent);
    api.get(1, "old");
    while (web.requests().empty())
        QCoreApplication::processEvents(QEventLoop::WaitForMoreEvents);
    web.setMood(WebStage::Well);
    api.get(1, "new");
    finish();
    EXPECT_EQ(api.answers, QByteArrayList{"1/new"});
}

TEST_F(Api, EncodesWhatUsersType)
{
    api.get(1, "search", {{"q", "a&b=c+d %41 é#"}, {"n", ""}});
    finish();
    const QUrlQuery query = web.requests().at(0).query;
    EXPECT_EQ(query.queryItemValue("q", QUrl::FullyDecoded), "a&b=c+d %41 é#");
    EXPECT_TRUE(query.hasQueryItem("n"));
}

TEST_F(Api, NamesItselfAndSendsHeaders)
{
    api.get(1, "x", {}, {{"X-Key", "secret"}});
    finish();
    EXPECT_EQ(web.requests().at(0).headers["x-key"], "secret");
    EXPECT_TRUE(web.requests().at(0).headers["user-agent"].startsWith("Ravelin/"));
}

TEST_F(Api, SaysWhatIsWrongWithAService)
{
    QSet<QString> reasons;
    for (const auto mood : {WebStage::Silent, WebStage::Refusing, WebStage::Missing, WebStage::Broken,
             WebStage::Redirecting, WebStage::Huge}) {
        SCOPED_TRACE(mood);
        zqWebAccess::instance()->setTimeout(mood == WebStage::Silent ? 100 : zqWebAccess::TimeoutMs);
        web.setMood(mood);
        canceled.clear();
        api.get(1, "secret", {{"token", "hush"}});
        finish();
        ASSERT_EQ(canceled.count(), 1);
        const QString reason = canceled[0][0].toString();
        EXPECT_TRUE(reason.startsWith("plain.example ")) << reason.toStdString();
        EXPECT_FALSE(reason.contains("hush"));
        reasons.insert(reason);
    }
    EXPECT_EQ(reasons.size(), 6);
    EXPECT_TRUE(api.answers.isEmpty());
}

TEST_F(Api, UnpacksNothing)
{
    web.setMood(WebStage::Packed);
    api.get(1, "zeros");
    finish();
    ASSERT_EQ(api.answers.size(), 1);
    EXPECT_LT(api.answers[0].size(), 1 << 20);
}

/// An address whose host is looked for in vain.
struct Nowhere
{
    const char* address;
    const char* reason;
};

TEST_F(Api, BlamesNobodysConnectionForAServerThatIsNotThere)
{
    settings().remove("web/stage");
    for (const auto& [address, reason] : std::vector<Nowhere>{
             {"https://prices.example/", "This build has no server for this."},
             {"https://prices.invalid/", "prices.invalid can't be found. Is this computer online?"},
         }) {
        canceled.clear();
        api.get(1, QUrl(address));
        finish();
        ASSERT_EQ(canceled.count(), 1);
        EXPECT_EQ(canceled[0][0], reason);
    }
}

TEST_F(Api, StopsAtOnceAndWithoutAReason)
{
    web.setMood(WebStage::Silent);
    api.stop();
    EXPECT_TRUE(canceled.isEmpty());
    api.get(1, "a");
    api.get(2, "b");
    api.stop();
    EXPECT_FALSE(api.get_isActive());
    ASSERT_EQ(canceled.count(), 1);
    EXPECT_EQ(canceled[0][0].toString(), "");
}

struct Redirect
{
    const char* location;
    const char* answer; ///< null when nobody may go there
};

TEST_F(Api, FollowsRedirectsToSafePlacesOnly)
{
    for (const auto& [location, answer] : std::vector<Redirect>{
             {"next", "1/folder/next"},
             {"https://plain.example/far?x=1", "1/far"},
             {"http://plain.example/plain", nullptr},
             {"file:///etc/hostname", nullptr},
             {"ftp://plain.example/", nullptr},
         }) {
        SCOPED_TRACE(location);
        web.play("plain.example", [location = location](const WebStage::Request& request) {
            return request.path == "/folder/start" ? WebStage::Answer{"moved", 302, "text/html", location}
                                                   : WebStage::Answer{request.path.toUtf8()};
        });
        api.answers.clear();
        canceled.clear();
        api.get(1, "folder/start", {}, {{"X-Key", "secret"}});
        finish();
        EXPECT_EQ(api.answers, answer ? QByteArrayList{answer} : QByteArrayList());
        EXPECT_EQ(canceled.count(), answer ? 0 : 1);
        if (answer) {
            EXPECT_FALSE(web.requests().back().headers.contains("x-key"));
        }
    }
}
