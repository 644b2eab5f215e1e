#include "StageLogins.h"

#include <QJsonDocument>
#include <QJsonObject>
#include <QMessageAuthenticationCode>
#include <QUrl>

using Answer = WebStage::Answer;
using Request = WebStage::Request;

static const Answer Refused{R"({"error": "invalid_grant"})", 400};

static QString valueOf(const QUrlQuery& query, const QString& name)
{
    return query.queryItemValue(name, QUrl::FullyDecoded);
}

static QUrlQuery formOf(const Request& request)
{
    return QUrlQuery(QString::fromLatin1(request.body).replace('+', "%20"));
}

static QByteArray encoded(const QString& text)
{
    return QUrl::toPercentEncoding(text);
}

static Answer consentPage(const Request& request, const QString& yes, const QString& no)
{
    const QString page
        = QString("<!DOCTYPE html><title>Consent</title><h1>%1</h1><p>Ravelin would like to see your "
                  "numbers.</p><a class=\"yes\" href=\"%2\">Allow</a> <a class=\"no\" href=\"%3\">Deny</a>")
              .arg(request.host, yes.toHtmlEscaped(), no.toHtmlEscaped());
    return {page.toUtf8(), 200, "text/html"};
}

/// Only programs of this machine may hear the answer.
static bool isLocal(const QString& address)
{
    return address.startsWith("http://127.0.0.1:");
}

QString StageLogins::next(const QString& kind)
{
    return QString("%1/%2+%%3").arg(kind).arg(++m_count).arg("41 &="); // everything that needs encoding
}

void StageLogins::expire(bool isRenewable)
{
    m_tokens.clear();
    m_secrets.clear();
    if (!isRenewable)
        m_refreshTokens.clear();
}

Answer StageLogins::askForCode(const Request& request)
{
    const QString redirect = valueOf(request.query, "redirect_uri");
    const QString state = valueOf(request.query, "state");
    if (valueOf(request.query, "response_type") != "code" || valueOf(request.query, "client_id").isEmpty()
        || state.isEmpty() || !isLocal(redirect))
        return {"This request is not valid.", 400, "text/plain"};
    const QString code = next("code");
    m_codes[code] = redirect;
    const QString answer = redirect + "?state=" + encoded(state);
    return consentPage(request, answer + "&code=" + encoded(code), answer + "&error=access_denied");
}

Answer StageLogins::giveToken(const Request& request)
{
    const QUrlQuery form = formOf(request);
    const QString refreshToken = valueOf(form, "refresh_token");
    QJsonObject answer{{"token_type", "Bearer"}, {"expires_in", 3600}};
    const QString secret = valueOf(form, "client_secret");
    if (secret.isEmpty() || (valueOf(form, "client_id") == KnownClient && secret != KnownSecret))
        return Refused;
    if (valueOf(form, "grant_type") == "authorization_code") {
        const QString redirect = m_codes.take(valueOf(form, "code"));
        if (redirect.isEmpty() || redirect != valueOf(form, "redirect_uri"))
            return Refused;
        answer["refresh_token"] = next("refresh");
        m_refreshTokens.insert(answer["refresh_token"].toString());
    } else if (!m_refreshTokens.contains(refreshToken)) {
        return Refused;
    }
    // Travels in a header.
    const QString token = QString("token-%1").arg(++m_count);
    m_tokens.insert(token);
    answer["access_token"] = token;
    return {QJsonDocument(answer).toJson()};
}

bool StageLogins::hasToken(const Request& request) const
{
    const QString proof = QString::fromLatin1(request.headers["authorization"]);
    return proof.startsWith("Bearer ") && m_tokens.contains(proof.mid(7));
}

/// The values of the header: OAuth a="b", c="d"
static QMap<QString, QString> proofOf(const Request& request)
{
    QMap<QString, QString> values;
    const QString header = QString::fromLatin1(request.headers["authorization"]);
    if (header.startsWith("OAuth "))
        for (const QString& pair : header.mid(6).split(','))
            values[pair.section('=', 0, 0).trimmed()]
                = QUrl::fromPercentEncoding(pair.section('=', 1).trimmed().remove('"').toLatin1());
    return values;
}

/// HMAC-SHA1 over method, address and all parameters in order.
static QString signatureOf(const Request& request, QMap<QString, QString> proof, const QString& tokenSecret)
{
    proof.remove("oauth_signature");
    proof.remove("realm");
    QList<QPair<QByteArray, QByteArray>> parameters;
    for (auto value = proof.cbegin(); value != proof.cend(); ++value)
        parameters.append({encoded(value.key()), encoded(value.value())});
    for (const QUrlQuery& query : {request.query, formOf(request)})
        for (const auto& [name, value] : query.queryItems(QUrl::FullyDecoded))
            parameters.append({encoded(name), encoded(value)});
    std::sort(parameters.begin(), parameters.end());
    QByteArrayList pairs;
    for (const auto& [name, value] : parameters)
        pairs.append(name + '=' + value);

    const QByteArray text = request.method + '&' + encoded("https://" + request.host + request.path) + '&'
        + encoded(QString::fromLatin1(pairs.join('&')));
    const QByteArray key = encoded(StageLogins::KnownSecret) + '&' + encoded(tokenSecret);
    return QString::fromLatin1(QMessageAuthenticationCode::hash(text, key, QCryptographicHash::Sha1).toBase64());
}

static bool isProven(const Request& request, const QString& tokenSecret)
{
    const QMap<QString, QString> proof = proofOf(request);
    if (proof["oauth_nonce"].isEmpty() || proof["oauth_timestamp"].toLongLong() == 0
        || proof["oauth_signature_method"] != "HMAC-SHA1")
        return false;
    return proof["oauth_consumer_key"] == StageLogins::KnownClient
        ? proof["oauth_signature"] == signatureOf(request, proof, tokenSecret)
        : !proof["oauth_signature"].isEmpty();
}

bool StageLogins::isSigned(const Request& request) const
{
    const QString token = proofOf(request)["oauth_token"];
    return m_secrets.contains(token) && isProven(request, m_secrets[token]);
}

Answer StageLogins::giveRequestToken(const Request& request)
{
    const QString callback = proofOf(request)["oauth_callback"];
    if (!isProven(request, {}) || !isLocal(callback))
        return {"{}", 401};
    const QString token = QString("request-%1").arg(++m_count);
    m_secrets[token] = next("secret");
    m_callbacks[token] = callback;
    return {"oauth_token=" + token.toLatin1() + "&oauth_token_secret=" + encoded(m_secrets[token])
            + "&oauth_callback_confirmed=true",
        200, "application/x-www-form-urlencoded"};
}

Answer StageLogins::askForVerifier(const Request& request)
{
    const QString token = valueOf(request.query, "oauth_token");
    if (!m_callbacks.contains(token))
        return {"This request is not valid.", 400, "text/plain"};
    m_verifiers[token] = next("verifier");
    const QString callback = m_callbacks[token];
    return consentPage(request,
        callback + "?oauth_token=" + encoded(token) + "&oauth_verifier=" + encoded(m_verifiers[token]),
        callback + "?denied=" + encoded(token));
}

Answer StageLogins::giveSigningToken(const Request& request)
{
    const QMap<QString, QString> proof = proofOf(request);
    const QString before = proof["oauth_token"];
    const QString verifier
        = proof.contains("oauth_verifier") ? proof["oauth_verifier"] : valueOf(formOf(request), "oauth_verifier");
    if (!isSigned(request) || verifier.isEmpty() || verifier != m_verifiers.take(before))
        return {"{}", 401};
    m_secrets.remove(before);
    const QString token = next("token");
    m_secrets[token] = next("secret");
    return {
        "oauth_token=" + encoded(token) + "&oauth_token_secret=" + encoded(m_secrets[token]) + "&screen_name=stageowl",
        200, "application/x-www-form-urlencoded"};
}
