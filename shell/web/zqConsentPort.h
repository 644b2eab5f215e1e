#pragma once

#include <QOAuthOobReplyHandler>
#include <QTcpServer>
#include <QTimer>

class QNetworkReply;
class QTcpSocket;

/// Where a login hears its answers: the service's tokens, and the user's consent, which the browser brings to a port of
/// 127.0.0.1. The port is open only while the login waits.
class zqConsentPort : public QOAuthOobReplyHandler
{
    Q_OBJECT
public:
    zqConsentPort(quint16 port, QObject* parent);

    /// False when another program has the port.
    [[nodiscard]] bool open();
    void close();
    /// Any page in the browser can call a port of this machine: only calls with a secret of this consent page count.
    void expectAnswerOf(const QUrl& consentPage);

    QString callback() const override;

signals:
    /// The user said no, or nothing for ten minutes.
    void refused();
    /// The service gave no tokens.
    void requestFailed(QNetworkReply* reply);

protected:
    void networkReplyFinished(QNetworkReply* reply) override;

private:
    void onConnection();
    QByteArray answer(const QByteArray& requestLine);

    quint16 m_port;
    QTcpServer m_server;
    QTimer m_patience;
    QString m_secretName;
    QString m_secret;
    bool m_hasTokens = false; ///< in the answer that is being read
};
