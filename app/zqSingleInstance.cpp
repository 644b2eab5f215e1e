#include "zqSingleInstance.h"

#include <QDebug>
#include <QDir>
#include <QLocalSocket>

static constexpr int AnswerMs = 2000;

static QString inFolder(const QString& storageDir, const char* name)
{
    QDir().mkpath(storageDir);
    return storageDir + '/' + name;
}

zqSingleInstance::zqSingleInstance(const QString& storageDir, QObject* parent)
    : QObject(parent)
    , m_lock(inFolder(storageDir, "running.lock"))
    , m_socketPath(inFolder(storageDir, "running.socket"))
{
    // Never too old: only the death of its owner frees the lock.
    m_lock.setStaleLockTime(0);
    // Where no lock can be written, as in a read-only folder, nobody can hold one.
    m_isAnotherRunning = !m_lock.tryLock(0) && m_lock.error() == QLockFile::LockFailedError;
    if (!m_isAnotherRunning)
        listen();
}

void zqSingleInstance::listen()
{
    connect(&m_server, &QLocalServer::newConnection, this, &zqSingleInstance::receive);
    m_server.setSocketOptions(QLocalServer::UserAccessOption);
    // A program that was killed leaves its socket behind.
    QLocalServer::removeServer(m_socketPath);
    if (!m_server.listen(m_socketPath))
        qWarning() << "A second start can't reach this one:" << m_server.errorString();
}

void zqSingleInstance::receive()
{
    while (QLocalSocket* socket = m_server.nextPendingConnection()) {
        connect(socket, &QLocalSocket::disconnected, this, [this, socket] {
            emit messageReceived(QString::fromUtf8(socket->readAll()));
            socket->deleteLater();
        });
    }
}

bool zqSingleInstance::sendMessage(const QString& message) const
{
    QLocalSocket socket;
    socket.connectToServer(m_socketPath);
    if (!socket.waitForConnected(AnswerMs))
        return false;
    socket.write(message.toUtf8());
    const bool isSent = socket.waitForBytesWritten(AnswerMs);
    socket.disconnectFromServer();
    return isSent;
}
