#include "zqRss.h"

#include "zqWebAccess.h"

#include <QRegularExpression>
#include <QTextDocument>
#include <QXmlStreamReader>

static constexpr size_t MaxItems = 200; ///< hours of running text
static constexpr int MaxLength = 500; ///< of a title with its markup, whose parsing takes time
static constexpr QChar HangulFiller(0x3164); ///< fills the titles of some feeds without being seen

namespace {

/// Reads nothing but the text that it is given: markup could name any file or address.
class ClosedDocument : public QTextDocument
{
    QVariant loadResource(int, const QUrl&) override { return {}; }
};

QString withoutMarkup(QString html)
{
    if (!html.contains('<') && !html.contains('&'))
        return html;
    static const QRegularExpression noTag("<(?![a-zA-Z/!?])");
    ClosedDocument document;
    document.setUndoRedoEnabled(false);
    document.setHtml(html.replace(noTag, "&lt;"));
    return document.toPlainText().remove(QChar::ObjectReplacementCharacter);
}

QString plainText(const QString& html)
{
    return withoutMarkup(html.trimmed().left(MaxLength)).remove(HangulFiller).simplified();
}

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
        while (items.size() < MaxItems && xml.readNextStartElement()) {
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

bool zqRss::handleStageError(int, QNetworkReply* reply, const QByteArray&)
{
    emit feedRetrived({{zqWebAccess::reason(reply)}});
    return false;
}
