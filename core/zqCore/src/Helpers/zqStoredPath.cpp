#include "zqStoredPath.h"

namespace {
struct Place
{
    QString mark; ///< stands for the folder
    QString folder; ///< with a slash at its end; empty while it isn't known
};
} // namespace

static Place s_storage{"/storage:/", {}};
static Place s_resources{"/resources:/", {}};

static QString withSlash(const QString& path)
{
    return path.isEmpty() ? QString() : path + '/';
}

void zqStoredPath::setStorageDir(const QString& folder)
{
    s_storage.folder = withSlash(folder);
}

void zqStoredPath::setResourceDir(const QString& folder)
{
    s_resources.folder = withSlash(folder);
}

QString zqStoredPath::storageDir()
{
    return s_storage.folder;
}

QString zqStoredPath::toStored(QString text)
{
    for (const Place* place : {&s_storage, &s_resources})
        if (!place->folder.isEmpty())
            text.replace(place->folder, place->mark);
    return text;
}

QString zqStoredPath::fromStored(QString text)
{
    for (const Place* place : {&s_storage, &s_resources})
        if (!place->folder.isEmpty())
            text.replace(place->mark, place->folder);
    return text;
}
