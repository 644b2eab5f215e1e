#pragma once

#include <QNetworkAccessManager>
#include <QUrl>

#include <functional>

/// The program's way into the web. Whoever sends through it is safe from dead and hostile servers: certificates are
/// checked, an answer has 30 s and 8 MB, and the log names neither queries nor bodies, for they hold secrets.
/// With the setting `web/stage` every address leads to that port of this machine, where `tools/webstage` plays the
/// services. Main thread.
class zqWebAccess : public QNetworkAccessManager
{
    Q_OBJECT
public:
    static constexpr int TimeoutMs = 30000;
    static constexpr qint64 MaxBodySize = 8 << 20;

    /// For all clients; lives as long as the application.
    static zqWebAccess* instance();
    /// For those whose requests must end with them.
    explicit zqWebAccess(QObject* parent);

    /// Calls back when the TLS library is loaded: that takes long the first time, and so happens on another thread.
    /// Never calls back at once, nor when the owner is gone.
    static void whenReady(QObject* owner, const std::function<void()>& callBack);

    static bool isWebAddress(const QUrl& address);
    /// Where an address really leads: to itself, or to the stage. For what the browser opens.
    static QUrl staged(const QUrl& address);
    /// A value of the settings, below `web/<service>/`.
    static QString setting(const QString& service, const QString& key, const QString& standard);
    /// Why a reply failed, in words for the user.
    static QString reason(const QNetworkReply* reply);
    /// The reason at all addresses that only hold a place. It is the same at every try.
    static QString noServer();

    /// For tests.
    void setTimeout(int ms) { m_timeoutMs = ms; }

protected:
    QNetworkReply* createRequest(Operation operation, const QNetworkRequest& request, QIODevice* body) override;

private:
    void limit(QNetworkReply* reply) const;

    int m_timeoutMs = TimeoutMs;
};
