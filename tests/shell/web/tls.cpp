#include "StagedWeb.h"
#include "zqRss.h"

#include <QSignalSpy>
#include <QSslKey>
#include <QSslSocket>
#include <gtest/gtest.h>

/// Has the right name and speaks TLS, but nobody vouches for it.
struct Impostor : QTcpServer
{
    void incomingConnection(qintptr handle) override
    {
        auto* socket = new QSslSocket(this);
        socket->setSocketDescriptor(handle);
        socket->setLocalCertificate(TEST_DATA_DIR "/impostor.crt");
        socket->setPrivateKey(TEST_DATA_DIR "/impostor.key", QSsl::Ec);
        connect(socket, &QSslSocket::readyRead, this, [this] { isHeard = true; });
        socket->startServerEncryption();
    }

    bool isHeard = false; ///< something was told to it
};

TEST(Tls, TellsImpostorsNothing)
{
    const FreshSettings settings;
    Impostor impostor;
    ASSERT_TRUE(impostor.listen(QHostAddress::LocalHost));
    zqRss rss(nullptr);
    QSignalSpy canceled(&rss, &zqRss::canceled);
    rss.getFeed(QString("https://127.0.0.1:%1/feed").arg(impostor.serverPort()));
    ASSERT_TRUE(canceled.wait(10000));
    EXPECT_EQ(canceled[0][0], "127.0.0.1 can't prove that it is the real one.");
    EXPECT_FALSE(impostor.isHeard);
}
