#include "zqWebAccess.h"

#include "zqSettingsWrapper.h"

#include <QCoreApplication>
#include <QDebug>
#include <QNetworkReply>
#include <QPointer>
#include <QSslConfiguration>
#include <QThreadPool>
#include <QTimer>

static constexpr char Host[] = "host"; ///< of the address that was asked for, which the stage hides
static constexpr char Limit[] = "limit"; ///< what aborted the reply, for the user

static QVariant webSetting(const QString& key)
{
    return appSettings()->value("web/" + key);
}

zqWebAccess::zqWebAccess(QObject* parent)
    : QNetworkAccessManager(parent)
{
}

zqWebAccess* zqWebAccess::instance()
{
    static QPointer<zqWebAccess> access;
    if (!access)
        access = new zqWebAccess(QCoreApplication::instance());
    return access;
}

void zqWebAccess::whenReady(QObject* owner, const std::function<void()>& callBack)
{
    static bool isLoaded = false;
    QObject* mainThread = QCoreApplication::instance();
    const auto deliver = [mainThread, owner = QPointer<QObject>(owner), callBack] {
        const auto callOwner = [owner, callBack] {
            isLoaded = true;
            if (owner)
                callBack();
        };
        QMetaObject::invokeMethod(mainThread, callOwner, Qt::QueuedConnection);
    };
    if (isLoaded)
        return deliver();
    QThreadPool::globalInstance()->start([deliver] {
        QSslConfiguration::defaultConfiguration().caCertificates();
        deliver();
    });
}

bool zqWebAccess::isWebAddress(const QUrl& address)
{
    return address.isValid() && (address.scheme() == "https" || address.scheme() == "http")
        && !address.host().isEmpty();
}

QUrl zqWebAccess::staged(const QUrl& address)
{
    const int port = webSetting("stage").toInt();
    if (port <= 0 || port > 65535)
        return address;
    QUrl staged = address;
    staged.setScheme("http");
    staged.setUserInfo({});
    staged.setHost("127.0.0.1");
    staged.setPort(port);
    staged.setPath('/' + address.host() + address.path(QUrl::FullyEncoded), QUrl::TolerantMode);
    return staged;
}

QString zqWebAccess::setting(const QString& service, const QString& key, const QString& standard)
{
    const QString value = webSetting(service + '/' + key).toString();
    return value.isEmpty() ? standard : value;
}

QNetworkReply* zqWebAccess::createRequest(Operation operation, const QNetworkRequest& original, QIODevice* body)
{
    const QUrl address = original.url();
    QNetworkRequest request(original);
    // Qt would read files, too.
    request.setUrl(isWebAddress(address) ? staged(address) : QUrl("refused:"));
    request.setHeader(QNetworkRequest::UserAgentHeader, "Ravelin/" + QCoreApplication::applicationVersion());
    // Qt would unpack an answer whole, and so past the limit, before it counts a byte.
    request.setRawHeader("Accept-Encoding", "identity");
    // Services learn nothing of each other, and a login is a token.
    request.setAttribute(QNetworkRequest::CookieLoadControlAttribute, QNetworkRequest::Manual);
    request.setAttribute(QNetworkRequest::CookieSaveControlAttribute, QNetworkRequest::Manual);
    request.setAttribute(QNetworkRequest::AuthenticationReuseAttribute, QNetworkRequest::Manual);

    QNetworkReply* reply = QNetworkAccessManager::createRequest(operation, request, body);
    reply->setProperty(Host, address.host());
    limit(reply);
    connect(reply, &QNetworkReply::finished, this, [reply, address] {
        qDebug().noquote() << "Web:" << address.host() + address.path()
                           << reply->attribute(QNetworkRequest::HttpStatusCodeAttribute).toInt()
                           << reply->bytesAvailable() << "bytes";
    });
    return reply;
}

void zqWebAccess::limit(QNetworkReply* reply) const
{
    const auto abort = [reply](const QString& reason) {
        reply->setProperty(Limit, reason);
        reply->abort();
    };
    const QString host = reply->property(Host).toString();
    // Qt's own timeout starts again with every byte.
    QTimer::singleShot(m_timeoutMs, reply, [reply, abort, host] {
        if (reply->isRunning())
            abort(tr("%1 does not answer.").arg(host));
    });
    connect(reply, &QNetworkReply::readyRead, reply, [reply, abort, host] {
        if (reply->bytesAvailable() > MaxBodySize)
            abort(tr("%1 sends too much.").arg(host));
    });
}

QString zqWebAccess::noServer()
{
    return tr("This build has no server for this.");
}

QString zqWebAccess::reason(const QNetworkReply* reply)
{
    const QString limit = reply->property(Limit).toString();
    if (!limit.isEmpty())
        return limit;

    const QString host = reply->property(Host).toString();
    const int status = reply->attribute(QNetworkRequest::HttpStatusCodeAttribute).toInt();
    if (status == 401 || status == 403)
        return tr("%1 refuses the request.").arg(host);
    if (status == 404 || status == 410)
        return tr("%1 has nothing at this address.").arg(host);
    if (status == 429)
        return tr("%1 was asked too often. Try again later.").arg(host);
    if (status >= 500)
        return tr("%1 is out of order. Try again later.").arg(host);
    if (status >= 400)
        return tr("%1 answers with error %2.").arg(host).arg(status);
    if (status >= 300)
        return tr("%1 sends Ravelin to an address that isn't safe.").arg(host);

    switch (reply->error()) {
    case QNetworkReply::ProtocolUnknownError:
        return tr("This is no web address.");
    case QNetworkReply::HostNotFoundError:
        if (host.endsWith(".example"))
            return noServer();
        return tr("%1 can't be found. Is this computer online?").arg(host);
    case QNetworkReply::SslHandshakeFailedError:
        return tr("%1 can't prove that it is the real one.").arg(host);
    default:
        return tr("%1 can't be reached. Is this computer online?").arg(host);
    }
}
