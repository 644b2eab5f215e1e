#include "zqRedditApi.h"

#include "zqPlainText.h"
#include "zqWebNumber.h"

#include <QJsonDocument>
#include <QNetworkReply>
#include <QXmlStreamReader>

zqRedditApi::zqRedditApi(QObject* parent)
    : zqAbstractApi("reddit", "https://www.reddit.com/", parent)
{
}

bool zqRedditApi::search(const QString& text)
{
    return get(Search, "search.rss", {{"q", text}});
}

bool zqRedditApi::getSubredditCount(const QString& name)
{
    return get(Subreddit, "r/" + QUrl::toPercentEncoding(name) + "/about.json");
}

static zqRedditItem readPost(QXmlStreamReader& xml)
{
    zqRedditItem post;
    while (xml.readNextStartElement()) {
        if (xml.qualifiedName() == "title") {
            post.title = plainText(xml.readElementText(QXmlStreamReader::IncludeChildElements));
            continue;
        }
        if (xml.qualifiedName() == "category")
            post.subreddit = xml.attributes().value("label").toString();
        xml.skipCurrentElement();
    }
    return post;
}

static std::vector<zqRedditItem> readPosts(const QByteArray& feed)
{
    std::vector<zqRedditItem> posts;
    QXmlStreamReader xml(feed);
    if (!xml.readNextStartElement() || xml.qualifiedName() != "feed")
        return posts;
    while (xml.readNextStartElement()) {
        if (xml.qualifiedName() == "entry")
            posts.push_back(readPost(xml));
        else
            xml.skipCurrentElement();
    }
    return posts;
}

void zqRedditApi::handleStage(int stage, const QByteArray& data)
{
    if (stage == Search) {
        emit itemsFound(readPosts(data));
        return;
    }
    // For some names that don't exist Reddit redirects to a list of others.
    const QJsonValue subreddit = QJsonDocument::fromJson(data)["data"];
    emit subredditRetrieved(zqWebNumber::readCount(subreddit["subscribers"], -1));
}

bool zqRedditApi::handleStageError(int stage, QNetworkReply* reply, const QByteArray&)
{
    if (stage == Search)
        return false;
    if (reply->error() == QNetworkReply::ContentAccessDenied) {
        emit canceled(tr("Reddit tells this number only to programs with a login."));
        return true;
    }
    if (reply->error() == QNetworkReply::ContentNotFoundError)
        emit subredditRetrieved(-1);
    return false;
}
