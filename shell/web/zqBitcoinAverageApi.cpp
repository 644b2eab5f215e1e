#include "zqBitcoinAverageApi.h"

#include "zqWebNumber.h"

#include <QDateTime>
#include <QJsonDocument>
#include <QJsonObject>
#include <QMessageAuthenticationCode>

static constexpr char BitcoinAverageAddress[] = "https://bitcoinaverage.ravelin.example/";
static constexpr char PublicKey[] = "Tq7Wm2Lx9Rb4Kc8Vn3Hp6Yd1Gs5Jf0Ez2Uw7Ai4Oe9K";
static constexpr char SecretKey[]
    = "Pz4Nq8Tr2Vx6Bm1Ck5Dl9Fg3Hj7Js0Kt4Lu8Mv2Nw6Ox1Py5Qz9Ra3Sb7Tc0Ud4Ve8Wf2Xg6Yh1Zi5Aj9Bk3Cl";

zqBitcoinAverageApi::zqBitcoinAverageApi(QObject* parent)
    : zqPriceApi("bitcoinaverage", BitcoinAverageAddress, parent)
{
}

bool zqBitcoinAverageApi::getPrice(const QString& currency)
{
    return getSigned(currency, "indices/local/ticker/short", {{"crypto", currency}, {"fiat", "USD"}});
}

bool zqBitcoinAverageApi::getPriceBySymbol(const QString& symbol)
{
    return getSigned(symbol, "indices/tokens/ticker/" + QUrl::toPercentEncoding(symbol), {});
}

bool zqBitcoinAverageApi::getSigned(const QString& symbol, const QString& path, const Pairs& query)
{
    int stage = 0;
    return isDue(symbol, stage)
        && get(stage, path, query, {{"X-signature", generateSignature()}, {"X-ba-key", publicKey()}});
}

QByteArray zqBitcoinAverageApi::publicKey() const
{
    return setting("key", PublicKey).toLatin1();
}

QByteArray zqBitcoinAverageApi::generateSignature() const
{
    const QByteArray payload = QByteArray::number(QDateTime::currentSecsSinceEpoch()) + '.' + publicKey();
    const QByteArray secret = setting("secret", SecretKey).toLatin1();
    return payload + '.' + QMessageAuthenticationCode::hash(payload, secret, QCryptographicHash::Sha256).toHex();
}

/// A token's quote is the answer itself, a currency's is the answer's first member.
std::optional<double> zqBitcoinAverageApi::readPrice(const QByteArray& data) const
{
    const QJsonObject answer = QJsonDocument::fromJson(data).object();
    if (answer.isEmpty())
        return {};
    return zqWebNumber::read(answer.contains("ask") ? answer["ask"] : answer.begin().value()["ask"]);
}
