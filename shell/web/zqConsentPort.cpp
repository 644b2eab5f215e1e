#include "zqConsentPort.h"

#include <QNetworkReply>
#include <QTcpSocket>
#include <QUrlQuery>

#include <chrono>

static constexpr int MaxRequestSize = 64 << 10;

zqConsentPort::zqConsentPort(quint16 port, QObject* parent)
    : QOAuthOobReplyHandler(parent)
    , m_port(port)
{
    m_patience.setSingleShot(true);
    m_patience.setInterval(std::chrono::minutes(10));
    connect(&m_patience, &QTimer::timeout, this, &zqConsentPort::refused);
    connect(&m_server, &QTcpServer::newConnection, this, &zqConsentPort::onConnection);
    connect(this, &QAbstractOAuthReplyHandler::tokensReceived, this, [this](const QVariantMap& values) {
        m_hasTokens = values.contains("access_token") || values.contains("oauth_token_secret");
    });
}

bool zqConsentPort::open()
{
    m_patience.start();
    return m_server.listen(QHostAddress::LocalHost, m_port);
}

void zqConsentPort::close()
{
    m_patience.stop();
    m_server.close();
}

void zqConsentPort::expectAnswerOf(const QUrl& consentPage)
{
    const QUrlQuery query(consentPage);
    m_secretName = query.hasQueryItem("state") ? "state" : "oauth_token";
    m_secret = query.queryItemValue(m_secretName, QUrl::FullyDecoded);
}

QString zqConsentPort::callback() const
{
    return QString("http://127.0.0.1:%1/").arg(m_port);
}

void zqConsentPort::networkReplyFinished(QNetworkReply* reply)
{
    m_hasTokens = false;
    if (reply->error() == QNetworkReply::NoError)
        QOAuthOobReplyHandler::networkReplyFinished(reply);
    if (!m_hasTokens)
        emit requestFailed(reply);
}

void zqConsentPort::onConnection()
{
    QTcpSocket* socket = m_server.nextPendingConnection();
    connect(socket, &QTcpSocket::disconnected, socket, &QObject::deleteLater);
    connect(socket, &QTcpSocket::readyRead, this, [this, socket] {
        const QByteArray request = socket->peek(MaxRequestSize);
        if (!request.contains("\r\n\r\n") && request.size() < MaxRequestSize)
            return;
        socket->disconnect(this);
        (void)socket->write(answer(request.left(request.indexOf('\r'))));
        socket->disconnectFromHost();
    });
}

/// Takes in what the browser brings and returns the page for the user.
QByteArray zqConsentPort::answer(const QByteArray& requestLine)
{
    const QUrl address(QString::fromLatin1(requestLine.split(' ').value(1)).replace('+', "%20"));
    QVariantMap values;
    for (const auto& [name, value] : QUrlQuery(address).queryItems(QUrl::FullyDecoded))
        values[name] = value;

    const bool isDenied = !m_secret.isEmpty() && values["denied"] == m_secret;
    if (!isDenied && (m_secret.isEmpty() || values[m_secretName] != m_secret))
        return "HTTP/1.1 404 Not Found\r\nContent-Length: 0\r\nConnection: close\r\n\r\n";

    m_secret.clear(); // it counts once
    const bool isRefused = isDenied || values.contains("error");
    // The flow may delete this object's owner: the browser gets its page first.
    QTimer::singleShot(0, this, [this, isRefused, values] {
        if (isRefused)
            emit refused();
        else
            emit callbackReceived(values);
    });
    const QByteArray page = "<!DOCTYPE html><meta charset=\"utf-8\"><title>Ravelin</title><p>"
        + (isRefused ? tr("Ravelin was not given access.") : tr("Ravelin has your answer. You can close this page."))
              .toUtf8();
    return "HTTP/1.1 200 OK\r\nContent-Type: text/html\r\nContent-Length: " + QByteArray::number(page.size())
        + "\r\nConnection: close\r\n\r\n" + page;
}
