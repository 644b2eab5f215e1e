#include "services.h"

#include <QJsonArray>
#include <QJsonDocument>
#include <QJsonObject>
#include <QUrl>

using Answer = WebStage::Answer;
using Request = WebStage::Request;

static constexpr const char* Headlines[] = {
    "Astronomers hear a star hum in B flat",
    "City swaps its street lamps for fireflies",
    "Profit & loss: the year in one chart",
    "Laser cuts the price of cutting lasers",
    "A robot learns to waltz, and leads",
    "Battery charges in the time of a coffee",
    "Museum finds a comet in its cellar",
    "Rain stops play; the band plays on",
    "New bridge sings when the wind is right",
    "Tiny satellite photographs its own launch",
    "Bakers agree: the croissant is a spiral",
    "Deep sea cable carries a billion songs",
    "Chess champion beaten by her grandmother",
    "Wind farm powers a whole festival",
    "Researchers bend light round a corner",
};

/// Five headlines that belong to a name.
static QStringList headlinesOf(const QString& name)
{
    const int count = int(std::size(Headlines));
    int first = 0;
    for (const QChar letter : name)
        first += letter.unicode();
    QStringList headlines;
    for (int i = 0; i < 5; ++i)
        headlines.append(Headlines[(first + i) % count]);
    return headlines;
}

static Answer tidewire(const Request& request)
{
    static const QStringList sources{"ars-technica/Ars Technica", "engadget/Engadget", "night-owl/Night Owl",
        "techcrunch/TechCrunch", "the-lighthouse/The Lighthouse", "the-verge/The Verge", "wired-de/Wired"};
    if (request.path == "/v1/sources") {
        QJsonArray list;
        for (const QString& source : sources)
            list.append(QJsonObject{{"id", source.section('/', 0, 0)}, {"name", source.section('/', 1)},
                {"description", "What happens, as " + source.section('/', 1) + " sees it"}});
        return answerOf({{"status", "ok"}, {"sources", list}});
    }
    if (request.path != "/v1/articles")
        return NothingThere;
    if (request.query.queryItemValue("apiKey").isEmpty())
        return {R"({"status": "error", "message": "Your API key is missing."})", 401};
    QJsonArray list;
    for (const QString& headline : headlinesOf(request.query.queryItemValue("source")))
        list.append(QJsonObject{{"title", headline}, {"description", headline + ", as far as we know."}});
    return answerOf({{"status", "ok"}, {"articles", list}});
}

/// Finds three feeds for any word, and none for "nothing".
static Answer feedly(const Request& request)
{
    const QString query = request.query.queryItemValue("query", QUrl::FullyDecoded);
    if (request.path != "/v3/search/feeds")
        return NothingThere;
    QJsonArray list;
    for (const char* kind : {"Daily", "Weekly", "Wonders of"})
        if (query != "nothing")
            list.append(QJsonObject{{"title", QString(kind) + ' ' + query}, {"description", "All about " + query},
                {"website", "https://feeds.ravelin.example"},
                {"feedId",
                    "feed/https://feeds.ravelin.example/" + QString(kind).section(' ', 0, 0).toLower() + ".rss"}});
    return answerOf({{"results", list}});
}

static Answer feeds(const Request& request)
{
    QByteArray items;
    for (const QString& headline : headlinesOf(request.path))
        items += "<item><title>" + headline.toHtmlEscaped().toUtf8()
            + "</title><description>&lt;p&gt;More of it&lt;/p&gt;</description></item>\n";
    return {
        "<?xml version=\"1.0\"?>\n<rss version=\"2.0\"><channel><title>A feed</title>\n" + items + "</channel></rss>",
        200, "application/rss+xml"};
}

/// Finds posts for every word but "nothing", and refuses all pages but its feeds to programs without a login.
static Answer reddit(const Request& request)
{
    if (request.path.endsWith(".json"))
        return {"<html><body>You've been blocked by network security.", 403, "text/html"};
    if (request.path != "/search.rss")
        return NothingThere;
    const QString text = request.query.queryItemValue("q", QUrl::FullyDecoded);
    QByteArray entries;
    for (const QString& headline : headlinesOf(text))
        if (text != "nothing")
            entries
                += "<entry><author><name>/u/owl</name></author><category term=\"lasers\" label=\"r/lasers\"/><title>"
                + (text + ": " + headline).toHtmlEscaped().toUtf8() + "</title></entry>\n";
    return {
        "<?xml version=\"1.0\" encoding=\"UTF-8\"?><feed xmlns=\"http://www.w3.org/2005/Atom\"><title>search</title>\n"
            + entries + "</feed>",
        200, "application/atom+xml"};
}

void addTexts(Services& services)
{
    services["tidewire.ravelin.example"] = tidewire;
    services["cloud.feedly.com"] = feedly;
    services["feeds.ravelin.example"] = feeds;
    services["www.reddit.com"] = reddit;
}
