#include "zqLogger.h"

#include "zqTools.h"

#include <QCoreApplication>
#include <QDebug>
#include <QDir>
#include <QFile>
#include <QFileInfo>
#include <QTime>

#include <fcntl.h>
#include <sys/socket.h>
#include <sys/stat.h>
#include <unistd.h>

static constexpr qint64 FileSizeLimit = 10 * 1024 * 1024; ///< bytes; a file that has reached them is deleted

/// A message that comes up while this thread already logs would wait for itself.
static thread_local bool s_isLogging = false;

static mode_t kindOf(int output)
{
    struct stat status = {};
    fstat(output, &status);
    return status.st_mode;
}

/// Another handle of a terminal or a pipe, which never waits. The other programs on a console expect to wait for it, so
/// its own handle stays as it is. Negative where the user may not open it, as after `su`.
static int openWithoutWaiting(int output)
{
    const QByteArray path = "/proc/self/fd/" + QByteArray::number(output);
    return open(path.constData(), O_WRONLY | O_NONBLOCK | O_NOCTTY | O_CLOEXEC);
}

/// A console that takes no line loses it: a terminal that the user holds, or a pipe that nobody reads, would hold the
/// whole program, and with it the key that switches the laser off.
static void writeToConsole(const QByteArray& line)
{
    const size_t size = size_t(line.size());
    const mode_t kind = kindOf(STDOUT_FILENO);
    if (S_ISSOCK(kind)) {
        send(STDOUT_FILENO, line.constData(), size, MSG_DONTWAIT | MSG_NOSIGNAL);
        return;
    }
    const int handle = S_ISREG(kind) ? dup(STDOUT_FILENO) : openWithoutWaiting(STDOUT_FILENO);
    if (handle < 0)
        return;
    [[maybe_unused]] const auto written = write(handle, line.constData(), size);
    close(handle);
}

void zqLogger::letNobodyWaitForStandardError()
{
    const mode_t kind = kindOf(STDERR_FILENO);
    const int handle = S_ISFIFO(kind) || S_ISCHR(kind) ? openWithoutWaiting(STDERR_FILENO) : -1;
    if (handle < 0)
        return;
    dup2(handle, STDERR_FILENO);
    close(handle);
}

/// Qt names addresses that it can't open as a whole, and what stands behind the "?" may be a secret: up to a quote, as
/// blanks may be part of it.
static QString withoutQuery(const QString& message)
{
    const int address = message.indexOf("://");
    const int query = address < 0 ? -1 : message.indexOf('?', address);
    if (query < 0)
        return message;
    const int end = message.indexOf('"', query);
    return message.left(query) + "?..." + (end < 0 ? QString() : withoutQuery(message.mid(end)));
}

static QByteArray toLine(QtMsgType type, const QMessageLogContext& context, const QString& message)
{
    QString line = QTime::currentTime().toString("HH:mm:ss") + " (" + QString::number(type) + ")\t";
    if (context.category && qstrcmp(context.category, "default") != 0)
        line += QString::fromUtf8(context.category) + ":\t";
    return (line + withoutQuery(message) + '\n').toUtf8();
}

/// Qt shows a login server's answer that it can't read, with the tokens in it.
static bool isSecret(const QMessageLogContext& context)
{
    return QByteArray(context.category).startsWith("qt.networkauth");
}

static void messageHandler(QtMsgType type, const QMessageLogContext& context, const QString& message)
{
    if (isSecret(context))
        return;
    if (s_isLogging) {
        writeToConsole(toLine(type, context, message));
        return;
    }
    s_isLogging = true;
    zqLogger::getInstance()->logMessage(type, context, message);
    s_isLogging = false;
}

void zqLogger::install()
{
    qInstallMessageHandler(messageHandler);
}

static QString logFilePath()
{
    const QString folder = zqTools::storageLocation();
    if (!QDir().mkpath(folder))
        qWarning() << "Can't create storage location " << folder;
    const QString program = QFileInfo(QCoreApplication::applicationFilePath()).completeBaseName();
    return folder + '/' + program.toLower() + ".log";
}

zqLogger* zqLogger::getInstance()
{
    static auto* logger = new zqLogger(logFilePath());
    return logger;
}

zqLogger::zqLogger(const QString& filePath)
    : m_filePath(filePath)
{
}

void zqLogger::logMessage(QtMsgType type, const QMessageLogContext& context, const QString& message)
{
    const QByteArray line = toLine(type, context, message);
    writeToConsole(line);
    const QMutexLocker lock(&m_mutex);
    appendToFile(line);
}

void zqLogger::appendToFile(const QByteArray& line)
{
    QFile file(m_filePath);
    if (file.size() >= FileSizeLimit)
        file.remove();
    if (!file.open(QIODevice::WriteOnly | QIODevice::Append))
        return;
    const QDate today = QDate::currentDate();
    if (today != m_lastDate) {
        (void)file.write('\n' + today.toString(Qt::ISODate).toLatin1() + "\n\n");
        m_lastDate = today;
    }
    (void)file.write(line);
}
