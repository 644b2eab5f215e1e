#include "zqNetworkHardware.h"

#include "zqMainThread.h"

#include <QDebug>
#include <QUdpSocket>

zqNetworkHardware::zqNetworkHardware(const QString& address, quint16 port, QObject* parent)
    : zqHardware(parent)
    , m_addressText(address)
    , m_host(address)
    , m_port(port)
{
    if (!m_host.isNull())
        setStatus(Ready);
}

zqNetworkHardware::~zqNetworkHardware() = default;

void zqNetworkHardware::send(const char* bytes, qint64 size)
{
    if (!m_socket)
        m_socket = std::make_unique<QUdpSocket>();
    // Only fixes the address, at once. It fails while the cable is out, so it is tried again.
    if (m_socket->state() != QAbstractSocket::ConnectedState)
        m_socket->connectToHost(m_host, m_port);

    const bool isSent = m_socket->state() == QAbstractSocket::ConnectedState && m_socket->write(bytes, size) == size;
    // Said once: a projector that is off would fill the log.
    if (!isSent && !std::exchange(m_hasFailed, true)) {
        leaveToMainThread([error = m_socket->error(), address = m_addressText] {
            qWarning() << "Error write UDP diagram" << error << address;
        });
    }
}

void zqNetworkHardware::close()
{
    m_socket.reset();
    m_hasFailed = false;
}
