#include "WebStage.h"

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

static Answer json(const QJsonObject& object)
{
    return {QJsonDocument(object).toJson()};
}

static Answer missing()
{
    return {"{}", 404};
}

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
        return json({{"status", "ok"}, {"sources", list}});
    }
    if (request.path != "/v1/articles")
        return missing();
    if (request.query.queryItemValue("apiKey").isEmpty())
        return {R"({"status": "error", "message": "Your API key is missing."})", 401};
    QJsonArray list;
    for (const QString& headline : headlinesOf(request.query.queryItemValue("source")))
        list.append(QJsonObject{{"title", headline}, {"description", headline + ", as far as we know."}});
    return json({{"status", "ok"}, {"articles", list}});
}

/// Finds three feeds for any word, and none for "nothing".
static Answer feedly(const Request& request)
{
    const QString query = request.query.queryItemValue("query", QUrl::FullyDecoded);
    if (request.path != "/v3/search/feeds")
        return missing();
    QJsonArray list;
    for (const char* kind : {"Daily", "Weekly", "Wonders of"})
        if (query != "nothing")
            list.append(QJsonObject{{"title", QString(kind) + ' ' + query}, {"description", "All about " + query},
                {"website", "https://feeds.ravelin.example"},
                {"feedId",
                    "feed/https://feeds.ravelin.example/" + QString(kind).section(' ', 0, 0).toLower() + ".rss"}});
    return json({{"results", list}});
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

/// Finds posts for any word, and none for "nothing".
static Answer reddit(const Request& request)
{
    const QString text = request.query.queryItemValue("q", QUrl::FullyDecoded);
    if (request.path != "/search.json")
        return missing();
    QJsonArray list;
    for (const QString& headline : headlinesOf(text))
        if (text != "nothing")
            list.append(QJsonObject{{"kind", "t3"},
                {"data", QJsonObject{{"subreddit_name_prefixed", "r/lasers"}, {"title", text + ": " + headline}}}});
    return json({{"data", QJsonObject{{"children", list}}}});
}

std::map<QString, WebStage::Service> builtInServices()
{
    return {
        {"tidewire.ravelin.example", tidewire},
        {"cloud.feedly.com", feedly},
        {"feeds.ravelin.example", feeds},
        {"www.reddit.com", reddit},
    };
}
