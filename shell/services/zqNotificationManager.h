#pragma once

#include <QElapsedTimer>
#include <QHash>
#include <QObject>

/// Lets any part of the program show the user a short text in the window.
class zqNotificationManager : public QObject
{
    Q_OBJECT
public:
    using QObject::QObject;

    /// The same for whoever does not know the program's one; does nothing where there is none.
    static void showToast(const QString& message);
    /// That something stands in the settings now: they are written first, and it says so if they can't be.
    static void showSaved(const QString& message);

public slots:
    void showMessage(const QString& message) { emit toastRequested(message); }
    /// For what may fail again and again, as requests do without a network: each text at most once in 10 minutes, or
    /// only once if that can't change.
    void showTrouble(const QString& message, bool isLasting = false)
    {
        QElapsedTimer& sinceShown = m_troubles[message];
        if (message.isEmpty() || (sinceShown.isValid() && (isLasting || !sinceShown.hasExpired(TroublePauseMs))))
            return;
        sinceShown.start();
        emit toastRequested(message);
    }

signals:
    void toastRequested(QString message);

private:
    static constexpr int TroublePauseMs = 600000;
    QHash<QString, QElapsedTimer> m_troubles;
};
