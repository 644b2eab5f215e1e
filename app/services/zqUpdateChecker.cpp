#include "zqUpdateChecker.h"

#include "zqOpenOutside.h"
#include "zqWebAccess.h"

#include <QCoreApplication>
#include <QNetworkReply>

#include <chrono>

const QUrl zqUpdateChecker::DefaultUpdateFile{"http://update.ravelin.example/files/update/update_mac.txt"};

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
        qWarning() << "Wrong file format: " << body;
        return;
    }

    const QString version = QString::fromLatin1(pieces[0]);
    if (!isNewer(version)) {
        qDebug() << "Update is not available" << version;
        return;
    }
    // The file may end with a line feed.
    const QString address = QString::fromLatin1(pieces[1]).trimmed();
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
    // The answer came over a plain connection: whoever forged it must not start anything but the browser.
    const QUrl address(get_url());
    if (zqWebAccess::isWebAddress(address))
        openOutside(address);
    else
        qWarning() << "downloadUpdate"
                   << "not a web address" << address;
}
