#include "zqPreviewProvider.h"

#include "zqPreviewSupport.h"
#include "zqSaveFile.h"
#include "zqSettingsFile.h"
#include "zqTools.h"
#include "zqVisualizer.h"

#include <QBuffer>
#include <QDebug>
#include <QDir>
#include <QFileInfo>
#include <QTemporaryDir>
#include <QThread>
#include <QUrl>

static constexpr int CacheVersion = 5; ///< older pictures are thrown away
static constexpr const char* IconFolders[] = {":/image/visualizers/", ":/clockApp/image/"};

zqPreviewProvider::zqPreviewProvider(QObject* parent)
    : QObject(parent)
{
    // One core stays free for the laser.
    m_pool.setMaxThreadCount(std::max(QThread::idealThreadCount() - 1, 1));
    renewCache();
}

zqPreviewProvider::~zqPreviewProvider()
{
    m_pool.clear();
    m_pool.waitForDone();
}

/// A storage folder that can't be written leaves no tile without its picture: those last as long as the program.
static QString findFolder()
{
    const QString kept = zqTools::storageLocation() + "/previews";
    if (QDir().mkpath(kept) && QFileInfo(kept).isWritable())
        return kept;
    static const QTemporaryDir passing;
    // Without a path, emptying the folder would empty the current one, as the user's home.
    return passing.isValid() ? passing.path() : kept;
}

QString zqPreviewProvider::getPreviewDir()
{
    static const QString folder = findFolder();
    return folder;
}

QString zqPreviewProvider::getPreviewPath(const QString& sourcePath)
{
    for (const QString& folder : {zqTools::resourceDir(), zqTools::storageLocation()})
        if (sourcePath.startsWith(folder + "/", Qt::CaseInsensitive))
            return getPreviewDir() + sourcePath.mid(folder.size()) + ".png";
    return {};
}

void zqPreviewProvider::renewCache()
{
    QFile file(getPreviewDir() + "/version");
    int version = 0;
    if (file.exists()) {
        if (file.open(QIODevice::ReadOnly))
            version = file.readAll().toInt();
        else
            qWarning() << "zqPreviewProvider"
                       << "Can't open version file for read";
        file.close();
    }
    if (version >= CacheVersion)
        return;
    zqTools::removeFolder(getPreviewDir());
    QDir().mkpath(getPreviewDir());
    if (!file.open(QIODevice::WriteOnly) || file.write(QByteArray::number(CacheVersion)) < 0)
        qWarning() << "zqPreviewProvider"
                   << "Can't open version file for write";
}

static QString iconOf(const QString& name)
{
    for (const char* folder : IconFolders) {
        const QString icon = folder + name + ".svg";
        if (QFile::exists(icon))
            return "qrc" + icon;
    }
    return {};
}

/// A picture that changes gets another address, so that no view goes on showing the one before.
static QString addressOf(const QFileInfo& picture)
{
    QUrl address = QUrl::fromLocalFile(picture.filePath());
    address.setQuery(QString::number(picture.lastModified().toMSecsSinceEpoch()));
    return address.toString();
}

/// A file dated in the future would be newer than any picture of it, however often that is drawn.
static bool isUpToDate(const QFileInfo& picture, const QDateTime& contentTime)
{
    if (picture.size() == 0)
        return false;
    return !contentTime.isValid() || picture.lastModified() >= contentTime
        || contentTime > QDateTime::currentDateTimeUtc();
}

QString zqPreviewProvider::getPreview(const zqVisualizeItem& item)
{
    if (!item.visualizer)
        return {};
    auto* content = dynamic_cast<zqPreviewSupport*>(item.visualizer.get());
    const QString path = content ? getPreviewPath(content->previewPath()) : QString();
    if (path.isEmpty())
        return iconOf(item.visualizer->visualizerName());

    const QDateTime contentTime = QFileInfo(content->previewPath()).lastModified();
    const QFileInfo picture(path);
    if (isUpToDate(picture, contentTime))
        return addressOf(picture);
    const auto unsaved = m_unsaved.constFind(path);
    if (unsaved != m_unsaved.cend() && unsaved->contentTime == contentTime)
        return unsaved->address;

    const bool isNew = !m_jobs.contains(path);
    Job& job = m_jobs[path];
    job.isCancelled = false;
    // The entry that a playlist refers to hears of it, too.
    for (const QString& id : {item.id, item.sourceId})
        if (!id.isEmpty() && !job.ids.contains(id))
            job.ids.append(id);
    if (isNew) {
        job.visualizer = item.visualizer;
        job.contentTime = contentTime;
        start(path, content);
    }
    return {};
}

QByteArray zqPreviewProvider::drawPreview(zqPreviewSupport* content, const QString& path)
{
    const QImage picture = content->createPreview();
    if (picture.isNull())
        return {};
    QBuffer png;
    png.open(QIODevice::WriteOnly);
    picture.save(&png, "PNG");
    QDir().mkpath(QFileInfo(path).path());
    zqSaveFile file(path);
    if (!file.open(QIODevice::WriteOnly) || file.write(png.data()) != png.size() || !file.commit())
        qWarning() << "Can't save" << path;
    return png.data();
}

/// The job keeps the visualizer, and lets it go on this thread.
void zqPreviewProvider::start(const QString& path, zqPreviewSupport* content)
{
    m_pool.start([this, path, content] {
        const QByteArray png = drawPreview(content, path);
        const bool isRead = !png.isEmpty() || zqSettingsFile::readPlainFile(content->previewPath());
        QMetaObject::invokeMethod(
            this, [=] { finish(path, png, isRead); }, Qt::QueuedConnection);
    });
}

void zqPreviewProvider::finish(const QString& path, const QByteArray& png, bool isRead)
{
    const Job job = m_jobs.take(path);
    if (job.isCancelled) {
        QFile::remove(path);
        return;
    }
    if (png.isEmpty())
        m_unsaved.insert(path, {isRead ? job.contentTime : QDateTime(), {}});
    else if (!isUpToDate(QFileInfo(path), job.contentTime))
        m_unsaved.insert(path, {job.contentTime, "data:image/png;base64," + png.toBase64()});
    for (const QString& id : job.ids) {
        if (png.isEmpty())
            emit previewFailed(id, isRead);
        else
            emit previewGenerated(id, path);
    }
}

void zqPreviewProvider::removePreview(const zqVisualizeItem& item)
{
    const auto* content = dynamic_cast<zqPreviewSupport*>(item.visualizer.get());
    const QString path = content ? getPreviewPath(content->previewPath()) : QString();
    if (!content || path.isEmpty() || QFile::exists(content->previewPath()))
        return;
    m_unsaved.remove(path);
    if (m_jobs.contains(path))
        m_jobs[path].isCancelled = true;
    else if (QFile::exists(path) && !QFile::remove(path))
        qWarning() << "Can't remove preview" << path;
}
