#pragma once

#include "zqProperty.h"

#include <QNetworkRequest>
#include <QPointer>
#include <QUrl>

#include <map>
#include <vector>

class QNetworkReply;
class zqAbstractAuth;

/// Base of the clients of web services. A client is its calls and the parsers of their answers:
///     bool zqRedditApi::search(const QString& text)
///     {
///         return get(Search, "search.json", {{"q", text}});
///     }
/// A stage is a kind of request; each has one request at a time. Calls return at once, also under a lock, and tell
/// whether there is something to wait for: the same request again is refused while it is pending, another one takes
/// its place. Every request ends in `handleStage` or in `canceled`, unless another one took its place. Main thread.
class zqAbstractApi : public QObject
{
    Q_OBJECT
    /// While anything is pending.
    ZQ_READONLY_PROPERTY(bool, isActive, false)
public:
    /// The settings `web/<service>/address` and others can replace what is built in. The address ends in "/".
    zqAbstractApi(const QString& service, const QString& address, QObject* parent);
    ~zqAbstractApi() override;

    /// The login that signs all requests; without one they go out as they are.
    virtual zqAbstractAuth* auth() const { return nullptr; }

public slots:
    /// Drops what is pending.
    void stop();

signals:
    /// A request ended without a result. The reason is one line for the user; it is empty after `stop`, and when the
    /// login is renewed: ask again then.
    void canceled(const QString& error = QString());

protected:
    using Pairs = std::vector<std::pair<QString, QString>>;

    /// Names and values are encoded here; the path is taken as it is, so encode what users type into it.
    bool get(int stage, const QString& path, const Pairs& query = {}, const Pairs& headers = {});
    /// From any address of the web.
    bool get(int stage, const QUrl& address, const Pairs& headers = {});
    QString setting(const QString& key, const QString& standard) const;

    virtual void handleStage(int stage, const QByteArray& data) = 0;
    /// True when the client has told its users itself: `canceled` is left out.
    virtual bool handleStageError(int stage, QNetworkReply* reply, const QByteArray& data);

private:
    struct Pending
    {
        QUrl asked; ///< by the client
        QNetworkRequest request; ///< where redirects have led
        int redirects = 0;
        QPointer<QNetworkReply> reply = {}; ///< null until it is sent
    };
    void send(int stage);
    void onFinished(int stage, QNetworkReply* reply);
    bool follow(int stage, const QUrl& target);
    void fail(int stage, const Pending& request, const QByteArray& data);
    void drop(int stage);

    QString m_service;
    QString m_address;
    std::map<int, Pending> m_pending;
};
