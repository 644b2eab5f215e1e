#pragma once

#include "zqTokenStore.h"

#include <QObject>
#include <QUrl>

class QAbstractOAuth;
class QNetworkReply;
class QNetworkRequest;
class zqConsentPort;

/// What one login is made of. The settings web/<service>/clientId, clientSecret and port replace those given here.
struct zqLoginPlan
{
    QString name; ///< its group in the token store
    QString service;
    quint16 port; ///< of 127.0.0.1, where the browser hands back the user's consent
    QString clientId;
    QString clientSecret;
    QString scope;
    QUrl consentPage;
    QUrl tokenAddress;
    QUrl requestTokenAddress; ///< OAuth 1.0a has one, OAuth 2 has none
    bool asksAgain = true; ///< when the service doesn't renew a login that the user made by hand
};

/// A login that the user grants once in the browser and that outlasts restarts. Main thread.
class zqAbstractAuth : public QObject
{
    Q_OBJECT
public:
    zqAbstractAuth(const zqLoginPlan& plan, QObject* parent);

    bool hasStoredAuthorization() const { return !m_store.isEmpty(); }
    bool isLinked() const { return m_isLinked; }
    QString clientId() const { return m_plan.clientId; }
    /// Adds what proves to the service that the user has logged in.
    void sign(QNetworkRequest& request) const;

public slots:
    /// With the stored tokens, or else through the browser; a silent login never opens it.
    void login(bool isSilentLogin);
    /// Forgets the tokens.
    void logout();
    /// Renews the tokens after the service has refused them; one at a time. When it refuses that, too, the user is
    /// logged out, and asked again once if the last login was no silent one and the plan says so.
    void refresh();

signals:
    void authorizing();
    void authorized(bool authorized);
    /// Why a login has failed, in words for the user. `authorized(false)` follows.
    void failed(const QString& reason);

private:
    void startFlow();
    void endFlow();
    void restoreTokens(const QVariantMap& tokens);
    void openBrowser(const QUrl& consentPage);
    void onGranted();
    void onRequestFailed(QNetworkReply* reply);
    void onRefused();
    void fail(const QString& reason);

    zqLoginPlan m_plan;
    zqTokenStore m_store;
    QAbstractOAuth* m_flow = nullptr; ///< holds the tokens and signs; a new one for each login and renewal
    zqConsentPort* m_port = nullptr; ///< belongs to the flow
    bool m_isLinked = false;
    bool m_isSilent = false;
    bool m_isRefreshing = false;
};
