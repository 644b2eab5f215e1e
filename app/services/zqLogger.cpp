#include "zqLogger.h"

#include "zqTools.h"

#include <QCoreApplication>
#include <QDebug>
#include <QDir>
#include <QFile>
#include <QFileInfo>
#include <QTime>

#include <cstdio>

static constexpr qint64 FileSizeLimit = 10 * 1024 * 1024; ///< bytes; a file that has reached them is deleted

/// A message that comes up while this thread already logs would wait for itself.
static thread_local bool s_isLogging = false;

static void writeToConsole(const QByteArray& line)
{
    std::fwrite(line.constData(), 1, size_t(line.size()), stdout);
    std::fflush(stdout);
}

static QByteArray toLine(QtMsgType type, const QMessageLogContext& context, const QString& message)
{
    QString line = QTime::currentTime().toString("HH:mm:ss") + " (" + QString::number(type) + ")\t";
    if (context.category && qstrcmp(context.category, "default") != 0)
        line += QString::fromUtf8(context.category) + ":\t";
    return (line + message + '\n').toUtf8();
}

static void messageHandler(QtMsgType type, const QMessageLogContext& context, const QString& message)
{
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
    const QMutexLocker lock(&m_mutex);
    const QByteArray line = toLine(type, context, message);
    appendToFile(line);
    writeToConsole(line);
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
        file.write('\n' + today.toString(Qt::ISODate).toLatin1() + "\n\n");
        m_lastDate = today;
    }
    file.write(line);
}
