#pragma once

#include <QMap>
#include <QTcpServer>
#include <QUrlQuery>

#include <functional>
#include <map>
#include <memory>
#include <vector>

class QTcpSocket;
class StageLogins;

/// Plays the web services on a port of 127.0.0.1, with the consent pages of their logins. The setting `web/stage` leads
/// every address of Ravelin there: https://host/path?query becomes http://127.0.0.1:port/host/path?query.
///     WebStage stage;
///     settings().setValue("web/stage", stage.port());
class WebStage : public QObject
{
    Q_OBJECT
public:
    /// What can be wrong with a service.
    enum Mood
    {
        Well,
        Slow, ///< answers after 3 s
        Silent, ///< takes requests and never answers
        Refusing, ///< 401
        Missing, ///< 404, with a long page
        Broken, ///< 503
        Redirecting, ///< from address to address, for ever
        Huge, ///< an answer without end
        Packed ///< a small answer of zeros that unpacks to 4 MB
    };
    Q_ENUM(Mood)

    struct Request
    {
        QByteArray method;
        QString host;
        QString path; ///< decoded, begins with "/"
        QUrlQuery query;
        QMap<QByteArray, QByteArray> headers; ///< by their names in lower case
        QByteArray body;
    };
    struct Answer
    {
        QByteArray body;
        int status = 200;
        QByteArray type = "application/json";
        QByteArray location = {}; ///< of a redirect
        QByteArray encoding = {}; ///< of a packed body
    };
    using Service = std::function<Answer(const Request&)>;

    /// Port 0 takes a free one.
    explicit WebStage(quint16 port = 0);
    ~WebStage() override;

    /// 0 when another program has the port.
    quint16 port() const { return m_server.serverPort(); }
    /// Of one host, or of all without a mood of their own.
    void setMood(Mood mood, const QString& host = {}) { m_moods[host] = mood; }
    /// Plays a host in place of the one that is built in.
    void play(const QString& host, Service service) { m_services[host] = std::move(service); }
    /// Of all services, and of those that tests play.
    StageLogins& logins() { return *m_logins; }
    /// Everything that was asked so far, in order.
    const std::vector<Request>& requests() const { return m_requests; }

private:
    void onConnection();
    void onReadyRead(QTcpSocket* socket);
    void respond(QTcpSocket* socket, const Request& request);
    Answer answer(const Request& request);
    /// For people: http://127.0.0.1:port/slow puts all services into that mood, /forget ends all logins.
    Answer obey(const QString& order);
    Mood moodOf(const QString& host) const;

    QTcpServer m_server;
    std::unique_ptr<StageLogins> m_logins;
    std::map<QString, Service> m_services; ///< by host
    std::map<QString, Mood> m_moods{{{}, Well}}; ///< by host, "" for all others
    std::vector<Request> m_requests;
};
