#include "zqNetworkDataReceiver.h"

#include "zqMainThread.h"
#include "zqNetworkHardwareManager.h"

#include <QDebug>
#include <QUdpSocket>
#include <QtEndian>

/// Whoever floods the port must not hold the output up: the rest waits for the next turn.
static constexpr int MostAtOnce = 64; ///< datagrams

zqNetworkDataReceiver::zqNetworkDataReceiver(quint16 port, const zqNetworkHardwareManager& projectors)
    : m_port(port)
    , m_projectors(projectors)
{
}

zqNetworkDataReceiver::~zqNetworkDataReceiver() = default;

void zqNetworkDataReceiver::start()
{
    m_socket = std::make_unique<QUdpSocket>();
    if (!m_socket->bind(m_port, QAbstractSocket::ShareAddress))
        leaveToMainThread([port = m_port] { qWarning() << "start Can't bind udp socket" << port; });
}

void zqNetworkDataReceiver::stop()
{
    m_socket.reset();
    m_lastBufferCount = 0;
}

void zqNetworkDataReceiver::receive(Clock::time_point now)
{
    if (!m_socket)
        start();
    if (m_socket->state() != QAbstractSocket::BoundState)
        return;

    for (int i = 0; i < MostAtOnce && m_socket->hasPendingDatagrams(); ++i) {
        quint32 count = 0;
        QHostAddress sender;
        if (m_socket->readDatagram(reinterpret_cast<char*>(&count), sizeof count, &sender) == sizeof count
            && m_projectors.hasHost(sender)) {
            m_lastBufferCount = qFromLittleEndian(count);
            m_heardAt = now;
        }
    }
    if (now - m_heardAt >= Silence)
        m_lastBufferCount = 0;
}
