#include "zqDrawingFiles.h"

#include "zqDiskWatch.h"
#include "zqDrawScene.h"
#include "zqDrawingVisGroup.h"
#include "zqNotificationManager.h"
#include "zqSettingsFile.h"
#include "zqTools.h"

#include <QApplication>
#include <QBuffer>
#include <QDateTime>
#include <QDebug>
#include <QDir>

static const QString Extension = QStringLiteral(".zqdr1");
static constexpr int RetryMs = 2000;

static QString lastDrawingPath()
{
    return zqTools::storageLocation() + "/lastDrawing" + Extension;
}

/// Asks for each: a folder that can't be listed for a moment looks empty.
static QString freeName(const QDir& folder)
{
    for (int number = 1;; ++number) {
        const QString name = QString("Drawing %1").arg(number);
        if (!folder.exists(name + Extension) && !folder.exists(name + ".ild"))
            return name;
    }
}

/// The file that holds the same drawing; empty when none does.
static QString findSame(const zqProjectionScene& drawing, const QDir& folder, const QStringList& files)
{
    for (const QString& file : files) {
        zqProjectionScene saved;
        if (file.endsWith(Extension) && saved.loadFile(folder.filePath(file)) && saved == drawing)
            return file;
    }
    return {};
}

/// Returns what the user is told.
static QString saveDrawing(const zqProjectionScene& drawing)
{
    const QDir folder(zqDrawingVisGroup::folder());
    folder.mkpath(".");
    const QStringList files = folder.entryList(QDir::Files, QDir::Unsorted);
    if (const QString same = findSame(drawing, folder, files); !same.isEmpty())
        return zqDrawingFiles::tr("Drawing is already saved as ") + '"' + QFileInfo(same).completeBaseName() + '"';
    const QString name = freeName(folder);
    if (!drawing.saveFile(folder.filePath(name + Extension)))
        return zqDrawingFiles::tr("Can't save drawing");
    return zqDrawingFiles::tr("\"%1\" has been saved \n in app \"Playlists\" -> \"Drawings\"").arg(name);
}

/// False when the drawing must not be touched: it can neither be read nor set aside.
static bool readLastDrawing(zqProjectionScene& drawing, const std::optional<QByteArray>& content)
{
    QBuffer buffer;
    buffer.setData(content.value_or(QByteArray()));
    buffer.open(QIODevice::ReadOnly);
    if (content && (content->isEmpty() || drawing.load(buffer)))
        return true;
    const QString path = lastDrawingPath();
    const QString aside
        = path.chopped(Extension.size()) + QDateTime::currentDateTime().toString(" yyyyMMdd-HHmmss") + Extension;
    qWarning() << "The last drawing can't be read, it is kept as" << aside;
    return QFile::rename(path, aside);
}

/// Empty without a file; nothing when it can't be read.
static std::optional<QByteArray> lastDrawingContent()
{
    const QString path = lastDrawingPath();
    return QFileInfo(path).isFile() ? zqSettingsFile::readPlainFile(path) : QByteArray();
}

/// An empty drawing leaves no file.
static bool writeLastDrawing(const zqProjectionScene& drawing)
{
    const QString path = lastDrawingPath();
    const bool isDone = drawing.layers.empty() ? !QFile::exists(path) || QFile::remove(path)
                                               : QDir().mkpath(QFileInfo(path).path()) && drawing.saveFile(path);
    return zqDiskWatch::instance()->report(path, isDone);
}

zqDrawingFiles::zqDrawingFiles(const zqDrawScene& drawing)
    : m_drawing(drawing)
{
    m_worker.setMaxThreadCount(1);
    m_gathering.setSingleShot(true);
    m_gathering.setInterval(GatheringMs);
    connect(&m_gathering, &QTimer::timeout, this, &zqDrawingFiles::writeLast);
    m_retry.setSingleShot(true);
    m_retry.setInterval(RetryMs);
    connect(&m_retry, &QTimer::timeout, this, &zqDrawingFiles::writeLast);
    connect(&drawing, &zqDrawScene::layersChanged, this, [this] {
        if (!m_gathering.isActive())
            m_gathering.start();
    });
    readLast();
}

zqDrawingFiles::~zqDrawingFiles()
{
    sync();
}

void zqDrawingFiles::save()
{
    if (m_drawing.layerCount() == 0)
        return QApplication::beep();
    m_worker.start([this, drawing = m_drawing.scene()] {
        const QString message = saveDrawing(drawing);
        QMetaObject::invokeMethod(this, [message] { zqNotificationManager::showToast(message); });
    });
}

void zqDrawingFiles::readLast()
{
    m_worker.start([this] {
        const std::optional<QByteArray> content = lastDrawingContent();
        zqProjectionScene last;
        const bool isDone = readLastDrawing(last, content);
        m_lastContent = content.value_or(QByteArray());
        QMetaObject::invokeMethod(this, [this, last, isDone] {
            m_isLastRead = isDone;
            emit lastRead(last);
        });
    });
}

void zqDrawingFiles::writeLast()
{
    if (!m_isLastRead || m_worker.activeThreadCount() > 0)
        return m_gathering.start();
    m_worker.start([this, drawing = m_drawing.whole()] {
        m_hasFailed = !writeLastNow(drawing);
        if (m_hasFailed)
            QMetaObject::invokeMethod(&m_retry, [this] { m_retry.start(); });
    });
}

/// A drawing that somebody has put in its place waits there for the next start. The file's time wouldn't tell: another
/// time zone changes it, and so does a program that copies files from machine to machine.
bool zqDrawingFiles::writeLastNow(const zqProjectionScene& drawing)
{
    const std::optional<QByteArray> there = lastDrawingContent();
    if (!there)
        return zqDiskWatch::instance()->report(lastDrawingPath(), false);
    if (!there->isEmpty() && there != m_lastContent) {
        zqDiskWatch::instance()->reportReplaced(lastDrawingPath());
        return true;
    }
    const bool isDone = writeLastDrawing(drawing);
    if (isDone)
        m_lastContent = drawing.layers.empty() ? QByteArray() : drawing.toBytes();
    return isDone;
}

void zqDrawingFiles::sync()
{
    m_worker.waitForDone();
    // Who draws and leaves at once hasn't heard yet that the last drawing was read.
    QCoreApplication::sendPostedEvents(this, QEvent::MetaCall);
    if (!m_isLastRead || (!m_gathering.isActive() && !m_hasFailed))
        return;
    m_gathering.stop();
    m_hasFailed = !writeLastNow(m_drawing.whole());
}
