#pragma once

#include <QLocalServer>
#include <QLockFile>

/// Keeps a storage folder to one running program, and lets a second start speak to the first.
class zqSingleInstance : public QObject
{
    Q_OBJECT
public:
    /// Takes the folder, which is created when missing, unless a living program holds it.
    zqSingleInstance(const QString& storageDir, QObject* parent);

    bool isAnotherRunning() const { return m_isAnotherRunning; }
    /// To the program that holds the folder; false when it does not listen.
    bool sendMessage(const QString& message) const;

signals:
    void messageReceived(QString message);

private:
    void listen();
    void receive();

    QLockFile m_lock;
    bool m_isAnotherRunning;
    QString m_socketPath;
    QLocalServer m_server;
};
