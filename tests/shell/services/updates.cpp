#include "Settings.h"
#include "zqUpdateChecker.h"

#include <QCoreApplication>
#include <QDesktopServices>
#include <QSignalSpy>
#include <QTcpServer>
#include <QTcpSocket>
#include <gtest/gtest.h>

/// Answers every request with one body.
struct UpdateServer : QTcpServer
{
    UpdateServer()
    {
        listen(QHostAddress::LocalHost);
        connect(this, &QTcpServer::newConnection, this, [this] {
            QTcpSocket* socket = nextPendingConnection();
            connect(socket, &QTcpSocket::readyRead, socket, [this, socket] {
                request = socket->readAll();
                socket->write(
                    "HTTP/1.0 200 OK\r\nContent-Length: " + QByteArray::number(body.size()) + "\r\n\r\n" + body);
                socket->disconnectFromHost();
            });
        });
    }
    QUrl url() const { return QString("http://127.0.0.1:%1/files/update.txt").arg(serverPort()); }

    QByteArray body;
    QByteArray request;
};

/// Takes the addresses that would go to the browser.
struct Browser : QObject
{
    Q_OBJECT
public:
    Browser()
    {
        for (const char* scheme : {"http", "https", "file"})
            QDesktopServices::setUrlHandler(scheme, this, "open");
    }
    ~Browser() override
    {
        for (const char* scheme : {"http", "https", "file"})
            QDesktopServices::unsetUrlHandler(scheme);
    }
    Q_SLOT void open(const QUrl& url) { opened.append(url.toString()); }

    QStringList opened;
};

struct Updates : testing::Test
{
    Updates() { QCoreApplication::setApplicationVersion("0.9.44"); }

    FreshSettings fresh;
    UpdateServer server;
    Browser browser;
    zqUpdateChecker checker{nullptr, server.url()};
    QSignalSpy offers{&checker, &zqUpdateChecker::updateAvailable};
};

TEST_F(Updates, CompareVersionsPartByPart)
{
    for (const char* version : {"1.0.0", "0.10.0", "0.9.45", "1"})
        EXPECT_TRUE(checker.isNewer(version)) << version;
    for (const char* version : {"0.9.44", "0.9.43", "0.9.44.1", "0.9", "0", "", "beta"})
        EXPECT_FALSE(checker.isNewer(version)) << version;
}

TEST_F(Updates, OfferANewerVersionInTheBrowser)
{
    server.body = "1.0.0 https://ravelin.example/download\n";
    checker.setEnabled(true);
    ASSERT_TRUE(offers.wait(5000));
    EXPECT_EQ(offers[0][0], "1.0.0");
    EXPECT_EQ(offers[0][1], "https://ravelin.example/download");
    checker.downloadUpdate();
    EXPECT_EQ(browser.opened, QStringList("https://ravelin.example/download"));
}

TEST_F(Updates, OfferNothingThatIsOldBrokenOrForged)
{
    for (const char* body : {"0.9.44 https://ravelin.example", "1.0.0", "", "1.0.0 ", "1.0.0 file:///usr/bin/something",
             "99.1 http://ravelin.example/download", "99.1 https://evil.example/ravelin.example",
             "99.1 https://ravelin.example@evil.example/", "99.1 https://notravelin.example/",
             "99.1<a/> https://ravelin.example/download", "99.1\nCall-0123 https://ravelin.example/download"}) {
        server.body = body;
        server.request.clear();
        checker.checkUpdate();
        EXPECT_FALSE(offers.wait(200)) << body;
        EXPECT_FALSE(server.request.isEmpty());
    }
    checker.downloadUpdate();
    EXPECT_EQ(browser.opened, QStringList());
}

TEST_F(Updates, AskTheStageWhenThereIsOne)
{
    settings().setValue("web/stage", server.serverPort());
    server.body = "1.0.0 https://ravelin.example/download";
    zqUpdateChecker staged(nullptr);
    QSignalSpy offer(&staged, &zqUpdateChecker::updateAvailable);
    staged.checkUpdate();
    ASSERT_TRUE(offer.wait(5000));
    EXPECT_TRUE(server.request.startsWith("GET /update.ravelin.example/")) << server.request.toStdString();
}

#include "updates.moc"
