#include "services.h"

#include <QDateTime>
#include <QElapsedTimer>
#include <QJsonArray>
#include <QJsonDocument>
#include <QMessageAuthenticationCode>
#include <QUrl>

#include <cmath>

using Answer = WebStage::Answer;
using Request = WebStage::Request;

const Answer NothingThere{"{}", 404};
static const Answer NotYours{R"({"message": "Please log in."})", 401};

Answer answerOf(const QJsonObject& object)
{
    return {QJsonDocument(object).toJson()};
}

static double secondsOnStage()
{
    static const QElapsedTimer clock = [] {
        QElapsedTimer clock;
        clock.start();
        return clock;
    }();
    return clock.elapsed() / 1000.;
}

int growing(int start, int perMinute)
{
    return start + int(secondsOnStage() * perMinute / 60);
}

/// A price that wanders about its middle, which depends on the name.
static double priceOf(const QString& symbol)
{
    double seed = 0;
    for (const QChar letter : symbol)
        seed = seed * 1.7 + letter.unicode() % 29;
    const double middle = std::pow(10, std::fmod(seed, 5) - 0.5);
    const double seconds = secondsOnStage();
    return middle * (1 + 0.02 * std::sin(seconds / 11 + seed) + 0.005 * std::sin(seconds * 1.3));
}

/// The headers that prove the owner of a key: time.key.HMAC-SHA256
static bool isCryptoRequestSigned(const Request& request)
{
    const QByteArrayList proof = request.headers["x-signature"].split('.');
    const qint64 age = QDateTime::currentSecsSinceEpoch() - proof[0].toLongLong();
    if (proof.size() != 3 || std::abs(age) > 60 || proof[1] != request.headers["x-ba-key"] || proof[2].size() != 64)
        return false;
    return proof[1] != StageLogins::KnownClient
        || proof[2]
        == QMessageAuthenticationCode::hash(
            proof[0] + '.' + proof[1], StageLogins::KnownSecret, QCryptographicHash::Sha256)
               .toHex();
}

static Answer cryptoPrices(const Request& request)
{
    if (!isCryptoRequestSigned(request))
        return NotYours;
    if (request.path.startsWith("/indices/tokens/ticker/"))
        return answerOf({{"ask", priceOf(request.path)}});
    const QString currency = request.query.queryItemValue("crypto");
    if (request.path != "/indices/local/ticker/short" || currency.isEmpty())
        return NothingThere;
    return answerOf({{currency + "USD", QJsonObject{{"ask", priceOf(currency)}, {"last", 1}}}});
}

static Answer sharePrices(const Request& request)
{
    if (request.headers["authorization"] != "Bearer " + request.query.queryItemValue("token").toLatin1())
        return NotYours;
    return {QByteArray::number(priceOf(request.path), 'f', 2), 200, "text/plain"};
}

static QJsonObject pandemicFigures(int cases, const QString& country = {})
{
    return {{"country", country}, {"cases", growing(cases, 20)}, {"todayCases", growing(cases / 900, 20)},
        {"deaths", cases / 60}, {"recovered", cases / 2}};
}

static Answer pandemic(const Request& request)
{
    if (request.path == "/v2/all")
        return answerOf(pandemicFigures(704753890));
    if (request.path != "/v2/countries")
        return NothingThere;
    static const QStringList countries{"USA", "UK", "S. Korea", "Germany", "France", "Italy", "Spain", "Japan",
        "Brazil", "Canada", "Sweden", "Norway", "Greece", "Kenya", "Côte d'Ivoire", "Australia"};
    QJsonArray list;
    for (const QString& country : countries)
        list.append(pandemicFigures(100000 + 7919 * country.size() * country.size(), country));
    return {QJsonDocument(list).toJson()};
}

static Answer gmail(const Request& request)
{
    return request.path == "/gmail/v1/users/me/labels/INBOX"
        ? answerOf({{"id", "INBOX"}, {"messagesUnread", growing(17, 4)}})
        : NothingThere;
}

static Answer youtube(const Request& request)
{
    if (request.path != "/youtube/v3/channels")
        return NothingThere;
    const QJsonObject statistics{
        {"viewCount", QString::number(growing(1204511, 60))}, {"subscriberCount", QString::number(growing(8120, 6))}};
    return answerOf({{"items",
        QJsonArray{QJsonObject{
            {"id", "UCstage"}, {"snippet", QJsonObject{{"title", "Stage Owl"}}}, {"statistics", statistics}}}}});
}

static Answer twitch(const Request& request)
{
    if (request.headers["client-id"].isEmpty())
        return NotYours;
    if (request.path == "/helix/users")
        return answerOf({{"data", QJsonArray{QJsonObject{{"id", "44322889"}}}}});
    if (request.path == "/helix/users/follows")
        return {R"({"error": "Gone"})", 410};
    if (request.path == "/helix/channels/followers" && request.query.queryItemValue("broadcaster_id") == "44322889")
        return answerOf({{"total", growing(3107, 10)}});
    return NothingThere;
}

static Answer twitter(const Request& request)
{
    if (request.path == "/1.1/account/settings.json")
        return answerOf({{"screen_name", "stageowl"}});
    if (request.path == "/1.1/users/show.json" && request.query.queryItemValue("screen_name") == "stageowl")
        return answerOf({{"followers_count", growing(25690, 8)}});
    return NothingThere;
}

void addFigures(Services& services, StageLogins& logins)
{
    services["bitcoinaverage.ravelin.example"] = cryptoPrices;
    services["iexcloud.ravelin.example"] = sharePrices;
    services["lumbra.ravelin.example"] = pandemic;

    const auto askForCode = [&logins](const Request& request) {
        return logins.askForCode(request);
    };
    const auto giveToken = [&logins](const Request& request) {
        return logins.giveToken(request);
    };
    const auto withToken = [&logins](const WebStage::Service& service) {
        return [&logins, service](const Request& request) {
            return logins.hasToken(request) ? service(request) : NotYours;
        };
    };
    services["accounts.google.com"] = askForCode;
    services["oauth2.googleapis.com"] = giveToken;
    services["gmail.googleapis.com"] = withToken(gmail);
    services["youtube.googleapis.com"] = withToken(youtube);
    services["id.twitch.tv"] = [=](const Request& request) {
        return request.path == "/oauth2/token" ? giveToken(request) : askForCode(request);
    };
    services["api.twitch.tv"] = withToken(twitch);
    services["api.twitter.com"] = [&logins](const Request& request) {
        if (request.path == "/oauth/request_token")
            return logins.giveRequestToken(request);
        if (request.path == "/oauth/authorize")
            return logins.askForVerifier(request);
        if (request.path == "/oauth/access_token")
            return logins.giveSigningToken(request);
        return logins.isSigned(request) ? twitter(request) : NotYours;
    };
}
