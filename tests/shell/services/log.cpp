#include "zqLogger.h"

#include <QFile>
#include <QLoggingCategory>
#include <QRegularExpression>
#include <QTemporaryDir>
#include <gtest/gtest.h>

#include <thread>

struct Log : testing::Test
{
    QStringList lines() const
    {
        QFile file(path);
        file.open(QIODevice::ReadOnly);
        return QString::fromUtf8(file.readAll()).split('\n');
    }
    void write(QtMsgType type, const char* category, const QString& text)
    {
        logger.logMessage(type, QMessageLogContext("", 0, "", category), text);
    }

    QTemporaryDir folder;
    QString path = folder.filePath("program.log");
    zqLogger logger{path};
};

TEST_F(Log, HoldsOneLineAMessageUnderTheDate)
{
    write(QtWarningMsg, "default", "Ströme");
    write(QtDebugMsg, "qml", "loaded");
    const QStringList written = lines();
    ASSERT_EQ(written.size(), 6);
    EXPECT_EQ(written[0], "");
    EXPECT_EQ(written[1], QDate::currentDate().toString(Qt::ISODate));
    EXPECT_EQ(written[2], "");
    EXPECT_TRUE(QRegularExpression("^\\d\\d:\\d\\d:\\d\\d \\(1\\)\tStröme$").match(written[3]).hasMatch());
    EXPECT_TRUE(QRegularExpression("^\\d\\d:\\d\\d:\\d\\d \\(0\\)\tqml:\tloaded$").match(written[4]).hasMatch());
}

TEST_F(Log, KeepsSecretsOfAddresses)
{
    write(QtWarningMsg, nullptr, "Launch failed (xdg-open https://a.example/login?scope=a b&state=hush)");
    write(QtWarningMsg, nullptr, "What? Where?");
    write(QtWarningMsg, nullptr, "Error opening \"https://a.example/song?key=a b\": not found");
    write(QtWarningMsg, nullptr, "\"https://a.example/?key=a\" leads to \"https://b.example/?key=b\"");
    EXPECT_TRUE(lines()[3].endsWith("https://a.example/login?...")) << lines()[3].toStdString();
    EXPECT_TRUE(lines()[4].endsWith("What? Where?"));
    EXPECT_TRUE(lines()[5].endsWith("\"https://a.example/song?...\": not found")) << lines()[5].toStdString();
    EXPECT_TRUE(lines()[6].endsWith("\"https://a.example/?...\" leads to \"https://b.example/?...\""));
}

TEST_F(Log, StartsAnewWhenTheFileIsFull)
{
    write(QtDebugMsg, nullptr, "old");
    QFile(path).resize(10485760);
    write(QtDebugMsg, nullptr, "new");
    EXPECT_EQ(lines().size(), 2);
    EXPECT_TRUE(lines().first().endsWith("new"));
}

TEST_F(Log, KeepsTheLinesOfThreadsApart)
{
    const auto writeMany = [this](QChar letter) {
        for (int i = 0; i < 200; ++i)
            write(QtDebugMsg, nullptr, QString(50, letter));
    };
    std::thread other(writeMany, 'a');
    writeMany('b');
    other.join();
    const QStringList whole = lines().filter(QRegularExpression("\t(a{50}|b{50})$"));
    EXPECT_EQ(whole.size(), 400);
}

TEST(InstalledLog, KeepsAnswersOfLoginServersOut)
{
    zqLogger::install();
    testing::internal::CaptureStdout();
    qCWarning(QLoggingCategory("qt.networkauth.replyhandler")) << "{\"access_token\": \"hush\"";
    qWarning("the next line");
    const std::string written = testing::internal::GetCapturedStdout();
    qInstallMessageHandler(nullptr);
    EXPECT_EQ(written.find("hush"), std::string::npos);
    EXPECT_NE(written.find("the next line"), std::string::npos);
}

/// An argument that logs itself while the message that holds it is written.
TEST(InstalledLog, CopesWithMessagesWhileItIsBuiltAndWhileItWrites)
{
    zqLogger::install();
    std::thread first([] { qDebug("from another thread"); });
    qDebug("from this one");
    first.join();
    qInstallMessageHandler(nullptr);
}
