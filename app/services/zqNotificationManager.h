#pragma once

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

signals:
    void toastRequested(QString message);
};
