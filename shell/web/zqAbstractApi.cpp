#include "zqAbstractApi.h"

#include "zqAbstractAuth.h"
#include "zqWebAccess.h"

#include <QNetworkReply>

static constexpr int MaxRedirects = 5;

zqAbstractApi::zqAbstractApi(const QString& service, const QString& address, QObject* parent)
    : QObject(parent)
    , m_service(service)
    , m_address(zqWebAccess::setting(service, "address", address))
{
}

zqAbstractApi::~zqAbstractApi()
{
    while (!m_pending.empty())
        drop(m_pending.begin()->first);
}

QString zqAbstractApi::setting(const QString& key, const QString& standard) const
{
    return zqWebAccess::setting(m_service, key, standard);
}

bool zqAbstractApi::get(int stage, const QString& path, const Pairs& query, const Pairs& headers)
{
    QStringList items;
    for (const auto& [name, value] : query)
        items.append(QUrl::toPercentEncoding(name) + '=' + QUrl::toPercentEncoding(value));
    QUrl address(m_address + path);
    if (!items.isEmpty())
        address.setQuery(items.join('&'), QUrl::StrictMode);
    return get(stage, address, headers);
}

bool zqAbstractApi::get(int stage, const QUrl& address, const Pairs& headers)
{
    if (auth() && !auth()->isLinked()) {
        qWarning() << m_service << "needs a login first";
        return false;
    }
    const auto pending = m_pending.find(stage);
    if (pending != m_pending.end() && pending->second.asked == address)
        return false;

    drop(stage);
    QNetworkRequest request(address);
    for (const auto& [name, value] : headers)
        request.setRawHeader(name.toLatin1(), value.toLatin1());
    m_pending[stage] = {address, request};
    // No caller should wait for the first request, which is slow, least of all one who holds a lock.
    zqWebAccess::whenReady(this, [this, stage] { send(stage); });
    update_isActive(true);
    return true;
}

void zqAbstractApi::send(int stage)
{
    const auto pending = m_pending.find(stage);
    if (pending == m_pending.end() || pending->second.reply)
        return; // dropped since, or sent on behalf of the request before
    QNetworkRequest request = pending->second.request;
    if (auth() && pending->second.redirects == 0)
        auth()->sign(request);
    QNetworkReply* reply = zqWebAccess::instance()->get(request);
    pending->second.reply = reply;
    connect(reply, &QNetworkReply::finished, this, [this, stage, reply] { onFinished(stage, reply); });
}

void zqAbstractApi::onFinished(int stage, QNetworkReply* reply)
{
    reply->deleteLater();
    const QUrl target = reply->attribute(QNetworkRequest::RedirectionTargetAttribute).toUrl();
    if (!target.isEmpty() && follow(stage, target))
        return;

    // Whoever hears the result may ask again at once.
    const Pending request = m_pending[stage];
    m_pending.erase(stage);
    const QByteArray data = reply->isOpen() ? reply->readAll() : QByteArray(); // an aborted one is closed
    if (reply->error() == QNetworkReply::NoError && target.isEmpty())
        handleStage(stage, data);
    else
        fail(stage, request, data);
    update_isActive(!m_pending.empty());
}

/// False for a place that is no part of the web, less safe than the one before, or one too many.
bool zqAbstractApi::follow(int stage, const QUrl& target)
{
    Pending& pending = m_pending[stage];
    const QUrl before = pending.request.url();
    const QUrl next = before.resolved(target);
    const bool isLessSafe = before.scheme() == "https" && next.scheme() != "https";
    if (!zqWebAccess::isWebAddress(next) || isLessSafe || ++pending.redirects > MaxRedirects)
        return false;
    pending.request = QNetworkRequest(next); // headers hold keys that are meant for the first host only
    pending.reply = nullptr;
    send(stage);
    return true;
}

void zqAbstractApi::fail(int stage, const Pending& request, const QByteArray& data)
{
    const QString reason = zqWebAccess::reason(request.reply);
    qWarning().noquote() << "Network error for stage" << stage << "of" << m_service + ':' << reason;
    if (handleStageError(stage, request.reply, data))
        return;
    if (!auth() || request.reply->error() != QNetworkReply::AuthenticationRequiredError) {
        emit canceled(reason);
        return;
    }
    auth()->refresh();
    emit canceled();
}

bool zqAbstractApi::handleStageError(int, QNetworkReply*, const QByteArray&)
{
    return false;
}

void zqAbstractApi::drop(int stage)
{
    const auto pending = m_pending.find(stage);
    if (pending == m_pending.end())
        return;
    if (QNetworkReply* reply = pending->second.reply) {
        reply->disconnect(this);
        reply->abort();
        reply->deleteLater();
    }
    m_pending.erase(pending);
}

void zqAbstractApi::stop()
{
    if (m_pending.empty())
        return;
    while (!m_pending.empty())
        drop(m_pending.begin()->first);
    update_isActive(false);
    emit canceled();
}
