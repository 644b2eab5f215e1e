#pragma once

#include <QElapsedTimer>
#include <QHash>
#include <QObject>

/// Lets any part of the program show the user a short text in the window.
class zqNotificationManager : public QObject
{
    Q_OBJECT
public:
    enum Duration
    {
        Short = 0,
        Normal = 1,
        Long = 2
    };
    Q_ENUM(Duration)

    using QObject::QObject;

public slots:
    void showMessage(const QString& message) { emit toastRequested(message); }
    /// The window shows every toast for the same time.
    void showToast(const QString& message, Duration = Normal) { emit toastRequested(message); }
    /// For what may fail again and again, as requests do without a network: each text at most once in 10 minutes.
    void showTrouble(const QString& message)
    {
        QElapsedTimer& sinceShown = m_troubles[message];
        if (message.isEmpty() || (sinceShown.isValid() && !sinceShown.hasExpired(TroublePauseMs)))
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
