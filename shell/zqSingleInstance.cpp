#include "zqSingleInstance.h"

#include <QDebug>
#include <QDir>
#include <QElapsedTimer>
#include <QLocalSocket>
#include <QStandardPaths>
#include <QThread>

#include <cerrno>
#include <csignal>
#include <sys/file.h>
#include <sys/socket.h>
#include <sys/stat.h>
#include <unistd.h>

static constexpr int AnswerMs = 5000; ///< also for one that is only just starting
static constexpr int ListeningMs = 500; ///< from taking the lock to listening
static constexpr int EndMs = 1000;
static constexpr int StepMs = 20;
static constexpr int WatchMs = 1000;

static QString inFolder(const QString& storageDir, const char* name)
{
    QDir().mkpath(storageDir);
    return storageDir + '/' + name;
}

/// Some folders hold no socket: on a FAT stick, in some network homes, or with a path of more than a hundred letters. A
/// window that was closed would never come back.
static QStringList socketPaths(const QString& storageDir)
{
    const QString passing = QStandardPaths::writableLocation(QStandardPaths::RuntimeLocation);
    return {storageDir + "/running.socket", passing + "/ravelin-" + QString::number(qHash(storageDir, 0))};
}

zqSingleInstance::zqSingleInstance(const QString& storageDir, QObject* parent)
    : QObject(parent)
    , m_lock(inFolder(storageDir, "running.lock"))
    , m_socketPaths(socketPaths(storageDir))
    , m_isAnotherRunning(!(takeLock() && m_lock.isOpen()) && isOtherLiving())
{
    if (m_isAnotherRunning)
        return;
    connect(&m_server, &QLocalServer::newConnection, this, [this] {
        while (QLocalSocket* socket = m_server.nextPendingConnection())
            receive(socket);
    });
    m_server.setSocketOptions(QLocalServer::UserAccessOption);
    listen();
    connect(&m_lockWatch, &QTimer::timeout, this, &zqSingleInstance::keepLock);
    m_lockWatch.start(WatchMs);
}

static bool isStillAt(int handle, const QString& path)
{
    struct stat own = {};
    struct stat there = {};
    return fstat(handle, &own) == 0 && stat(QFile::encodeName(path).constData(), &there) == 0
        && own.st_dev == there.st_dev && own.st_ino == there.st_ino;
}

/// Somebody who puts another folder in the place of this one takes the lock away, and on a full disk there was none:
/// the next start would be a second program, while this one, perhaps out of sight, holds the projectors.
void zqSingleInstance::keepLock()
{
    if (isStillAt(m_lock.handle(), m_lock.fileName()))
        return;
    m_lock.close();
    if (takeLock() && m_lock.isOpen())
        listen();
}

bool zqSingleInstance::takeLock(int patienceMs)
{
    // Root's program, or another user's, may have made the file: who can only read it can lock it, too.
    // Where there is none and none can be written, as in a read-only folder, nobody can hold a lock.
    if (!m_lock.isOpen() && !m_lock.open(QIODevice::ReadWrite) && !m_lock.open(QIODevice::ReadOnly))
        return true;
    // Whoever can read it can hold it, and no program would start here: that is left to the folder's owner.
    if (QFileInfo(QFileInfo(m_lock).path()).ownerId() == geteuid())
        m_lock.setPermissions(QFile::ReadOwner | QFile::WriteOwner);
    QElapsedTimer clock;
    clock.start();
    while (flock(m_lock.handle(), LOCK_EX | LOCK_NB) != 0) {
        if (errno != EWOULDBLOCK)
            return true;
        if (clock.elapsed() >= patienceMs)
            return false;
        QThread::msleep(StepMs);
    }
    return true;
}

/// The process at the other end; 0 when it can't be told.
static int processOf(const QLocalSocket& socket)
{
    ucred peer{};
    socklen_t size = sizeof peer;
    const int error = getsockopt(int(socket.socketDescriptor()), SOL_SOCKET, SO_PEERCRED, &peer, &size);
    return error == 0 ? peer.pid : 0;
}

/// The other one may only just have taken the lock.
static void connectPatiently(QLocalSocket& socket, const QStringList& paths)
{
    QElapsedTimer clock;
    clock.start();
    do {
        for (const QString& path : paths) {
            socket.connectToServer(path);
            if (socket.waitForConnected(ListeningMs))
                return;
        }
        QThread::msleep(StepMs);
    } while (clock.elapsed() < ListeningMs);
}

bool zqSingleInstance::isOtherLiving()
{
    QLocalSocket socket;
    connectPatiently(socket, m_socketPaths);
    const int owner = processOf(socket);
    if (socket.write("show") > 0 && socket.waitForReadyRead(AnswerMs))
        return true;
    qWarning() << "The program that holds" << m_lock.fileName() << "doesn't answer";
    // The first signal darkens its beam without its main thread, the second ends it.
    // It may also end by itself meanwhile.
    for (const int signal : {SIGTERM, SIGKILL}) {
        if (owner > 1)
            kill(owner, signal);
        if (takeLock(EndMs))
            return false;
    }
    // It lives, perhaps as another user's: two programs would fight for the projectors. If it could be reached, a third
    // start has taken its place meanwhile, and shows its window.
    m_isOtherOutOfReach = owner == 0;
    return true;
}

void zqSingleInstance::listen()
{
    m_server.close();
    for (const QString& path : m_socketPaths) {
        // A program that was killed leaves its socket behind.
        QLocalServer::removeServer(path);
        if (m_server.listen(path))
            return;
    }
    qWarning() << "A second start can't reach this one:" << m_server.errorString();
}

void zqSingleInstance::receive(QLocalSocket* socket)
{
    connect(socket, &QLocalSocket::disconnected, socket, &QObject::deleteLater);
    connect(socket, &QLocalSocket::readyRead, this, [this, socket] {
        const QString message = QString::fromUtf8(socket->readAll());
        (void)socket->write("\n");
        socket->flush();
        emit messageReceived(message);
    });
}
