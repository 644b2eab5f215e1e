#pragma once

#include "zqHardware.h"

#include <QHostAddress>

#include <memory>

class QUdpSocket;

/// A projector on the network. It gets the plain frame, without a correction of its own.
class zqNetworkHardware : public zqHardware
{
    Q_OBJECT
public:
    /// Projectors listen and the program hears them on this port.
    static constexpr quint16 Port = 9000;

    /// Ready at once when the text is an IPv4 or IPv6 address, and never otherwise: names are not looked up.
    explicit zqNetworkHardware(const QString& address, quint16 port = Port, QObject* parent = nullptr);
    ~zqNetworkHardware() override;

    QString id() const override { return m_host.toString(); }
    bool isHost(const QHostAddress& address) const { return m_host.isEqual(address, QHostAddress::TolerantConversion); }
    /// As the user typed it.
    QString addressText() const { return m_addressText; }

    /// @name Data thread: the socket lives there, from the first datagram until it is closed
    void send(const char* bytes, qint64 size);
    void close();

private:
    const QString m_addressText;
    const QHostAddress m_host;
    const quint16 m_port;
    std::unique_ptr<QUdpSocket> m_socket;
    bool m_hasFailed = false; ///< since the socket was opened
};
