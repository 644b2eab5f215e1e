#include "zqAbstractService.h"

#include "zqAbstractApi.h"
#include "zqAbstractAuth.h"

#include <QApplication>
#include <QScopedValueRollback>

#include <chrono>

zqAbstractService::zqAbstractService(const QString& title, QObject* parent)
    : QObject(parent)
    , m_title(title)
{
    m_authorizingTimer.setSingleShot(true);
    m_authorizingTimer.setInterval(std::chrono::seconds(60));
    connect(&m_authorizingTimer, &QTimer::timeout, this, &zqAbstractService::onAuthorizingTimer);
}

void zqAbstractService::initApi(zqAbstractApi* api)
{
    connect(api, &zqAbstractApi::canceled, this, &zqAbstractService::onCanceled);
    m_auth = api->auth();
    if (!m_auth)
        return;
    connect(m_auth, &zqAbstractAuth::authorizing, this, &zqAbstractService::onAuthorizing);
    connect(m_auth, &zqAbstractAuth::authorized, this, &zqAbstractService::onAuthorized);
    connect(m_auth, &zqAbstractAuth::failed, this, &zqAbstractService::onCanceled);
}

void zqAbstractService::checkAuth()
{
    if (m_auth && m_auth->hasStoredAuthorization() && !m_auth->isLinked())
        m_auth->login(true);
}

void zqAbstractService::login()
{
    if (m_auth)
        m_auth->login(false);
}

void zqAbstractService::logout()
{
    if (m_auth)
        m_auth->logout();
}

void zqAbstractService::onAuthorizing()
{
    update_isAuthorizing(true);
    m_authorizingTimer.start();
}

void zqAbstractService::onAuthorized(bool authorized)
{
    m_authorizingTimer.stop();
    if (!authorized)
        m_waiting = {};
    handleAuthorized(authorized);
    update_isAuthorized(authorized);
    update_isAuthorizing(false);
    emit this->authorized(authorized);
}

/// An answer that comes later still counts.
void zqAbstractService::onAuthorizingTimer()
{
    qWarning() << "Authorization timeout";
    QApplication::beep();
    update_isAuthorizing(false);
}

void zqAbstractService::onCanceled(const QString& error)
{
    if (m_isCanceling)
        return;
    const QScopedValueRollback guard(m_isCanceling, true);
    if (!error.isEmpty())
        qWarning().noquote() << "Request was canceled" << error;
    update_isAuthorizing(false);
    emit canceled(error);
}

void zqAbstractService::requestWith(const QString& identifier, const Ask& askForIdentifier, const Ask& askForResult)
{
    if (!identifier.isEmpty())
        return askForResult();
    m_waiting = askForResult;
    askForIdentifier();
}

void zqAbstractService::serveIdentified()
{
    if (const Ask ask = std::exchange(m_waiting, {}))
        ask();
}
