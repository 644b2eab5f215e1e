#pragma once

#include <QFile>
#include <QLocalServer>
#include <QTimer>

class QLocalSocket;

/// Keeps a storage folder to one running program, and lets a second start speak to the first.
class zqSingleInstance : public QObject
{
    Q_OBJECT
public:
    /// Takes the folder, which is created when missing. A living program that holds it is asked to show itself; one
    /// that doesn't answer hangs, perhaps with its beam on, and is ended.
    zqSingleInstance(const QString& storageDir, QObject* parent);

    /// The other one has shown itself, or can neither be reached nor ended.
    bool isAnotherRunning() const { return m_isAnotherRunning; }
    /// It runs as another user, or on another computer with the same home: no window has come forward.
    bool isOtherOutOfReach() const { return m_isOtherOutOfReach; }

signals:
    void messageReceived(QString message);

private:
    [[nodiscard]] bool takeLock(int patienceMs = 0);
    bool isOtherLiving();
    void keepLock();
    void listen();
    void receive(QLocalSocket* socket);

    /// The system frees the lock with its owner, however that ends; what the file holds never matters.
    QFile m_lock;
    const QStringList m_socketPaths; ///< the first that can be had
    QLocalServer m_server;
    QTimer m_lockWatch;
    bool m_isOtherOutOfReach = false;
    bool m_isAnotherRunning;
};
