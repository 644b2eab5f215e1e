#pragma once

#include "zqProperty.h"

#include <QTimer>
#include <QUrl>

class QNetworkReply;

/// Asks once an hour whether a newer version exists, and opens its download address in the browser.
class zqUpdateChecker : public QObject
{
    Q_OBJECT
    /// Where the last newer version offered can be had.
    ZQ_READONLY_PROPERTY(QString, url, {})
public:
    static const QUrl DefaultUpdateFile;
    /// Only its pages are offered.
    static const QString MakersDomain;

    /// Rests until it is enabled. The update file holds a version, a blank and an address.
    explicit zqUpdateChecker(QObject* parent, const QUrl& updateFile = DefaultUpdateFile);

    /// Against the running program; of versions of different length only the common parts count.
    bool isNewer(const QString& version) const;

public slots:
    /// Checks at once when it starts.
    void setEnabled(bool enabled);
    void checkUpdate();
    void downloadUpdate();

signals:
    /// Again after every check, as long as the offer stands.
    void updateAvailable(QString version, QString url);

private:
    void readReply(QNetworkReply* reply);

    QUrl m_updateFile;
    QTimer m_timer;
};
