#pragma once

#include <QDate>
#include <QMutex>
#include <QString>
#include <QtGlobal>

/// Writes every message of every thread as one line to the log file and to standard output. The file is opened for
/// each line and so may be taken away at any time: no message belongs in a loop over frames or points. The disk may
/// keep a line waiting: the output loops leave theirs to the main thread.
class zqLogger
{
public:
    /// Libraries complain there by themselves, from any thread, and the user may hold the terminal. Before all else.
    static void letNobodyWaitForStandardError();
    /// From now on all messages arrive here.
    static void install();
    /// Never destroyed: objects log until the very end of the process.
    static zqLogger* getInstance();

    explicit zqLogger(const QString& filePath);

    void logMessage(QtMsgType type, const QMessageLogContext& context, const QString& message);

private:
    void appendToFile(const QByteArray& line);

    QMutex m_mutex;
    QString m_filePath;
    QDate m_lastDate; ///< of the last date header
};
