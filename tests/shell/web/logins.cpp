#include "StageBrowser.h"
#include "StageLogins.h"
#include "StagedWeb.h"
#include "zqAbstractApi.h"
#include "zqAbstractAuth.h"
#include "zqAbstractService.h"
#include "zqCore.h"

#include <QFile>
#include <QFileInfo>
#include <QSignalSpy>
#include <QTcpSocket>
#include <QTemporaryDir>
#include <QTest>
#include <gtest/gtest.h>

/// A service with a login of either kind, at one host.
static zqLoginPlan planOf(bool isOAuth1, quint16 port)
{
    const QString host = "https://plain.example/";
    return {isOAuth1 ? "one" : "two", "plain", port, StageLogins::KnownClient, StageLogins::KnownSecret, "numbers.read",
        host + "consent", host + "token", isOAuth1 ? host + "request" : ""};
}

struct NumberApi : zqAbstractApi
{
    explicit NumberApi(const zqLoginPlan& plan)
        : zqAbstractApi("plain", "https://plain.example/", nullptr)
        , login(plan, this)
    {
    }
    zqAbstractAuth* auth() const override { return const_cast<zqAbstractAuth*>(&login); }
    bool getNumber() { return get(1, "number", {{"of", "a b+c&d"}}); }
    void handleStage(int, const QByteArray& data) override { number = data; }

    zqAbstractAuth login;
    QByteArray number;
};

/// Once for OAuth 1.0a and once for OAuth 2.
struct Login : testing::TestWithParam<bool>
{
    Login()
    {
        core->setStorageDir(home.path());
        restart();
        web.play("plain.example", [this](const WebStage::Request& request) -> WebStage::Answer {
            StageLogins& logins = web.logins();
            if (request.path == "/request")
                return logins.giveRequestToken(request);
            if (request.path == "/consent")
                return GetParam() ? logins.askForVerifier(request) : logins.askForCode(request);
            if (request.path == "/token" && isOutage)
                return {"", 503};
            if (request.path == "/token")
                return GetParam() ? logins.giveSigningToken(request) : logins.giveToken(request);
            if (GetParam() ? logins.isSigned(request) : logins.hasToken(request))
                return {"42"};
            return {"{}", 401};
        });
    }

    void restart()
    {
        results.reset();
        api = std::make_unique<NumberApi>(planOf(GetParam(), port));
        results = std::make_unique<QSignalSpy>(&api->login, &zqAbstractAuth::authorized);
    }
    /// The next result of the login.
    bool nextResult()
    {
        if (results->isEmpty() && !results->wait(5000)) {
            ADD_FAILURE() << "no result";
            return false;
        }
        return results->takeFirst()[0].toBool();
    }
    QByteArray askForNumber()
    {
        api->number.clear();
        QSignalSpy active(api.get(), &zqAbstractApi::isActiveChanged);
        if (api->getNumber())
            while (api->get_isActive() && active.wait(5000)) { }
        return api->number;
    }
    bool isPortOpen() const
    {
        QTcpSocket socket;
        socket.connectToHost("127.0.0.1", port);
        return socket.waitForConnected(1000);
    }

    const quint16 port = freePort();
    bool isOutage = false; ///< of the address that gives tokens
    QTemporaryDir home;
    std::unique_ptr<zqCore> core{zqCore::create(nullptr)};
    StagedWeb web;
    StageBrowser browser;
    std::unique_ptr<NumberApi> api;
    std::unique_ptr<QSignalSpy> results;
};

TEST_P(Login, TakesOneVisitToTheBrowserAndOutlastsRestarts)
{
    EXPECT_FALSE(api->getNumber());
    api->login.login(true);
    EXPECT_FALSE(nextResult());
    EXPECT_TRUE(browser.opened.isEmpty());

    api->login.login(false);
    EXPECT_TRUE(nextResult());
    EXPECT_EQ(browser.opened.size(), 1);
    EXPECT_EQ(askForNumber(), "42");
    EXPECT_FALSE(isPortOpen());

    restart();
    EXPECT_TRUE(api->login.hasStoredAuthorization());
    api->login.login(true);
    EXPECT_TRUE(nextResult());
    EXPECT_EQ(askForNumber(), "42");
    EXPECT_EQ(browser.opened.size(), 1);
}

TEST_P(Login, KeepsItsTokensToItself)
{
    api->login.login(false);
    EXPECT_TRUE(nextResult());
    const QString path = home.path() + "/config_oauth.ini";
    EXPECT_EQ(QFileInfo(path).permissions() & (QFile::ReadGroup | QFile::ReadOther), 0);
    QFile file(path);
    ASSERT_TRUE(file.open(QIODevice::ReadOnly));
    EXPECT_FALSE(file.readAll().contains("token-"));

    api->login.logout();
    EXPECT_FALSE(nextResult());
    EXPECT_FALSE(api->login.hasStoredAuthorization());
    for (const QFileInfo& file : QDir(home.path()).entryInfoList(QDir::Files)) {
        QFile left(file.filePath());
        ASSERT_TRUE(left.open(QIODevice::ReadOnly));
        EXPECT_FALSE(left.readAll().contains("tokens=")) << file.fileName().toStdString();
    }
}

TEST_P(Login, EndsForGoodWhereNothingCanBeWritten)
{
    api->login.login(false);
    EXPECT_TRUE(nextResult());
    QDir(home.path()).mkdir("config_oauth.ini.new"); // in the way of each new file, like a full disk
    api->login.logout();
    EXPECT_FALSE(nextResult());
    EXPECT_FALSE(api->login.hasStoredAuthorization());

    // A new one is kept as soon as there is room.
    api->login.login(false);
    EXPECT_TRUE(nextResult());
    QDir(home.path()).rmdir("config_oauth.ini.new");
    restart();
    EXPECT_TRUE(api->login.hasStoredAuthorization());

    // Nor is it for everybody what is written after the end.
    QDir(home.path()).mkdir("config_oauth.ini.new");
    api->login.logout();
    QDir(home.path()).rmdir("config_oauth.ini.new");
    const QString path = home.path() + "/config_oauth.ini";
    EXPECT_TRUE(QTest::qWaitFor([&] { return QFileInfo(path).size() > 0; }));
    EXPECT_EQ(QFileInfo(path).permissions() & (QFile::ReadGroup | QFile::ReadOther), 0);
}

TEST_P(Login, EndsAtOnceWhenItCanNotSucceed)
{
    QSignalSpy failed(&api->login, &zqAbstractAuth::failed);
    browser.isGranting = false;
    api->login.login(false);
    EXPECT_FALSE(nextResult());
    EXPECT_EQ(failed.count(), 1);

    QTcpServer other;
    ASSERT_TRUE(other.listen(QHostAddress::LocalHost, port));
    api->login.login(false);
    EXPECT_FALSE(nextResult());
    EXPECT_EQ(failed.count(), 2);
    other.close();

    browser.isGranting = true;
    web.setMood(WebStage::Broken);
    if (GetParam()) { // the first address of OAuth 2 is the browser's
        api->login.login(false);
        EXPECT_FALSE(nextResult());
        EXPECT_EQ(failed.count(), 3);
    }
    web.setMood(WebStage::Well);
    api->login.login(false);
    EXPECT_TRUE(nextResult());
}

TEST_P(Login, CanBeStartedAgainOrGivenUpAtAnyTime)
{
    web.setMood(WebStage::Silent);
    for (int i = 0; i < 3; ++i) {
        api->login.login(false);
        QCoreApplication::processEvents(QEventLoop::WaitForMoreEvents);
    }
    restart();
    api->login.login(false);
    api->login.logout();
    EXPECT_FALSE(nextResult());
    web.setMood(WebStage::Well);
    api->login.login(false);
    EXPECT_TRUE(nextResult());
}

TEST_P(Login, HearsNobodyButItsOwnConsentPage)
{
    browser.isAnswering = false;
    api->login.login(false);
    while (browser.shown.isEmpty())
        QCoreApplication::processEvents(QEventLoop::WaitForMoreEvents);
    const QString address = QString("http://127.0.0.1:%1/").arg(port);
    for (const char* call : {"favicon.ico", "?error=access_denied", "?code=1&state=guess",
             "?oauth_token=guess&oauth_verifier=1", "?denied="}) {
        browser.shown = "-";
        browser.open(address + call);
        while (browser.shown == "-")
            QCoreApplication::processEvents(QEventLoop::WaitForMoreEvents);
    }
    EXPECT_TRUE(results->isEmpty());
    browser.isAnswering = true;
    browser.open(browser.opened[0]);
    EXPECT_TRUE(nextResult());
}

TEST_P(Login, AsksTheUserOnceMoreWhenTheServiceForgetsIt)
{
    api->login.login(false);
    EXPECT_TRUE(nextResult());
    for (int i = 0; i < 2; ++i) {
        web.logins().expire(false);
        EXPECT_EQ(askForNumber(), "");
        EXPECT_FALSE(nextResult());
        if (i == 0) {
            EXPECT_TRUE(nextResult());
        }
    }
    EXPECT_EQ(browser.opened.size(), 2);
    EXPECT_FALSE(api->login.hasStoredAuthorization());
}

INSTANTIATE_TEST_SUITE_P(
    OfEitherKind, Login, testing::Bool(), [](const auto& info) { return info.param ? "OAuth1" : "OAuth2"; });

using OAuth2Login = Login;

TEST_P(OAuth2Login, RenewsItsTokensAndSurvivesAnOutage)
{
    api->login.login(false);
    EXPECT_TRUE(nextResult());
    web.logins().expire(true);
    isOutage = true;
    EXPECT_EQ(askForNumber(), "");
    while (web.requests().back().path != "/token")
        QCoreApplication::processEvents(QEventLoop::WaitForMoreEvents);
    EXPECT_FALSE(results->wait(200));

    isOutage = false;
    EXPECT_EQ(askForNumber(), "");
    EXPECT_TRUE(nextResult());
    EXPECT_EQ(askForNumber(), "42");
    EXPECT_EQ(browser.opened.size(), 1);
}

TEST_P(OAuth2Login, LeavesTheBrowserAloneWhereThePlanSaysSo)
{
    zqLoginPlan plan = planOf(false, port);
    plan.asksAgain = false;
    results.reset();
    api = std::make_unique<NumberApi>(plan);
    results = std::make_unique<QSignalSpy>(&api->login, &zqAbstractAuth::authorized);
    api->login.login(false);
    EXPECT_TRUE(nextResult());
    web.logins().expire(false);
    EXPECT_EQ(askForNumber(), "");
    EXPECT_FALSE(nextResult());
    EXPECT_EQ(browser.opened.size(), 1);
}

INSTANTIATE_TEST_SUITE_P(Renewing, OAuth2Login, testing::Values(false));
