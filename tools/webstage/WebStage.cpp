#include "WebStage.h"

#include "StageLogins.h"
#include "services.h"

#include <QMetaEnum>
#include <QTcpSocket>
#include <QTimer>
#include <QUrl>

#include <optional>

static constexpr int SlowMs = 3000;
static constexpr int UnpackedSize = 4 << 20;

/// What is none speaks to the stage itself.
static bool isHost(const QString& name)
{
    return name.contains('.');
}

/// Null while the rest is still on its way.
static std::optional<WebStage::Request> parse(const QByteArray& data)
{
    const int headEnd = data.indexOf("\r\n\r\n");
    if (headEnd < 0)
        return {};
    const QList<QByteArray> lines = data.left(headEnd).replace("\r\n", "\n").split('\n');
    WebStage::Request request;
    for (int i = 1; i < lines.size(); ++i) {
        const int colon = lines[i].indexOf(':');
        request.headers[lines[i].left(colon).toLower()] = lines[i].mid(colon + 1).trimmed();
    }
    request.body = data.mid(headEnd + 4);
    if (request.body.size() < request.headers["content-length"].toInt())
        return {};

    const QList<QByteArray> order = lines[0].split(' ');
    const QUrl address = QUrl::fromEncoded(order.value(1));
    const QString place = address.path(QUrl::FullyDecoded).mid(1);
    request.method = order[0];
    request.host = place.section('/', 0, 0);
    request.path = '/' + place.section('/', 1);
    request.query = QUrlQuery(address.query(QUrl::FullyEncoded).replace('+', "%20"));
    return request;
}

WebStage::WebStage(quint16 port)
    : m_logins(std::make_unique<StageLogins>())
{
    addTexts(m_services);
    addFigures(m_services, *m_logins);
    connect(&m_server, &QTcpServer::newConnection, this, &WebStage::onConnection);
    m_server.listen(QHostAddress::LocalHost, port);
}

WebStage::~WebStage() = default;

void WebStage::onConnection()
{
    QTcpSocket* socket = m_server.nextPendingConnection();
    connect(socket, &QTcpSocket::disconnected, socket, &QObject::deleteLater);
    connect(socket, &QTcpSocket::readyRead, this, [this, socket] { onReadyRead(socket); });
}

void WebStage::onReadyRead(QTcpSocket* socket)
{
    const std::optional<Request> request = parse(socket->peek(socket->bytesAvailable()));
    if (!request)
        return;
    socket->disconnect(this);
    m_requests.push_back(*request);

    switch (moodOf(request->host)) {
    case Silent:
        return;
    case Slow:
        QTimer::singleShot(SlowMs, socket, [this, socket, request] { respond(socket, *request); });
        return;
    case Huge:
        socket->write("HTTP/1.1 200 OK\r\nContent-Type: application/json\r\nConnection: close\r\n\r\n");
        connect(socket, &QTcpSocket::bytesWritten, socket, [socket] { socket->write(QByteArray(1 << 16, ' ')); });
        return;
    default:
        respond(socket, *request);
    }
}

void WebStage::respond(QTcpSocket* socket, const Request& request)
{
    const Answer answer = this->answer(request);
    QByteArray head = "HTTP/1.1 " + QByteArray::number(answer.status) + " Answer\r\nContent-Type: " + answer.type
        + "\r\nContent-Length: " + QByteArray::number(answer.body.size()) + "\r\nConnection: close\r\n";
    if (!answer.location.isEmpty())
        head += "Location: " + answer.location + "\r\n";
    if (!answer.encoding.isEmpty())
        head += "Content-Encoding: " + answer.encoding + "\r\n";
    socket->write(head + "\r\n" + answer.body);
    socket->disconnectFromHost();
}

WebStage::Mood WebStage::moodOf(const QString& host) const
{
    if (!isHost(host))
        return Well;
    const auto mood = m_moods.find(host);
    return mood == m_moods.end() ? m_moods.at({}) : mood->second;
}

/// As web servers do, without the size that Qt puts in front.
static QByteArray packed(const QByteArray& body)
{
    return qCompress(body).mid(4);
}

WebStage::Answer WebStage::answer(const Request& request)
{
    if (!isHost(request.host))
        return obey(request.host);
    switch (moodOf(request.host)) {
    case Refusing:
        return {"{}", 401};
    case Missing:
        return {"<html><body>" + QByteArray("<p>There is nothing here.</p>").repeated(1000), 404, "text/html"};
    case Broken:
        return {"<html><body>Service Unavailable", 503, "text/html"};
    case Redirecting:
        return {"{}", 302, "text/html", "/" + QByteArray::number(int(m_requests.size()))};
    case Packed:
        return {packed(QByteArray(UnpackedSize, 0)), 200, "application/json", {}, "deflate"};
    default:
        break;
    }
    const auto service = m_services.find(request.host);
    return service == m_services.end() ? Answer{"No such host on this stage", 404, "text/plain"}
                                       : service->second(request);
}

WebStage::Answer WebStage::obey(const QString& order)
{
    if (order == "forget")
        m_logins->expire(false);
    const auto moods = QMetaEnum::fromType<Mood>();
    QByteArray links = "<a href=\"/forget\">forget all logins</a>";
    for (int i = 0; i < moods.keyCount(); ++i) {
        const QByteArray mood = QByteArray(moods.key(i)).toLower();
        if (mood == order.toLatin1())
            m_moods = {{{}, Mood(moods.value(i))}};
        links += " <a href=\"/" + mood + "\">" + mood + "</a>";
    }
    return {"All services are " + QByteArray(moods.valueToKey(m_moods[{}])).toLower() + ". " + links, 200, "text/html"};
}
