#include "zqNetworkDataReceiver.h"

#include <QDebug>
#include <QUdpSocket>
#include <QtEndian>

zqNetworkDataReceiver::zqNetworkDataReceiver(quint16 port)
    : m_port(port)
{
}

zqNetworkDataReceiver::~zqNetworkDataReceiver() = default;

void zqNetworkDataReceiver::start()
{
    m_socket = std::make_unique<QUdpSocket>();
    if (!m_socket->bind(m_port, QAbstractSocket::ShareAddress))
        qWarning() << "start"
                   << "Can't bind udp socket" << m_port;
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

    while (m_socket->hasPendingDatagrams()) {
        quint32 count = 0;
        if (m_socket->readDatagram(reinterpret_cast<char*>(&count), sizeof count) == sizeof count) {
            m_lastBufferCount = qFromLittleEndian(count);
            m_heardAt = now;
        }
    }
    if (now - m_heardAt >= Silence)
        m_lastBufferCount = 0;
}
