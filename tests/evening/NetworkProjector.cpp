#include "NetworkProjector.h"

#include "zqCompressedSample.h"
#include "zqNetworkHardware.h"
#include "zqRealtime.h"

#include <QUdpSocket>
#include <QtEndian>

#include <algorithm>
#include <cstring>

using namespace std::chrono_literals;

static constexpr auto SampleTime = std::chrono::nanoseconds(1s) / 30000;
static constexpr auto Forever = NetworkProjector::Clock::time_point::max();

NetworkProjector::NetworkProjector()
    : m_thread([this] { run(); })
{
}

NetworkProjector::~NetworkProjector()
{
    m_isStopping = true;
    m_thread.join();
}

void NetworkProjector::run()
{
    zqRealtime::raiseThisThread();
    QUdpSocket socket;
    socket.bind(QHostAddress(Address), zqNetworkHardware::Port, QAbstractSocket::ShareAddress);
    while (!m_isStopping) {
        socket.waitForReadyRead(10);
        while (socket.hasPendingDatagrams()) {
            QByteArray datagram(int(socket.pendingDatagramSize()), 0);
            socket.readDatagram(datagram.data(), datagram.size());
            receive(datagram);
            const quint32 fill = qToLittleEndian(quint32((m_fedUntil - Clock::now()) / SampleTime));
            socket.writeDatagram(
                reinterpret_cast<const char*>(&fill), sizeof fill, QHostAddress::LocalHost, zqNetworkHardware::Port);
        }
    }
}

void NetworkProjector::receive(const QByteArray& datagram)
{
    m_fedUntil = std::max(m_fedUntil, Clock::now());
    Clock::time_point litUntil = m_litUntil;
    if (litUntil == Forever)
        litUntil = m_fedUntil;
    zqCompressedSample sample;
    for (int at = 0; at + int(sizeof sample) <= datagram.size(); at += sizeof sample) {
        std::memcpy(&sample, datagram.data() + at, sizeof sample);
        m_fedUntil += SampleTime;
        if (!sample.isDark())
            litUntil = m_fedUntil;
    }
    m_litUntil = sample.isDark() ? litUntil : Forever;
}
