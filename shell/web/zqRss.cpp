#include "zqRss.h"

#include "zqPlainText.h"

#include <QXmlStreamReader>

namespace {

zqRssFeedItem readItem(QXmlStreamReader& xml)
{
    zqRssFeedItem item;
    while (xml.readNextStartElement()) {
        if (xml.qualifiedName() == "title") // "media:title" is that of a picture
            item.title = plainText(xml.readElementText(QXmlStreamReader::IncludeChildElements));
        else
            xml.skipCurrentElement();
    }
    return item;
}

/// Scripts that make feeds often leave blank lines or a byte order mark, or both, where XML allows nothing.
QByteArray fromFirstTag(const QByteArray& data)
{
    static const QByteArray mark = "\xEF\xBB\xBF";
    const QByteArray xml = data.trimmed();
    return xml.startsWith(mark) ? xml.mid(mark.size()).trimmed() : xml;
}

/// What could be read before an error counts.
std::vector<zqRssFeedItem> readFeed(const QByteArray& data)
{
    std::vector<zqRssFeedItem> items;
    QXmlStreamReader xml(fromFirstTag(data));
    xml.setNamespaceProcessing(false); // many feeds forget to declare theirs
    if (!xml.readNextStartElement() || xml.qualifiedName() != "rss")
        return items;
    while (xml.readNextStartElement()) {
        if (xml.qualifiedName() != "channel") {
            xml.skipCurrentElement();
            continue;
        }
        while (xml.readNextStartElement()) {
            if (xml.qualifiedName() == "item" || xml.qualifiedName() == "category")
                items.push_back(readItem(xml));
            else
                xml.skipCurrentElement();
        }
    }
    return items;
}

} // namespace

zqRss::zqRss(QObject* parent)
    : zqAbstractApi("rss", {}, parent)
{
}

void zqRss::getFeed(const QString& url)
{
    get(Feed, QUrl(url));
}

void zqRss::handleStage(int, const QByteArray& data)
{
    emit feedRetrived(readFeed(data));
}
