#include "zqUpdateChecker.h"

#include "zqOpenOutside.h"
#include "zqWebAccess.h"

#include <QCoreApplication>
#include <QNetworkReply>
#include <QRegularExpression>

#include <chrono>

const QUrl zqUpdateChecker::DefaultUpdateFile{"http://update.ravelin.example/files/update/update_mac.txt"};
const QString zqUpdateChecker::MakersDomain{"ravelin.example"};
static constexpr int LoggedBytes = 200; ///< of a file that is none

zqUpdateChecker::zqUpdateChecker(QObject* parent, const QUrl& updateFile)
    : QObject(parent)
    , m_updateFile(updateFile)
{
    m_timer.setInterval(std::chrono::hours(1));
    connect(&m_timer, &QTimer::timeout, this, &zqUpdateChecker::checkUpdate);
}

void zqUpdateChecker::setEnabled(bool enabled)
{
    if (!enabled) {
        m_timer.stop();
        return;
    }
    m_timer.start();
    checkUpdate();
}

void zqUpdateChecker::checkUpdate()
{
    qDebug() << "Checking for updates...";
    zqWebAccess::whenReady(this, [this] {
        QNetworkReply* reply = zqWebAccess::instance()->get(QNetworkRequest(m_updateFile));
        connect(reply, &QNetworkReply::finished, this, [this, reply] { readReply(reply); });
    });
}

/// The file comes over a plain connection: anybody in the same network can put words in front of the user, and a page
/// of his own behind them. Only the maker can prove who he is.
static bool isTrusted(const QString& version, const QString& address)
{
    static const QRegularExpression numbers("^[0-9]{1,9}(\\.[0-9]{1,9}){0,3}\\z");
    const QUrl page(address, QUrl::StrictMode);
    const bool isMakers
        = page.host() == zqUpdateChecker::MakersDomain || page.host().endsWith('.' + zqUpdateChecker::MakersDomain);
    return numbers.match(version).hasMatch() && page.scheme() == "https" && isMakers;
}

void zqUpdateChecker::readReply(QNetworkReply* reply)
{
    reply->deleteLater();
    if (reply->error() != QNetworkReply::NoError) {
        qWarning() << "Can't check update: " << reply->error();
        return;
    }
    const QByteArray body = reply->readAll();
    const QList<QByteArray> pieces = body.split(' ');
    if (pieces.size() < 2) {
        qWarning() << "Wrong file format: " << body.left(LoggedBytes);
        return;
    }

    const QString version = QString::fromLatin1(pieces[0]);
    // The file may end with a line feed.
    const QString address = QString::fromLatin1(pieces[1]).trimmed();
    if (!isTrusted(version, address)) {
        qWarning() << "Refused an update file that may be forged: " << body.left(LoggedBytes);
        return;
    }
    if (!isNewer(version)) {
        qDebug() << "Update is not available" << version;
        return;
    }
    qDebug() << "Update is available" << version << address;
    update_url(address);
    emit updateAvailable(version, address);
}

bool zqUpdateChecker::isNewer(const QString& version) const
{
    const QStringList ours = QCoreApplication::applicationVersion().split('.');
    const QStringList theirs = version.split('.');
    for (int i = 0; i < ours.size() && i < theirs.size(); ++i)
        if (ours[i].toInt() != theirs[i].toInt())
            return theirs[i].toInt() > ours[i].toInt();
    return false;
}

void zqUpdateChecker::downloadUpdate()
{
    if (get_url().isEmpty()) {
        qWarning() << "downloadUpdate"
                   << "url is empty, can't update";
        return;
    }
    openOutside(QUrl(get_url()));
}
