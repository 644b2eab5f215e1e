#include "zqAbstractAuth.h"

#include "zqConsentPort.h"
#include "zqWebAccess.h"

#include <QDebug>
#include <QDesktopServices>
#include <QNetworkReply>
#include <QOAuth1>
#include <QOAuth2AuthorizationCodeFlow>

static constexpr char Token[] = "token";
static constexpr char TokenSecret[] = "tokenSecret"; ///< OAuth 1.0a
static constexpr char RefreshToken[] = "refreshToken"; ///< OAuth 2

/// Qt sends these as they are, and services read "+" and "%" in them as something else.
static void encodeSecrets(QAbstractOAuth::Stage stage, QVariantMap* parameters)
{
    if (stage == QAbstractOAuth::Stage::RequestingAuthorization)
        return;
    for (const char* name : {"refresh_token", "client_secret", "client_id"})
        if (parameters->contains(name))
            (*parameters)[name] = QUrl::toPercentEncoding((*parameters)[name].toString());
}

static QAbstractOAuth* createFlow(const zqLoginPlan& plan)
{
    if (plan.requestTokenAddress.isEmpty()) {
        auto* flow = new QOAuth2AuthorizationCodeFlow;
        flow->setClientIdentifier(plan.clientId);
        flow->setClientIdentifierSharedKey(plan.clientSecret);
        flow->setScope(plan.scope);
        flow->setAuthorizationUrl(plan.consentPage);
        flow->setAccessTokenUrl(plan.tokenAddress);
        flow->setModifyParametersFunction(encodeSecrets);
        return flow;
    }
    auto* flow = new QOAuth1(plan.clientId, plan.clientSecret, nullptr);
    flow->setTemporaryCredentialsUrl(plan.requestTokenAddress);
    flow->setAuthorizationUrl(plan.consentPage);
    flow->setTokenCredentialsUrl(plan.tokenAddress);
    return flow;
}

static zqLoginPlan withSettings(zqLoginPlan plan)
{
    plan.clientId = zqWebAccess::setting(plan.service, "clientId", plan.clientId);
    plan.clientSecret = zqWebAccess::setting(plan.service, "clientSecret", plan.clientSecret);
    plan.port = zqWebAccess::setting(plan.service, "port", QString::number(plan.port)).toUShort();
    return plan;
}

zqAbstractAuth::zqAbstractAuth(const zqLoginPlan& plan, QObject* parent)
    : QObject(parent)
    , m_plan(withSettings(plan))
    , m_store(plan.name)
{
}

void zqAbstractAuth::sign(QNetworkRequest& request) const
{
    if (m_isLinked)
        m_flow->prepareRequest(&request, "GET");
}

/// A flow that has failed once is stuck, so each attempt gets its own.
void zqAbstractAuth::startFlow()
{
    endFlow();
    m_flow = createFlow(m_plan);
    m_flow->setParent(this);
    // Qt hands late answers to a flow that is gone.
    m_flow->setNetworkAccessManager(new zqWebAccess(m_flow));
    m_port = new zqConsentPort(m_plan.port, m_flow);
    m_flow->setReplyHandler(m_port);
    if (auto* oauth1 = qobject_cast<QOAuth1*>(m_flow))
        connect(m_port, &zqConsentPort::callbackReceived, oauth1, [oauth1](const QVariantMap& values) {
            oauth1->continueGrantWithVerifier(values["oauth_verifier"].toString());
        });
    connect(m_flow, &QAbstractOAuth::authorizeWithBrowser, this, &zqAbstractAuth::openBrowser);
    connect(m_flow, &QAbstractOAuth::granted, this, &zqAbstractAuth::onGranted);
    connect(m_port, &zqConsentPort::requestFailed, this, &zqAbstractAuth::onRequestFailed);
    connect(m_port, &zqConsentPort::refused, this, [this] { fail(tr("Ravelin was not given access.")); });
}

/// Often called in the middle of the flow's own signals.
void zqAbstractAuth::endFlow()
{
    m_isLinked = false;
    m_isRefreshing = false;
    if (!m_flow)
        return;
    m_port->close();
    m_port->disconnect(this);
    m_flow->disconnect(this);
    m_flow->deleteLater();
    m_flow = nullptr;
    m_port = nullptr;
}

void zqAbstractAuth::restoreTokens(const QVariantMap& tokens)
{
    m_flow->setToken(tokens[Token].toString());
    if (auto* oauth1 = qobject_cast<QOAuth1*>(m_flow))
        oauth1->setTokenSecret(tokens[TokenSecret].toString());
    else
        static_cast<QAbstractOAuth2*>(m_flow)->setRefreshToken(tokens[RefreshToken].toString());
    m_isLinked = true;
}

void zqAbstractAuth::login(bool isSilentLogin)
{
    m_isSilent = isSilentLogin;
    emit authorizing();
    startFlow();
    const QVariantMap tokens = m_store.read();
    if (!tokens.isEmpty()) {
        restoreTokens(tokens);
        emit authorized(true);
    } else if (isSilentLogin) {
        emit authorized(false);
    } else if (m_port->open()) {
        qDebug().noquote() << m_plan.name + ": starting the login";
        m_flow->grant();
    } else {
        fail(tr("Another program is using port %1, which the login needs.").arg(m_plan.port));
    }
}

void zqAbstractAuth::openBrowser(const QUrl& consentPage)
{
    m_port->expectAnswerOf(consentPage);
    if (!QDesktopServices::openUrl(zqWebAccess::staged(consentPage)))
        fail(tr("There is no browser to log in with."));
}

void zqAbstractAuth::onGranted()
{
    m_port->close();
    m_isLinked = true;
    m_isRefreshing = false;
    if (auto* oauth1 = qobject_cast<QOAuth1*>(m_flow))
        m_store.write({{Token, oauth1->token()}, {TokenSecret, oauth1->tokenSecret()}});
    else
        m_store.write(
            {{Token, m_flow->token()}, {RefreshToken, static_cast<QAbstractOAuth2*>(m_flow)->refreshToken()}});
    qDebug().noquote() << m_plan.name + ": authorized";
    emit authorized(true);
}

void zqAbstractAuth::refresh()
{
    if (m_isRefreshing || !m_isLinked)
        return;
    const QVariantMap tokens = m_store.read();
    if (tokens[RefreshToken].toString().isEmpty())
        return onRefused();
    startFlow();
    restoreTokens(tokens);
    m_isRefreshing = true;
    static_cast<QOAuth2AuthorizationCodeFlow*>(m_flow)->refreshAccessToken();
}

void zqAbstractAuth::onRequestFailed(QNetworkReply* reply)
{
    const int status = reply->attribute(QNetworkRequest::HttpStatusCodeAttribute).toInt();
    if (!m_isRefreshing)
        fail(zqWebAccess::reason(reply));
    else if (status == 400 || status == 401)
        onRefused();
    else
        m_isRefreshing = false; // the tokens may still be good: the next request finds out
}

/// The service doesn't know the tokens any more.
void zqAbstractAuth::onRefused()
{
    logout();
    if (m_isSilent || !m_plan.asksAgain)
        return;
    login(false);
    m_isSilent = true; // a service that refuses everything must not open one page after another
}

void zqAbstractAuth::logout()
{
    endFlow();
    m_store.clear();
    emit authorized(false);
}

void zqAbstractAuth::fail(const QString& reason)
{
    qWarning().noquote() << m_plan.name + ':' << reason;
    endFlow();
    emit failed(reason);
    emit authorized(false);
}
