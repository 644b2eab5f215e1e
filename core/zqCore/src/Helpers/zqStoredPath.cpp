#include "zqStoredPath.h"

#include <QDir>
#include <QRegularExpression>

namespace {
struct Place
{
    void set(const QString& path)
    {
        folder = path.isEmpty() ? QString() : path + '/';
        name = '/' + QDir(path).dirName() + '/';
    }

    QString mark; ///< stands for the folder
    QStringList content; ///< by which the folder is known wherever it was; empty for any
    QString folder; ///< with a slash at its end; empty while it isn't known
    QString name; ///< between slashes
};
} // namespace

static Place s_storage{"/storage:/", {"imports/", "Drawings/"}, {}, {}};
static Place s_resources{"/resources:/", {""}, {}, {}};

void zqStoredPath::setStorageDir(const QString& folder)
{
    s_storage.set(folder);
}

void zqStoredPath::setResourceDir(const QString& folder)
{
    s_resources.set(folder);
}

QString zqStoredPath::toStored(QString text)
{
    for (const Place* place : {&s_storage, &s_resources})
        if (!place->folder.isEmpty())
            text.replace(place->folder, place->mark);
    return text;
}

/// After the group in a key of the settings, the type in a hotkey, and the name that an entry's id begins with in a
/// playlist; -1 when there is none.
static int startOfPath(const QString& text)
{
    static const QRegularExpression before(
        "^(visualizers/([^/]+/(?=.+/(fx|duration)$))?|\\d/)?([^/]*_(?=/))?", QRegularExpression::DontCaptureOption);
    const int start = before.match(text).capturedLength();
    // A key has lost the path's first slash.
    return text.startsWith("visualizers/") || text.midRef(start).startsWith('/') ? start : -1;
}

/// Leads a path of another home, or of a program that was moved, to the folder of today.
static bool moveHere(QString& text, const Place& place)
{
    if (!text.contains(place.name))
        return false;
    for (const QString& content : place.content) {
        const int at = text.lastIndexOf(place.name + content);
        const int start = at < 0 ? -1 : startOfPath(text);
        if (start < 0 || at < start)
            continue;
        text.replace(start, at + place.name.size() - start, place.folder);
        return true;
    }
    return false;
}

QString zqStoredPath::fromStored(QString text)
{
    for (const Place* place : {&s_storage, &s_resources}) {
        if (place->folder.isEmpty())
            continue;
        if (text.contains(place->mark))
            return text.replace(place->mark, place->folder);
        if (!text.contains(place->folder) && moveHere(text, *place))
            return text;
    }
    return text;
}
