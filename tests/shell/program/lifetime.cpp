#include <QDir>
#include <QElapsedTimer>
#include <QFile>
#include <QProcess>
#include <QTemporaryDir>
#include <QThread>
#include <gtest/gtest.h>

#include <csignal>
#include <cstring>

static constexpr int PatienceMs = 30000;

/// The real program with a storage folder of its own.
struct Program : testing::Test
{
    Program() { qputenv("XDG_DATA_HOME", home.path().toUtf8()); }

    QString log() const
    {
        QFile file(storage + "/ravelin.log");
        file.open(QIODevice::ReadOnly);
        return QString::fromUtf8(file.readAll());
    }
    /// Starts it and waits until its event loop runs.
    bool start(QProcess& process)
    {
        const int startsBefore = log().count(ReadyLine);
        process.setProcessChannelMode(QProcess::ForwardedErrorChannel);
        process.start(RAVELIN_PROGRAM, QStringList());
        QElapsedTimer clock;
        for (clock.start(); clock.elapsed() < PatienceMs; QThread::msleep(20)) {
            process.waitForReadyRead(1);
            if (log().count(ReadyLine) > startsBefore)
                return true;
            if (process.state() == QProcess::NotRunning)
                return false;
        }
        return false;
    }
    static int end(QProcess& process)
    {
        process.terminate();
        return process.waitForFinished(PatienceMs) && process.exitStatus() == QProcess::NormalExit ? process.exitCode()
                                                                                                   : -1;
    }

    const QString ReadyLine = "Ravelin is ready";
    QTemporaryDir home;
    QString storage = home.path() + "/Ravelin";
};

TEST_F(Program, RunsOnceAndEndsCleanly)
{
    qputenv("QT_QUICK_CONTROLS_STYLE", "Fusion"); // as some desktops do
    QDir(storage).mkpath("downloads/shows");
    QProcessEnvironment withProjector = QProcessEnvironment::systemEnvironment();
    withProjector.insert("LD_LIBRARY_PATH", SIMULATED_PROJECTORS);
    withProjector.insert("QUARRIX_CONTROLLERS", "1");
    withProjector.insert("QUARRIX_PROJECTORS", home.path());
    QProcess first;
    first.setProcessEnvironment(withProjector);
    ASSERT_TRUE(start(first));
    EXPECT_FALSE(QDir(storage + "/downloads").exists());

    EXPECT_TRUE(QFile::remove(home.filePath("SIM-1")));
    QProcess second;
    second.setProcessEnvironment(withProjector);
    second.start(RAVELIN_PROGRAM, QStringList());
    ASSERT_TRUE(second.waitForFinished(PatienceMs));
    EXPECT_EQ(second.exitCode(), 0);
    EXPECT_FALSE(QFile::exists(home.filePath("SIM-1"))) << "the first one's projector went dark";
    EXPECT_TRUE(log().contains("!!! Another instance is running..."));
    EXPECT_EQ(first.state(), QProcess::Running);

    EXPECT_EQ(end(first), 0);
    EXPECT_EQ(log().count("Quit..."), 1);
    EXPECT_FALSE(log().contains("(2)\t")) << log().toStdString();
    // Qt's warning that it is about to write into freed memory.
    EXPECT_FALSE(log().contains("being created at engine destruction"));
}

TEST_F(Program, StartsAgainAfterItWasKilledOrHangs)
{
    for (const int signal : {SIGKILL, SIGSTOP}) {
        QProcess first;
        ASSERT_TRUE(start(first));
        kill(pid_t(first.processId()), signal);
        QProcess second;
        ASSERT_TRUE(start(second));
        EXPECT_TRUE(first.waitForFinished(PatienceMs)) << "or it would keep the projector";
        EXPECT_EQ(end(second), 0);
    }
}

TEST_F(Program, PlaysOnOrEndsInTheDarkWhateverSignalComes)
{
    for (const int ending : {SIGUSR1, SIGXCPU}) {
        QProcess program;
        ASSERT_TRUE(start(program));
        for (const int harmless : {SIGPIPE, SIGTSTP, SIGXFSZ}) {
            kill(pid_t(program.processId()), harmless);
            EXPECT_FALSE(program.waitForFinished(100)) << strsignal(harmless);
        }
        kill(pid_t(program.processId()), ending);
        ASSERT_TRUE(program.waitForFinished(PatienceMs)) << strsignal(ending);
        EXPECT_EQ(program.exitStatus(), QProcess::NormalExit) << strsignal(ending);
    }
}
