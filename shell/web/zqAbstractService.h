#pragma once

#include "zqProperty.h"

#include <QTimer>

#include <functional>

class zqAbstractApi;
class zqAbstractAuth;

/// A client and its login as one thing for pages to show. Main thread.
class zqAbstractService : public QObject
{
    Q_OBJECT
    Q_PROPERTY(QString title READ get_title CONSTANT)
    Q_PROPERTY(bool hasLogin READ hasLogin CONSTANT)
    ZQ_READONLY_PROPERTY(bool, isAuthorized, false)
    /// From the start of a login until its result, 60 s at most.
    ZQ_READONLY_PROPERTY(bool, isAuthorizing, false)
public:
    zqAbstractService(const QString& title, QObject* parent);

    QString get_title() const { return m_title; }
    bool hasLogin() const { return m_auth != nullptr; }

public slots:
    /// Logs in again where the user has logged in before, without the browser.
    void checkAuth();
    void login();
    void logout();

signals:
    void authorized(bool authorized);
    void canceled(const QString& errorMessage);

protected:
    /// Once, in the constructor of the service that made the client.
    void initApi(zqAbstractApi* api);
    /// Called while the properties still tell of the time before.
    virtual void handleAuthorized(bool authorized) = 0;

    /// For a result that needs an identifier of the account first:
    ///     requestWith(m_userId, [this] { m_api->getUser(); }, [this] { m_api->getFollowers(m_userId); });
    /// Where the identifier arrives, `serveIdentified` asks for what has waited for it.
    using Ask = std::function<void()>;
    void requestWith(const QString& identifier, const Ask& askForIdentifier, const Ask& askForResult);
    void serveIdentified();

private:
    void onAuthorizing();
    void onAuthorized(bool authorized);
    void onCanceled(const QString& error);
    void onAuthorizingTimer();

    QString m_title;
    QTimer m_authorizingTimer;
    zqAbstractAuth* m_auth = nullptr; ///< null for a client without login
    Ask m_waiting; ///< for an identifier
    bool m_isCanceling = false;
};
