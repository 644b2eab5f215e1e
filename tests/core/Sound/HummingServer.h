#pragma once

#include <QFile>
#include <QProcess>
#include <QStandardPaths>
#include <QTemporaryDir>
#include <QTest>

#include <csignal>

/// Has one input, "hum", which delivers long pieces, and no output unless it is made with one.
class HummingServer
{
public:
    static bool isInstalled() { return !QStandardPaths::findExecutable("pulseaudio").isEmpty(); }

    explicit HummingServer(bool hasOutput = false)
        : m_output(hasOutput ? QStringList{"-L", "module-null-sink"} : QStringList())
    {
        qputenv("PULSE_SERVER", "unix:" + m_socket.toUtf8());
        qputenv("PULSE_RUNTIME_PATH", m_folder.path().toUtf8());
        qputenv("PULSE_STATE_PATH", m_folder.path().toUtf8());
        start();
    }
    ~HummingServer()
    {
        kill();
        for (const char* variable : {"PULSE_SERVER", "PULSE_RUNTIME_PATH", "PULSE_STATE_PATH"})
            qunsetenv(variable);
    }

    bool start()
    {
        m_process.start("pulseaudio",
            QStringList{"-n", "--daemonize=no", "--exit-idle-time=-1", "--disable-shm", "--log-target=null"} + m_output
                + QStringList{"-L", "module-native-protocol-unix auth-anonymous=1 socket=" + m_socket, "-L",
                    "module-sine-source source_name=hum"});
        return QTest::qWaitFor([this] { return QFile::exists(m_socket); });
    }
    void kill()
    {
        m_process.kill();
        m_process.waitForFinished();
        QFile::remove(m_socket);
    }
    void send(int signal) { ::kill(pid_t(m_process.processId()), signal); }

private:
    QStringList m_output; ///< arguments
    QTemporaryDir m_folder;
    QString m_socket = m_folder.filePath("native");
    QProcess m_process;
};
